// The popup in which a game is set up, before it starts or from the small pencil on its button. A template for each
// kind of game names the settings:
//
//     <SettingPopup over="SettingPopup">
//       <fill slot="rows">
//         <SettingRow entry="modeType" heading="txt_Level" single="*">
//           <choice value="1" label="txt_Easy"/> <choice value="2" label="txt_Medium"/>
//         </SettingRow>
//       </fill>
//     </SettingPopup>
#pragma once
#include <optional>

#include "menu/setup/setting.h"
#include "shell/screens.h"

class SettingRow : public Component, public Setting {
public:
    void fields(Fields& f) override;
    void open(const Way& way, const GameDetails& details);
    void refresh();                         // shows what holds now
    float layOut(float width, float less);  // the height that its choices need; each may be so much lower
    float widest() const;                   // all in one line
    void onChoice(Object* pressed, std::string value);
    void onAll(Object* pressed);

private:
    int evenLabels();
    void follow(Object* tile, bool isChosen, bool isUsable) const;
    void illustrate(Object& tile, const SettingChoice& choice, const Way& way);
    Ref<Object> headingText, lock, grid, tile, all;
    std::optional<ButtonSetting> setting;
    int longest = 0;  // signs of a label
    float tileHeight = 88;
};

class SettingPopup : public ScreenRoot {
public:
    void fields(Fields& f) override;
    void woken() override;
    void open(const Way& way, const GameDetails& details);  // right after the screen has been opened
    void refresh();
    void onDontShow(bool on);
    Sequence onPlay(Object* pressed);

private:
    void layOut();
    void resized(Vec) { layOut(); }
    Ref<Object> sheet, list, dontShow;
    Ref<class Text> header;
    const Way* way = nullptr;
    GameDetails details;
};
