#pragma once

#include "platform/base/Bytes.h"
#include "platform/display/Quad.h"
#include "platform/display/Sprite.h"
#include "platform/display/TextField.h"

#include <string>
#include <vector>

namespace quenbrook {

class Image;
struct Picture;

// What the overlay shows beside quads and containers. Sizes are in device pixels.

// A picture decoded in the background from a file's bytes; "complete" or "ioError" follows. It stays decoded
// as long as the object lives, so that it shows at once when it is added again.
class OverlayPicture : public Sprite {
public:
    static constexpr auto COMPLETE = "complete";
    static constexpr auto IO_ERROR = "ioError";

    void load(Bytes file);
    // None until the first picture is decoded.
    Image* content() const { return image.get(); }
    void unload();

private:
    void onDecoded(std::optional<Picture>& picture);

    Ref<Image> image;
    int loads = 0;
};

// A line of text on a background as large as the text.
class OverlayLabel : public Sprite {
public:
    OverlayLabel(std::string text, double size, int color = 0, int backgroundColor = 0xFFFFFF);

    void setText(std::string text);

protected:
    void onMade() override;

private:
    std::string firstText;
    TextFormat format;
    int backgroundColor;
    Ref<Quad> background;
    Ref<TextField> field;
};

// Takes the pointer. Points are in its own space.
class OverlayControl : public Sprite {
public:
    virtual void onPress(Point) {}
    virtual void onDrag(Point) {}
    virtual void onRelease(Point) {}
    // Lines, positive towards the beginning.
    virtual void onWheel(double) {}
};

class OverlayButton : public OverlayControl {
public:
    OverlayButton(double width, double height, std::string text, Callback<> onClick);

    void onPress(Point) override;
    void onRelease(Point point) override;

protected:
    void onMade() override;

private:
    Point size;
    std::string text;
    Callback<> onClick;
    Ref<Quad> face;
};

// A long text to read, such as a log. Only the lines in view are laid out.
class OverlayTextArea : public OverlayControl {
public:
    OverlayTextArea(double width, double height, double textSize);

    void setText(std::string_view text);
    void append(std::string_view text);
    void scrollToEnd();
    // Number of the first line in view.
    int scrollPosition() const { return firstLine; }
    void setScrollPosition(int line);
    int maxScrollPosition();

    void onPress(Point point) override;
    void onDrag(Point point) override;
    void onWheel(double lines) override;

protected:
    void onMade() override;

private:
    void showLines();

    Point size;
    TextFormat format;
    std::vector<std::string> lines{""};
    int firstLine = 0;
    Ref<TextField> field;
    double pressedAt = 0;
    int pressedLine = 0;
};

}
