// The hub: the games of a topic or of a school grade. Only games that exist are offered.
#pragma once
#include "shell/games.h"
#include "shell/screens.h"

class MainScreen : public ScreenRoot {
public:
    void fields(Fields& f) override;
    void woken() override;
    void shown() override;
    Ref<Control> firstControl() const override;  // the game played last, or the first one

    void onTab(Object* pressed, int tab);  // 1 topics, 2 grades
    Sequence onTile(Object* pressed);
    Sequence onPencil(Object* pressed);
    Sequence onHelp(Object* pressed);
    Sequence onChild(Object* pressed);
    void showGame(const Way& way);  // its topic, scrolled to it
    void showTopics();

private:
    void build();
    void offerGames();
    void addTopic();
    void addGrade();
    void enlarge(Vec window);
    void seatNib(Vec room);  // below the games
    void evenCaptions();
    void shareRows(size_t inRow);
    void resized(Vec);
    void arrange();
    void leadKeys();
    void addGroup(const std::string& topic, const std::vector<std::pair<const Way*, GameDetails>>& games,
                  bool withHeading);
    void localeChanged(const struct Language&) { build(); }
    void topChanged(std::string top);
    void pointAtPencil();
    void showTile(const Way* way);
    struct Offered {
        Ref<Object> object;
        const Way* way;
        GameDetails details;
    };
    void showFace(const Offered& each) const;
    Sequence open(Object* tapped, void (*next)(const Way&, const GameDetails&));  // a tile, or what lies on it
    std::vector<Offered> offered;
    const Way* opened = nullptr;      // its popup, or framed: the keys go on from its tile
    std::vector<Ref<Object>> parts;   // a topic each
    std::vector<Ref<Object>> shared;  // rows of several topics
    Ref<Object> nib, friendOfFew;
    Ref<Object> list, tile, group, line;
    Ref<class Text> childName, choice;
    Ref<class Image> childFace;
    Ref<class ScrollView> scroll;
    Ref<Object> topicTab, gradeTab, sign;
    bool isByKeys = false;  // when it was built
};

std::string gradeName(int grade);
