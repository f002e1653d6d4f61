/*
 * Fills a screen with one tile for each app in the catalogue, and opens an app's page when its
 * tile is pressed. The catalogue is read once and shared with hasOtherApps(), by which the
 * settings decide whether to show the way here.
 */
#include "menu/family/other_apps.h"

#include "platform/control/button.h"
#include "platform/device/device.h"
#include "platform/show/text.h"
#include "shell/gate.h"
#include "shell/screens.h"
#include "store/child_documents.h"

namespace {
const pugi::xml_document& catalogue() {
    // Loaded at the first call and kept until the program ends, so later calls cost nothing.
    static const pugi::xml_document document = ChildDocuments::asset("OtherApps");
    return document;
}

class OtherAppsScreen : public ScreenRoot {
public:
    void fields(Fields& f) override {
        ScreenRoot::fields(f);
        f("tile", tile);
        f("nothing", nothing);
        f("onApp", &OtherAppsScreen::onApp);
    }
    void started() override {
        tile->setActive(false);
        nothing->setActive(!hasOtherApps());
        for (pugi::xml_node app : catalogue().document_element().children("app")) {
            Object* each = tile->copy();
            // The page travels in the click text and comes back as onApp()'s `page`.
            each->get<Button>()->click.text = app.attribute("page").value();
            each->find("Picture")->get<Image>()->setSprite(Sprite::named(app.attribute("picture").value()));
            each->find("Label")->get<Text>()->set(app.attribute("name").value());
            each->setActive(true);
            each->setParent(tile->parent());
        }
    }

private:
    Sequence onApp(Object* pressedTile, std::string page) {
        if (!press(pressedTile)) co_return;
        co_await pressed();
        Device::openPage(page);
    }
    Ref<Object> tile, nothing;
};
Registered<OtherAppsScreen> registered;
}  // namespace

// A document without a root or with an empty one counts as no apps.
bool hasOtherApps() { return !catalogue().document_element().empty() && catalogue().document_element().first_child(); }
