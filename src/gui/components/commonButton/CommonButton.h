#pragma once

#include "customDisplayObjects/Clip.h"
#include "gui/components/commonButton/Locked.h"

namespace quenbrook {

class ClipText;
class Item;

// A button of one of the skins, with a text and sometimes an icon behind it.
class CommonButton : public Clip {
public:
    // Each answers a drawn button. An empty font name leaves the skin's font.
    static Ref<CommonButton> text(const std::string& text, const std::string& type, OnTouch callback = {},
                                  const std::string& textFontName = {});
    static Ref<CommonButton> ofItemCount(const std::string& text, Item* item, const std::string& type,
                                         OnTouch callback = {}, const std::string& textFontName = {});
    static Ref<CommonButton> money1(OnTouch callback, const std::string& text, const std::string& type,
                                    const std::string& textFontName = {});
    static Ref<CommonButton> money2(OnTouch callback, const std::string& text, const std::string& type,
                                    const std::string& textFontName = {});
    // Real money, with the network's icon where it has one.
    static Ref<CommonButton> snMoney(OnTouch callback, const std::string& text, const std::string& type,
                                     const std::string& textFontName = {});
    static Ref<CommonButton> yes(OnTouch callback, const std::string& type = "btn_green");
    static Ref<CommonButton> no(OnTouch callback, const std::string& type = "btn_red");
    static Ref<CommonButton> ok(OnTouch callback);
    static Ref<CommonButton> cancel(OnTouch callback);
    // Shows an advert for twice the reward. In the units of windows that fill the screen.
    static Ref<CommonButton> doubleReward(OnTouch callback);

    CommonButton(std::string text, std::string type, OnTouch callback, std::string textFontName);

    // Takes the place, the width and the name of a placeholder in a layout.
    void replaceClip(Clip& layout, const std::string& name, bool alignContentByWidth = true);

    // Behind the text; the button shrinks to its content.
    void setIcon(Ref<DisplayObject> icon, std::optional<Rectangle> iconBounds = {});
    void setText(const std::string& text, bool refreshIcon = true);
    // In the width that the button has.
    void changeText(const std::string& text);
    // Fits the content into the skin and centres it.
    void alignContentByWidth();

    void lock(Locked look);
    void unlock();

    // The faces stretch; a button keeps the height of its skin.
    void setWidth(double value) override;
    void setHeight(double) override {}

    const std::string& getType() const { return type; }
    const std::string& getText() const { return shownText; }
    ClipText* getTextField() const { return textField.get(); }
    Sprite* getContent() const { return content.get(); }

protected:
    void onMade() override;
    void onOver(const Touch* touch) override;
    void onOut(const Touch* touch) override;

private:
    struct Paddings {
        double left = 0;
        double right = 0;
        double top = 0;
        double bottom = 0;
    };

    void takeTextField();
    void showUpState();
    void placeIcon();

    std::string type;
    std::string shownText;
    std::string textFontName;

    Ref<Clip> button;
    Ref<DisplayObject> upState;
    Ref<ClipText> textField;
    Ref<Sprite> content;
    Ref<DisplayObject> icon;
    std::optional<Rectangle> iconBounds;
    Paddings paddings;
    bool isHiddenByLock = false;
};

}
