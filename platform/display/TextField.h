#pragma once

#include "platform/display/Sprite.h"
#include "platform/display/TextFormat.h"
#include "platform/display/TextStyle.h"

#include <memory>

namespace quenbrook {

class TextLayout;

enum class AutoSize { None, Horizontal, Vertical, Both };

// A text in a box. Width and height are the box, not a scale: writing them lays the text out anew.
// Measures are right at once, off the stage too.
class TextField : public Sprite {
public:
    TextField(double width, double height, std::string text = "", TextFormat format = {});

    const std::string& text() const { return content; }
    virtual void setText(std::string text);
    const TextFormat& format() const { return look; }
    void setFormat(TextFormat format);
    // Changes single values: `field->editFormat([](TextFormat& f) { f.color = 0; })`.
    template <typename Edit>
    void editFormat(Edit edit)
    {
        TextFormat changed = look;
        edit(changed);
        setFormat(std::move(changed));
    }
    // Only for distance-field fonts, which have a plain look without one.
    const std::optional<TextStyle>& style() const { return distanceStyle; }
    void setStyle(std::optional<TextStyle> style);
    template <typename Edit>
    void editStyle(Edit edit)
    {
        TextStyle changed = distanceStyle.value_or(TextStyle());
        edit(changed);
        setStyle(changed);
    }

    // Draws a text that is too large for its box smaller; the format keeps its size.
    bool autoScale() const { return shrinks; }
    void setAutoScale(bool value);
    bool wordWrap() const { return wraps; }
    void setWordWrap(bool value);
    // Horizontal and both never wrap, vertical always does; the top left corner stays.
    AutoSize autoSize() const { return growing; }
    void setAutoSize(AutoSize value);
    // Follows <font color>, <font size> and <br>.
    bool markup() const { return readsMarkup; }
    void setMarkup(bool value);
    // A hint that the text changes rarely enough to be collected with its neighbours.
    bool batchable() const { return mayBatch; }
    void setBatchable(bool value) { mayBatch = value; }
    void setPixelSnapping(bool value);

    // Where the lines stand, in the field's own space. A box of this size holds them.
    Rectangle textBounds() const;
    // The size at which the text is drawn, after shrinking.
    double drawnSize() const;
    int lineCount() const;
    const TextLayout& layout() const;

    void setWidth(double value) override;
    void setHeight(double value) override;
    Rectangle getBounds(const DisplayObject* space) const override;
    DisplayObject* hitTest(Point localPoint) override;
    void render(Painter& painter) override;

protected:
    ~TextField() override;

private:
    struct Setting;
    const Setting& setting() const;
    Point boxSize() const;
    void invalidate();
    TextStyle drawnStyle(const Setting& present) const;

    std::string content;
    TextFormat look;
    std::optional<TextStyle> distanceStyle;
    Point box;
    AutoSize growing = AutoSize::None;
    bool shrinks = false;
    bool wraps = true;
    bool readsMarkup = false;
    bool mayBatch = true;
    bool snaps = true;
    // Laid out on demand and dropped by each change.
    mutable std::unique_ptr<Setting> laidOut;
};

}
