// A text on the screen. With an `id` it comes from the table of the child's language, and follows when that changes.
#pragma once
#include "platform/show/graphic.h"

// What a language gives to all texts. The game's languages set it; the platform knows none of them.
struct Wording {
    std::string (*textOf)(const std::string& id) = nullptr;
    std::string language = "en";
    bool rightToLeft = false;
    float lineSpacing = 1;
    static Wording& now();
    static void set(const Wording& wording);
    static int version;  // grows with every change
};

class Text : public Graphic {
public:
    Text() { tint = colours::ink; }
    void fields(Fields& f) override;
    void addTo(View& view) override;
    float preferredWidth() const override;
    float preferredHeight(float width) const override;

    const std::string& text() const { return refresh(), words; }
    void set(std::string text);  // as it stands; forgets the id
    void setId(std::string id);
    const std::string& id() const { return textId; }
    const TextStyle& style() const { return manner; }
    void setStyle(const TextStyle& style);
    void setSize(float size);
    void setAlign(Align align);
    std::shared_ptr<const TextLayout> layout() const;  // as it stands in its rectangle now

private:
    void refresh() const;
    TextStyle shownStyle() const;
    TextStyle manner;
    std::string textId;
    mutable std::string words;
    mutable int wordingVersion = -1;
    mutable std::shared_ptr<const TextLayout> made;
    mutable Vec madeFor;
    mutable TextStyle madeWith;
    mutable std::string madeOf;
};

// One size for all, so that the longest fits: else a long number would look smaller than a short one.
void writeAlike(const std::vector<Ref<Text>>& texts, float largest, float width);
