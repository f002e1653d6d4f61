// The button that shows the game to others: its picture and a sentence go wherever the device sends such things.
#include "locale/locale.h"
#include "platform/device/device.h"
#include "platform/show/snapshot.h"
#include "platform/template/template.h"
#include "shell/gate.h"
#include "shell/screens.h"

class SharingButton : public Component {
public:
    void fields(Fields& f) override { f("onShare", &SharingButton::onShare); }

private:
    Sequence onShare(Object* button) {
        if (!press(button)) co_return;
        co_await pressed();
        Object* scene = fromTemplate("GamePicture");
        scene->setParent(object);
        Sprite picture = snapshotOf(*scene);
        destroy(scene);
        const Shared shared = Device::share(*picture.drawn(1), Languages::text("txtOurStory_message"));
        if (!shared.isSaved && !shared.areWordsReady) co_return;
        Ref<Object> news = Screens::open("PictureSaved");
        news->findDeep("Notice")->setActive(shared.isSaved);
        news->findDeep("Words")->setActive(shared.areWordsReady);
    }
};
static Registered<SharingButton> registered;
