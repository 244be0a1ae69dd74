#pragma once

#include "platform/controls/Control.h"
#include "platform/display/Clock.h"
#include "platform/display/Quad.h"
#include "platform/display/TextField.h"

namespace quenbrook {

struct KeyEvent;
struct TextEvent;
struct Touch;
class TouchEvent;

// A text that the player edits. One input has the focus; a touch anywhere else takes it away before anybody
// hears that touch. Each "focusIn" is followed by one "focusOut", whatever ends it.
class TextInput : public Control, Animatable {
public:
    static constexpr auto ENTER = "enter";
    static constexpr auto FOCUS_IN = "focusIn";
    static constexpr auto FOCUS_OUT = "focusOut";
    // To the input with the focus, when the application goes to the background.
    static constexpr auto DEACTIVATE = "deactivate";

    const std::string& text() const { return content; }
    // Takes any text; the limits below are those of typing.
    virtual void setText(std::string text);
    // In code points; 0 is no limit.
    void setMaxChars(int value) { maxChars = value; }
    // Characters and ranges such as "A-Za-z0-9 "; empty allows all.
    void setRestrict(std::string_view characters);

    void setPaddings(double top, double right, double bottom, double left);
    // Stretched over the whole input, below the text.
    void setBackground(Ref<DisplayObject> object);
    void setEditor(TextFormat format, bool isMultiline = false);

    void setFocus();
    void clearFocus();
    bool hasFocus() const;

    DisplayObject* hitTest(Point localPoint) override;
    void dispose() override;

protected:
    void onMade() override;
    void draw() override;

    // They send "focusIn" and "focusOut".
    virtual void onFocusGained();
    virtual void onFocusLost();

private:
    void listenToKeyboard();
    void onPressAnywhere(const Touch& touch);
    void onTouch(TouchEvent& event);
    void onKey(KeyEvent& event);
    void onTextEntered(TextEvent& event);
    void onDeactivate();
    void advanceTime(double seconds) override;

    void type(std::string_view entered);
    void erase(size_t from, size_t to);
    void moveCaret(size_t to);
    bool isAllowed(char32_t code) const;

    void placeText(Point room);
    void showCaret(Point room);
    // Where the caret stands before a character, in the field's space.
    Rectangle caretAt(size_t character) const;
    size_t characterAt(Point point) const;

    std::string content;
    size_t caret = 0;
    size_t maxChars = 0;
    std::vector<std::pair<char32_t, char32_t>> allowed;

    struct {
        double top = 0;
        double right = 0;
        double bottom = 0;
        double left = 0;
    } paddings;
    TextFormat format;
    bool multiline = false;

    Ref<DisplayObject> background;
    Ref<Sprite> window;
    Ref<Quad> opening;
    Ref<TextField> field;
    Ref<Quad> caretLine;
    double blinking = 0;
};

}
