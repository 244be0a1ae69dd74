#pragma once

#include "customDisplayObjects/Clip.h"

namespace quenbrook {

struct Touch;
class UserMap;

struct HintOptions {
    // Longer texts wrap.
    double maxTextHintWidth = 300;
    HorizontalAlign align = HorizontalAlign::Center;
};

// The tooltip of one display object: beside the pointer that rests on it, or the finger that holds it. It
// belongs to that object, which has one at most: a new one takes the place of the old one.
class Hint : public Clip {
public:
    static Hint* textHint(DisplayObject* owner, const std::string& text, HintOptions options = {});
    static Hint* headerTextHint(DisplayObject* owner, const std::string& header, const std::string& text,
                                HintOptions options = {});
    // A picture of the place, with the sign of its rules.
    static Hint* mapHint(DisplayObject* owner, const UserMap& userMap);
    static void remove(const DisplayObject& owner);

    // What it shows may be filled in when it is first seen.
    Hint(DisplayObject& owner, Ref<Clip> content, Callback<> functionToCreate = {});

protected:
    void onMade() override;

private:
    static Hint* bind(DisplayObject* owner, Ref<Clip> content, Callback<> functionToCreate);

    void onOwnerTouch(TouchEvent& event);
    void over(const Touch& touch);
    void show();
    void out();
    void place(Point touch);
    void fit();

    Weak<DisplayObject> owner;
    Ref<Clip> back;
    Ref<Clip> content;
    Callback<> functionToCreate;

    enum { Up, Over, Down } pointer = Up;
    Point lastPlace;
    TweenHandle delay;
    TweenHandle showTween;
};

}
