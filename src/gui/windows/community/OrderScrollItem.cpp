/*
 * Fills a row of the guild search with emblem, name, way of entry, number of members and three
 * markers, and reports a click on it. Hints and the click are set once in onMade, while fill
 * changes what depends on the guild.
 */
#include "gui/windows/community/OrderScrollItem.h"

#include "gui/components/hint/Hint.h"
#include "gui/windows/community/CommunityEmblemClip.h"
#include "gui/windows/community/PageParts.h"
#include "localization/Localization.h"
#include "otherutils/SpriteUtils.h"
#include "platform/controls/List.h"
#include "userData/community/Community.h"

namespace quenbrook {

namespace {

constexpr double EMBLEM_SCALE = 0.5;

}

OrderScrollItem::OrderScrollItem(OnOrderClick onClick)
    : SymbolRow("order_find_scroll_item"), onClick(std::move(onClick))
{
}

void OrderScrollItem::onMade()
{
    SymbolRow::onMade();
    setSize(WIDTH, HEIGHT);
    Hint::textHint(country.get(), $("hint_community_marker_country"));
    Hint::textHint(language.get(), $("hint_community_marker_language"));
    Hint::textHint(level.get(), $("hint_community_marker_level"));
    getContent().setButtonMode(true);
    getContent().setOnClickCallback(Callback(this, [this] {
        // The guild is read at the click, so the callback gets the one shown now; scrolling
        // doesn't count as a click.
        if (data<CommunityBySearch>() && !owner()->isScrolling())
            onClick(*data<CommunityBySearch>());
    }));
}

void OrderScrollItem::fill(CommunityBySearch& order)
{
    // The emblem is made anew at each fill, so the former one has to go first.
    SpriteUtils::removeAllChilds(icon.get());
    icon->addChild(make<CommunityEmblemClip>(order.getEmblem(), EMBLEM_SCALE));
    showName(*name, getOneLine(order.getName()));
    enterType->setShrinkingText(order.getTypeString());
    count->setShrinkingText(std::to_string(order.getCount()) + "/" + std::to_string(Community::MAX_COUNT));
    // Set in both directions, so a marker from the guild shown before doesn't linger.
    country->setVisible(order.isMCountry());
    language->setVisible(order.isMLanguage());
    level->setVisible(order.isMLevel());
}

}
