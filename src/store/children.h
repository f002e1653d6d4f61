// The children of this device, and the settings of the one who plays. Each child has a document of its own; the game
// reads and writes its settings here and nowhere else.
#pragma once
#include <pugixml.hpp>
#include <string>
#include <vector>

#include "platform/world/event.h"

// Forbidden: the child's files would not be its own. NotSaved: the disk is full or broken, and nothing has changed.
enum class NameProblem { None, Empty, Taken, TooLong, Forbidden, NotSaved };

class MultiUserController {
public:
    static void wake();  // once at the start: reads the children and brings their documents up to date
    static Event<> onCurrentChildChange;

    // --- the children ---
    static const std::string& CurrentActiveChildName();
    static std::vector<std::string> LoadCreatedUserDataFromAddUser();  // all names
    static int CheckUsersCount();
    static bool IsStudentAddAlready(const std::string& name);
    static NameProblem problemWith(const std::string& name,
                                   const std::string& renamed = "");  // the child that may keep it
    static NameProblem OnAddNewUser(const std::string& name, bool makeActive);
    static NameProblem OnEditUserDetails(const std::string& newName, const std::string& oldName);
    static void OnDeleteXml(const std::string& name);
    static void SetCurrentActiveChild(const std::string& name, bool tells = true);
    static std::string PictureOf(const std::string& name);  // a sprite, "face" until one was chosen
    static void SetPicture(const std::string& name, const std::string& sprite);

    // --- the active child's settings. Only what the template has can be stored. ---
    static int GetCurrentChildValueInt(const std::string& key);  // 0 if it is missing; 1 before the children are read
    static std::string GetCurrentChildValueString(const std::string& key);
    static void SetCurrentChildValue(const std::string& key, const std::string& value, bool saves = true);

    // The choices of a way to play: <AdditionMode><EasyMath modeType="2"/>. Operators are named without "Mode".
    static pugi::xml_node GetGameplayDetailsFromSubOperatorSetting(const std::string& operatorName,
                                                                   const std::string& mode);
    static std::string GetModeTypeOrQuestionDigits(const std::string& operatorName, const std::string& mode,
                                                   const std::string& attribute);
    static int GetDontShowPop(const std::string& operatorName, const std::string& mode);
    static void SetGameplayDetailsFromSubOperatorSetting(const std::string& operatorName, const std::string& mode,
                                                         const std::string& attribute, const std::string& value,
                                                         bool saves = true);

    // The menu's buttons, by their slot or their text.
    static pugi::xml_node GetGameplayDetailsFromVisibleModeData(const std::string& operatorName, int slot);
    static pugi::xml_node GetGameplayDetailsFromVisibleModeDataByName(const std::string& operatorName,
                                                                      const std::string& button);
    static void setGameplayDetailsFromVisibleModeData(const std::string& operatorName, int slot,
                                                      const std::string& attribute, const std::string& value,
                                                      bool saves = true);
    static void setGameplayDetailsFromVisibleModeDataByName(const std::string& operatorName, const std::string& button,
                                                            const std::string& attribute, const std::string& value,
                                                            bool saves = true);

    static void SaveCurrentActiveChildDataXML();
};

// The choices that hold: those of `stored` that are offered, or all that are, if it names none of them. An empty
// `offered` offers everything.
std::string chosen(const std::string& stored, const std::string& offered);
