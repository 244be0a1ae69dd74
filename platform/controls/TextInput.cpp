/*
 * Edits a text that is kept as a string, while the caret and the length limit count code points,
 * so each edit decodes the content, changes it and encodes it again. Touches, keys and entered
 * text end in moveCaret, which asks for a redraw; draw then places the text and after it the
 * caret, since the caret is measured on the finished layout. One pointer for each run names the
 * input with the focus. What setFocus registers with the native stage, the touches and the clock,
 * clearFocus takes back.
 */
#include "platform/controls/TextInput.h"

#include "platform/base/Characters.h"
#include "platform/base/Run.h"
#include "platform/display/BitmapFont.h"
#include "platform/display/Display.h"
#include "platform/display/TextLayout.h"
#include "platform/display/Touch.h"
#include "platform/display/TouchProcessor.h"
#include "platform/runtime/NativeEvents.h"
#include "platform/runtime/NativeStage.h"
#include "platform/runtime/Runtime.h"

#include <algorithm>
#include <cmath>

namespace quenbrook {

namespace {

// The one with the focus.
const PerRun<Weak<TextInput>> focused;

std::u32string codesOf(std::string_view text)
{
    // Each pass has to take at least one byte off the text, or the loop wouldn't end.
    std::u32string codes;
    while (!text.empty()) {
        Character character = firstCharacter(text);
        codes += character.code;
        text.remove_prefix(character.size);
    }
    return codes;
}

std::string textOf(std::u32string_view codes)
{
    std::string text;
    for (char32_t code : codes)
        appendCharacter(text, code);
    return text;
}

}

void TextInput::onMade()
{
    Control::onMade();
    window = addChild(make<Sprite>());
    // One unit wide and high, so that its scale is its size: draw scales this one to the room,
    // showCaret scales the caret line.
    opening = make<Quad>(1, 1);
    window->setMask(opening);
    field = window->addChild(make<TextField>(0, 0));
    // Added after the field, so it lies above the letters, and inside the window, so the mask cuts
    // it too.
    caretLine = window->addChild(make<Quad>(1, 1));
    caretLine->setVisible(false);
    addEventListener(TouchEvent::TOUCH, Callback(this, &TextInput::onTouch));
    // An input that leaves the stage must not go on taking keys.
    addEventListener(REMOVED_FROM_STAGE, Callback(this, &TextInput::clearFocus));
}

void TextInput::dispose()
{
    // Listeners to "focusOut" may let go of the last reference; this one holds the input until the
    // end of the method.
    Ref<TextInput> keep(this);
    clearFocus();
    Control::dispose();
}

void TextInput::setText(std::string text)
{
    // No change, no event: a listener that sets the same text again doesn't start a loop.
    if (text == content)
        return;
    content = std::move(text);
    // The old caret could lie behind the end of a shorter text.
    caret = codesOf(content).size();
    invalidate(DATA);
    dispatchEventWith(CHANGE);
}

void TextInput::setRestrict(std::string_view characters)
{
    allowed.clear();
    std::u32string codes = codesOf(characters);
    for (size_t i = 0; i < codes.size(); ++i) {
        // In "a-z0" the first pass stores the range a to z and skips to the 0, which becomes a
        // range of itself. A dash at the very end has nothing after it and stands for itself.
        bool isRange = i + 2 < codes.size() && codes[i + 1] == '-';
        allowed.emplace_back(codes[i], codes[isRange ? i + 2 : i]);
        i += isRange ? 2 : 0;
    }
}

bool TextInput::isAllowed(char32_t code) const
{
    // Control characters are refused even when no list is set. A line break passes here in a
    // multiline input, but a list that is set must hold it as well.
    if (code < ' ' && !(multiline && code == '\n'))
        return false;
    return allowed.empty() || std::any_of(allowed.begin(), allowed.end(), [&](const auto& range) {
               return code >= range.first && code <= range.second;
           });
}

void TextInput::setPaddings(double top, double right, double bottom, double left)
{
    paddings = {top, right, bottom, left};
    invalidate(SIZE);
}

void TextInput::setBackground(Ref<DisplayObject> object)
{
    if (background)
        background->removeFromParent(true);
    background = std::move(object);
    if (background)
        addChildAt(background, 0);
    invalidate(SIZE);
}

void TextInput::setEditor(TextFormat newFormat, bool isMultiline)
{
    format = std::move(newFormat);
    multiline = isMultiline;
    invalidate();
}

DisplayObject* TextInput::hitTest(Point localPoint)
{
    // Answers for its children, so a touch on the letters, the caret or the paddings has the input
    // itself as its target.
    return mayBeHit(localPoint) && getBounds(this).contains(localPoint) ? this : nullptr;
}

// Focus

bool TextInput::hasFocus() const
{
    return focused->get() == this;
}

void TextInput::setFocus()
{
    if (hasFocus() || isDisposed())
        return;
    // The other one sends its "focusOut" before this one sends "focusIn". The reference keeps it
    // alive while its listeners run.
    if (Ref<TextInput> other{focused->get()})
        other->clearFocus();
    // Whoever heard of that may have given the focus to another, or ended this one.
    if (focused->get() || isDisposed())
        return;
    *focused = this;
    caret = codesOf(content).size();
    listenToKeyboard();
    Display& display = Display::current();
    // There is one such handler, not a list; only the input with the focus sets it, so clearFocus
    // can simply empty it.
    display.touches().onPress = Callback(this, &TextInput::onPressAnywhere);
    display.clock().add(*this, *this);
    invalidate(DATA);
    // Comes last, so that listeners find the keyboard, the clock and the caret ready.
    onFocusGained();
}

void TextInput::clearFocus()
{
    // Touches, keys, removal and disposal all lead here, some of them one after another; only the
    // first call gets past this line.
    if (!hasFocus())
        return;
    *focused = nullptr;
    NativeStage& native = Runtime::current().nativeStage();
    native.stopTextEntry();
    // These must name the same methods as listenToKeyboard does, or the listeners would stay.
    native.removeEventListener(NativeStage::KEY_DOWN, Callback(this, &TextInput::onKey));
    native.removeEventListener(NativeStage::TEXT_ENTERED, Callback(this, &TextInput::onTextEntered));
    native.removeEventListener(NativeStage::DEACTIVATE, Callback(this, &TextInput::onDeactivate));
    // An input may be disposed of when the display is already gone.
    if (Display::exists()) {
        Display::current().touches().onPress = {};
        Display::current().clock().remove(*this);
    }
    caretLine->setVisible(false);
    invalidate(DATA);
    onFocusLost();
}

void TextInput::onFocusGained()
{
    dispatchEventWith(FOCUS_IN);
}

void TextInput::onFocusLost()
{
    dispatchEventWith(FOCUS_OUT);
}

void TextInput::onDeactivate()
{
    // Sent while the input still has the focus. If a listener clears it, the call below does
    // nothing.
    dispatchEventWith(DEACTIVATE);
    clearFocus();
}

void TextInput::onPressAnywhere(const Touch& touch)
{
    if (!touch.isIn(*this))
        clearFocus();
}

void TextInput::onTouch(TouchEvent& event)
{
    const Touch* touch = event.getTouch(*this, TouchPhase::Began);
    // Without a stage there is nothing to measure the box for the native text entry against.
    if (!touch || !stage())
        return;
    setFocus();
    // Brings the field up to date first, because characterAt reads its layout and the touch is
    // located in its space.
    validate();
    // Replaces the place at the end of the text that setFocus has chosen.
    moveCaret(characterAt(touch->getLocation(*field)));
}

// Typing

void TextInput::listenToKeyboard()
{
    // Before the game hears the keys.
    constexpr int FIRST = 1000;
    NativeStage& native = Runtime::current().nativeStage();
    native.addEventListener(NativeStage::KEY_DOWN, Callback(this, &TextInput::onKey), FIRST);
    native.addEventListener(NativeStage::TEXT_ENTERED, Callback(this, &TextInput::onTextEntered), FIRST);
    native.addEventListener(NativeStage::DEACTIVATE, Callback(this, &TextInput::onDeactivate), FIRST);

    const Display& display = Display::current();
    // From stage units to those of the view port: with a scale of 2 and a view port at x = 10, a
    // box at x = 30 starts at 70.
    Rectangle box = getBounds(stage());
    double scale = display.contentScaleFactor();
    native.startTextEntry({display.viewPort().x + box.x * scale, display.viewPort().y + box.y * scale,
                           box.width * scale, box.height * scale});
}

void TextInput::onTextEntered(TextEvent& event)
{
    type(event.text);
}

void TextInput::onKey(KeyEvent& event)
{
    // Comes before the switch, so keys that do nothing here are kept from later listeners too.
    event.stopImmediatePropagation();
    size_t length = codesOf(content).size();
    Rectangle place = caretAt(caret);
    switch (event.keyCode) {
    case KeyCode::BACKSPACE:
        // At the start this yields an empty stretch, which erase ignores; plain caret - 1 would
        // wrap around, as the type is unsigned.
        return erase(caret - std::min<size_t>(caret, 1), caret);
    case KeyCode::DELETE_KEY:
        return erase(caret, std::min(caret + 1, length));
    case KeyCode::LEFT:
        return moveCaret(caret - std::min<size_t>(caret, 1));
    case KeyCode::RIGHT:
        return moveCaret(std::min(caret + 1, length));
    case KeyCode::UP:
        // Aims at the middle of the neighbouring line. For a caret at y = 16 with height 16, up
        // looks at y = 8 and down at y = 40.
        return moveCaret(characterAt({place.x, place.y - place.height / 2}));
    case KeyCode::DOWN:
        return moveCaret(characterAt({place.x, place.bottom() + place.height / 2}));
    case KeyCode::HOME:
        return moveCaret(0);
    case KeyCode::END:
        return moveCaret(length);
    case KeyCode::ENTER:
        // A line break goes through type, so the allowed characters and the length limit hold for
        // it as well.
        return multiline ? type("\n") : dispatchEventWith(ENTER);
    case KeyCode::ESCAPE:
    case KeyCode::BACK:
        event.preventDefault();
        return clearFocus();
    default:
        return;
    }
}

void TextInput::type(std::string_view entered)
{
    std::u32string codes = codesOf(content), added = codesOf(entered);
    // Filtered before the limit is applied, so refused characters use up no room.
    std::erase_if(added, [this](char32_t code) { return !isAllowed(code); });
    // With a limit of 10 and 8 characters present, 2 of 5 entered ones are kept. The inner minimum
    // covers a longer text from setText: the room is then 0 and doesn't wrap around.
    if (maxChars > 0)
        added.resize(std::min(added.size(), maxChars - std::min(maxChars, codes.size())));
    if (added.empty())
        return;
    // Needs a caret no further than the end of the text; insert throws otherwise. Whoever calls
    // moveCaret has to keep to that.
    codes.insert(caret, added);
    content = textOf(codes);
    // Caret and content agree again before listeners hear of the change.
    moveCaret(caret + added.size());
    dispatchEventWith(CHANGE);
}

void TextInput::erase(size_t from, size_t to)
{
    if (from == to)
        return;
    std::u32string codes = codesOf(content);
    codes.erase(from, to - from);
    content = textOf(codes);
    moveCaret(from);
    dispatchEventWith(CHANGE);
}

void TextInput::moveCaret(size_t to)
{
    caret = to;
    // Starts the period anew, so the caret is visible right after it moves.
    blinking = 0;
    invalidate(DATA);
}

// Drawing

void TextInput::advanceTime(double seconds)
{
    constexpr double PERIOD = 1;
    // Visible in the first half of each second: 0.9 and a step of 0.2 give 0.1, and the caret
    // shows again.
    blinking = std::fmod(blinking + seconds, PERIOD);
    caretLine->setVisible(blinking < PERIOD / 2);
}

void TextInput::draw()
{
    // An input smaller than its paddings gets no room instead of a negative one.
    Point room{std::max(0.0, size().x - paddings.left - paddings.right),
               std::max(0.0, size().y - paddings.top - paddings.bottom)};
    if (background) {
        background->setWidth(size().x);
        background->setHeight(size().y);
    }
    window->moveTo({paddings.left, paddings.top});
    opening->setScaleX(room.x);
    opening->setScaleY(room.y);
    placeText(room);
    // With the focus the text scrolls to the caret, without it the text returns to its start.
    if (hasFocus())
        showCaret(room);
    else
        field->moveTo({0, 0});
}

// A text that fits stands as its format says; a longer one scrolls.
void TextInput::placeText(Point room)
{
    // The caret needs a line to stand on.
    bool endsWithoutLine = content.empty() || content.back() == '\n';
    field->setText(endsWithoutLine ? content + " " : content);
    field->setFormat(format);
    field->setWordWrap(multiline);
    // Lets the field grow to its text to measure it. If it fits, growing is switched off and the
    // format can align it within the room.
    field->setAutoSize(multiline ? AutoSize::Vertical : AutoSize::Horizontal);
    field->setWidth(room.x);
    field->setHeight(room.y);
    if (multiline ? field->height() <= room.y : field->width() <= room.x)
        field->setAutoSize(AutoSize::None);
    // Keeps the scroll position as far as the text reaches: 260 wide in a room of 200, x stays
    // between -60 and 0, so no gap opens after erasing.
    field->moveTo({std::clamp(field->x(), std::min(0.0, room.x - field->width()), 0.0),
                   std::clamp(field->y(), std::min(0.0, room.y - field->height()), 0.0)});
}

void TextInput::showCaret(Point room)
{
    constexpr double SHARE_OF_SIZE = 0.07;
    // Some letters reach so much further down than the caret.
    constexpr double DEPTH = 0.3;
    Rectangle place = caretAt(caret);
    place.width = std::max(1.0, format.size * SHARE_OF_SIZE);
    const double bottom =
        multiline ? std::min(place.bottom() + format.size * DEPTH, field->height()) : place.bottom();
    // Scrolls just far enough: in a room of 200, a caret at 250 with width 2 moves the field from
    // 0 to -52, and the caret ends at the right edge. The inner maximum keeps the limits in order
    // when the caret is larger than the room, as clamp demands.
    field->moveTo({std::clamp(field->x(), -place.x, std::max(-place.x, room.x - place.right())),
                   std::clamp(field->y(), -place.y, std::max(-place.y, room.y - bottom))});
    caretLine->setColor(format.color);
    // The line is a child of the window, not of the field, so the scroll position is added.
    caretLine->moveTo({field->x() + place.x, field->y() + place.y});
    caretLine->setScaleX(place.width);
    caretLine->setScaleY(place.height);
}

Rectangle TextInput::caretAt(size_t character) const
{
    const TextLayout& layout = field->layout();
    if (layout.lines().empty())
        return {0, 0, 0, format.size};
    // Searched from the last line back, so a place where a line begins belongs to that line and
    // not to the end of the one before. The first line has to begin at character 0.
    auto line =
        std::find_if(layout.lines().rbegin(), layout.lines().rend(),
                     [&](const TextLayout::Line& other) { return other.firstCharacter <= character; });
    double x = line->place.x;
    for (const TextLayout::Letter& letter : layout.letters())
        if (letter.character >= line->firstCharacter && letter.character < character)
            x = letter.place.x + (letter.glyph->xAdvance - letter.glyph->xOffset) * letter.scale;
    return {x, line->place.y, 0, layout.size()};
}

size_t TextInput::characterAt(Point point) const
{
    size_t nearest = 0;
    double least = std::numeric_limits<double>::infinity();
    const size_t length = codesOf(content).size();
    // Includes the place after the last character.
    for (size_t i = 0; i <= length; ++i) {
        Rectangle place = caretAt(i);
        // The line counts first.
        double away = std::abs(place.x - point.x) + 1000 * std::abs(place.center().y - point.y);
        // Of places equally far away the first one wins.
        if (away < least) {
            least = away;
            nearest = i;
        }
    }
    return nearest;
}

}
