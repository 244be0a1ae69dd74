#pragma once

#include "platform/display/BitmapFont.h"
#include "platform/display/Sprite.h"

namespace quenbrook {

// How a text looks. Writing into the format of a field redraws the field.
struct TextFormat {
    std::string font;
    double size = 12;
    int color = 0;
    HorizontalAlign horizontalAlign = HorizontalAlign::Center;
    VerticalAlign verticalAlign = VerticalAlign::Center;
    double leading = 0;
    bool kerning = true;
    double letterSpacing = 0;
    bool bold = false;

    bool operator==(const TextFormat&) const = default;
};

// Distance-field look. One effect at a time: the last one set. Widths and blurs are shares of the font
// size.
struct TextStyle {
    enum class Effect { None, Outline, Glow, DropShadow };

    double softness = 0;
    Effect effect = Effect::None;
    double width = 0;
    double blur = 0;
    double offsetX = 0;
    double offsetY = 0;
    int color = 0;
    double alpha = 1;
    // Faded together with the field.
    double outerAlphaStart = 1;
    double outerAlphaEnd = 1;

    void setOutline(double width, int color, double alpha = 1);
    void setGlow(double blur, int color, double alpha = 1);
    void setDropShadow(double blur, double offsetX, double offsetY, int color, double alpha = 1);
    bool operator==(const TextStyle&) const = default;
};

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
    const std::optional<TextStyle>& style() const { return distanceStyle; }
    void setStyle(std::optional<TextStyle> style);
    template <typename Edit>
    void editStyle(Edit edit)
    {
        TextStyle changed = distanceStyle.value_or(TextStyle());
        edit(changed);
        setStyle(changed);
    }

    bool autoScale() const { return shrinks; }
    void setAutoScale(bool value);
    bool wordWrap() const { return wraps; }
    void setWordWrap(bool value);
    AutoSize autoSize() const { return growing; }
    void setAutoSize(AutoSize value);
    bool markup() const { return readsMarkup; }
    void setMarkup(bool value);
    bool batchable() const { return mayBatch; }
    void setBatchable(bool value);
    bool pixelSnapping() const { return snaps; }
    void setPixelSnapping(bool value);

    // Where the letters stand, in the field's own space.
    Rectangle textBounds() const;
    // The size at which the text is drawn, after shrinking.
    double drawnSize() const;

    double width() const override;
    double height() const override;
    void setWidth(double value) override;
    void setHeight(double value) override;
    Rectangle getBounds(const DisplayObject* space) const override;
    DisplayObject* hitTest(Point localPoint) override;
    void render(Painter& painter) override;

private:
    struct Layout;
    const Layout& layout() const;
    void invalidate();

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
    mutable std::shared_ptr<Layout> laidOut;
};

}
