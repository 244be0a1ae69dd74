/*
 * Reads the boards with their prizes for places 1 to 3, and finds texts and art for them by id or
 * place. The prizes are looked up in the static data while a board is built, so the drops must be
 * loaded before the boards. Texts and icons are fetched anew on each call.
 */
#include "staticData/rating/Rating.h"

#include "core/Game.h"
#include "customDisplayObjects/Clip.h"
#include "localization/Localization.h"
#include "staticData/StaticData.h"
#include "swfParser/Builders.h"

#include <algorithm>

namespace quenbrook {

namespace {

constexpr int PRIZES = 3;

}

RatingAchivement::RatingAchivement(const Value& record) : id(record["id"].toInt())
{
    // One entry is added per place, whatever the lookup gives, so place 3 stands at drops[2].
    for (int place = 1; place <= PRIZES; ++place)
        drops.emplace_back(Game::getStaticData()->getDrops()->getById(record["rwrds"][place]["id"].toInt()));
}

Drop* RatingAchivement::getDrop(int place) const
{
    return place >= 1 && place <= PRIZES ? drops[place - 1].get() : nullptr;
}

std::string RatingAchivement::getName() const
{
    return $("top_" + std::to_string(id));
}

std::string RatingAchivement::getDescription() const
{
    return $("top_desc_" + std::to_string(id));
}

Ref<Clip> RatingAchivement::getIcon() const
{
    return $clip("legend_icon_" + std::to_string(id));
}

std::string RatingAchivement::getPrizeName(int place)
{
    return $("rating_item_" + std::to_string(place));
}

Ref<Clip> RatingAchivement::getPrizeIcon(int place)
{
    const std::string symbol = "rating_item_" + std::to_string(place);
    // $clip throws on a missing symbol, so the record is checked first and an empty clip returned
    // instead.
    return $clipData(symbol).isPresent() ? $clip(symbol) : make<Clip>();
}

Rating::Rating(const Value& records)
{
    for (const Value& record : records.values())
        all.push_back(make<RatingAchivement>(record));
}

RatingAchivement* Rating::getById(int id) const
{
    const auto found = std::ranges::find(all, id, &RatingAchivement::getId);
    return found == all.end() ? nullptr : found->get();
}

}
