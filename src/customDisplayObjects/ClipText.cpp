#include "customDisplayObjects/ClipText.h"

namespace quenbrook {

ClipText::ClipText(double width, double height, std::string text, TextFormat format)
    : TextField(width, height, std::move(text), std::move(format))
{
    setAutoScale(*AUTO_SCALE);
}

void ClipText::setShrinkingText(const std::string& text)
{
    setAutoScale(true);
    setText(text);
}

void ClipText::setColor(int rgb)
{
    editFormat([rgb](TextFormat& format) { format.color = rgb; });
}

void ClipText::setStroke(int rgb)
{
    editStyle([&](TextStyle& style) { style.setOutline(10 / format().size, rgb); });
}

void ClipText::saveScale(bool disableAutoScale)
{
    if (text().empty())
        return;
    double size = drawnSize();
    if (disableAutoScale)
        setAutoScale(false);
    editFormat([size](TextFormat& format) { format.size = size; });
}

}
