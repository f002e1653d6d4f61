// Another table for the drill that is running: "×7".
#pragma once
#include "platform/show/text.h"
#include "shell/screens.h"

class TableSelectionPopup : public ScreenRoot {
public:
    void fields(Fields& f) override;
    void offer(int now, Handler chosen);  // is called with another one
    Sequence onItemClick(Object* item, int table);

private:
    int now = 0;
    Handler chosen;
    Ref<Object> tile;
    Ref<Text> header;
};
