/*
 * Converts an emblem between four numbers and its text, picks random ones and tints pictures.
 * getString writes the numbers in the order in which update reads them, so the two must change
 * together.
 */
#include "userData/community/CommunitiesEmblem.h"

#include "platform/base/Random.h"
#include "platform/base/Text.h"
#include "platform/display/DisplayObject.h"
#include "platform/display/Filter.h"

namespace quenbrook {

namespace {

// Four rows of five: each colour channel is multiplied by its own factor, and alpha keeps its
// factor of 1. The fifth column, which would add a constant, is 0.
constexpr CommunitiesEmblem::ColorMatrix gains(double red, double green, double blue)
{
    return {red, 0, 0, 0, 0, 0, green, 0, 0, 0, 0, 0, blue, 0, 0, 0, 0, 0, 1, 0};
}

}

const std::array<CommunitiesEmblem::ColorMatrix, 7> CommunitiesEmblem::COLORS = {
    gains(1.55, 0, 0),     gains(2.5, 1.05, 0),  gains(2, 1.5, 0),      gains(0, 0.8, 0.35),
    gains(0.15, 1.1, 2.3), gains(0, 0.65, 2.15), gains(1.65, 0.5, 1.8),
};
const CommunitiesEmblem::ColorMatrix CommunitiesEmblem::PREVIEW_COLOR = gains(2, 2, 2);

CommunitiesEmblem CommunitiesEmblem::getRandomEmblem()
{
    CommunitiesEmblem emblem;
    emblem.random();
    return emblem;
}

void CommunitiesEmblem::update(const Value& text)
{
    if (!text.isPresent())
        return;
    std::vector<std::string> parts = split(text.toText(), ":");
    // Guarantees that four parts can be indexed: "2:0" is padded to four, and a fifth part is
    // dropped.
    parts.resize(4);
    backId = Value(parts[0]).toInt();
    backColor = Value(parts[1]).toInt();
    iconId = Value(parts[2]).toInt();
    iconColor = Value(parts[3]).toInt();
}

void CommunitiesEmblem::random()
{
    Random& chance = Random::current();
    const int lastColor = static_cast<int>(COLORS.size()) - 1;
    iconId = chance.whole(0, ICONS - 1);
    backId = chance.whole(0, BACKS - 1);
    backColor = chance.whole(0, lastColor);
    iconColor = chance.whole(0, lastColor);
}

std::string CommunitiesEmblem::getString() const
{
    return std::to_string(backId) + ":" + std::to_string(backColor) + ":" + std::to_string(iconId) + ":" +
           std::to_string(iconColor);
}

void CommunitiesEmblem::applyColorOnClip(DisplayObject& picture, int colorId)
{
    // With seven colours, 0 to 6 are known. The check must precede the cast, which would make a
    // negative id huge.
    const bool isKnown = colorId >= 0 && colorId < static_cast<int>(COLORS.size());
    picture.setFilter(isKnown ? make<ColorMatrixFilter>(COLORS[static_cast<size_t>(colorId)]) : nullptr);
}

}
