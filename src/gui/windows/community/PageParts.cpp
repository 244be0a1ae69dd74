/*
 * Supplies what the community's pages share: wrapping text fields, a notice and names in a
 * presentable form. getShownName falls back to the number if a player has neither name and sends
 * real names through getOneLine, while showName fits any given text into a field.
 */
#include "gui/windows/community/PageParts.h"

#include "customDisplayObjects/ClipText.h"
#include "gui/windows/InfoWindow.h"
#include "localization/Localization.h"
#include "platform/base/Text.h"
#include "platform/display/TextField.h"
#include "swfParser/SpriteCreator.h"
#include "userData/Player.h"

#include <algorithm>

namespace quenbrook {

namespace {

constexpr size_t LONGEST_NAME = 30;
// Of the field's own size.
constexpr double LEAST_SIZE = 0.65;

}

Ref<TextField> newPageText(const PageText& look)
{
    const TextFormat format = {.font = "Taha-bold",
                               .size = look.size,
                               .color = look.color,
                               .horizontalAlign =
                                   look.isRight ? HorizontalAlign::Right : HorizontalAlign::Left,
                               .verticalAlign = VerticalAlign::Top};
    // Starts one line high and grows with its text.
    Ref<TextField> text = SpriteCreator::newTextField(look.width, look.size, "", format);
    text->setAutoSize(AutoSize::Vertical);
    text->setTouchable(false);
    return text;
}

void tellPlayer(const std::string& key)
{
    InfoWindow::ofOk($("attention"), $(key), $("got_it"));
}

std::string getOneLine(const std::string& name)
{
    std::string line = cut(name, LONGEST_NAME);
    // Noted before spaces are merged below, which shortens the line too and would pass for a cut.
    const bool isCut = line.size() < name.size();
    // The test for negative values spares the bytes of multibyte letters where char is signed.
    std::ranges::replace_if(
        line, [](char letter) { return letter >= 0 && letter < ' '; }, ' ');
    // A line break followed by a space has become two spaces by now, and one is left.
    const auto surplus = std::ranges::unique(line, [](char a, char b) { return a == ' ' && b == ' '; });
    line.erase(surplus.begin(), surplus.end());
    return isCut ? line + "…" : line;
}

std::string getShownName(const Player& player)
{
    if (player.getName().empty() && player.getLastName().empty())
        return getNumberAsName(player.getUid());
    return getOneLine(player.getLastName().empty() ? player.getName() : player.getFullName());
}

std::string getNumberAsName(const std::string& uid)
{
    return "#" + uid;
}

void showName(ClipText& field, const std::string& name)
{
    field.setShrinkingText(name);
    // A field of size 40 may shrink to 26.
    const double least = field.format().size * LEAST_SIZE;
    // Each round cuts the full name anew, so the dots don't pile up: 20 letters become 18, then
    // 16. Stopping at two also keeps the unsigned subtraction from wrapping.
    for (size_t letters = characters(name).size(); letters > 2 && field.drawnSize() < least; letters -= 2)
        field.setText(cut(name, letters - 2) + "…");
}

}
