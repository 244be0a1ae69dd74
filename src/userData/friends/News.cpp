/*
 * Turns the server's news records into items and sub-items whose names serve both as text keys and
 * as picture file names. News::update rebuilds the list from scratch each time, so items missing
 * from the new record are dropped.
 */
#include "userData/friends/News.h"

#include "global/Settings.h"
#include "gui/components/ClipLoader.h"
#include "localization/Localization.h"
#include "staticData/items/Item.h"

#include <algorithm>

namespace quenbrook {

namespace {

constexpr double ICON_WIDTH = 97;

std::string pictureOf(const std::string& name)
{
    return "img/news/" + name + ".png";
}

}

// The second part of item 3 is "news_3_item_2", with its picture at "img/news/news_3_item_2.png".
NewsSubItem::NewsSubItem(int id, const NewsItem& item)
    : name(item.getName() + "_item_" + std::to_string(id)), coomingSoon(item.isCoomingSoon())
{
}

Ref<Clip> NewsSubItem::getIcon(double scale) const
{
    return ClipLoader::of(Settings::getGlobalResourceUrl(pictureOf(name)), scale,
                          {.textureCache = *Item::CACHE});
}

std::string NewsSubItem::getText() const
{
    return $(name);
}

NewsItem::NewsItem(int id, const Value& record)
    : id(id), date(record["date"].toUint()), coomingSoon(record["coming_soon"].toInt() > 0)
{
    // Numbers start at 1. Each part reads the name and the flag of this item, which the
    // initializers have already set.
    for (int number = 1; number <= record["cnt"].toInt(); ++number)
        subitems.push_back(make<NewsSubItem>(number, *this));
}

Ref<Clip> NewsItem::getIcon(double scale) const
{
    return Item::loadIcon(pictureOf(getName()), ICON_WIDTH, scale);
}

std::string NewsItem::getText() const
{
    return $(getName());
}

void News::update(const Value& news)
{
    all.clear();
    for (const auto& [id, record] : news.entries())
        all.push_back(make<NewsItem>(Value(id).toInt(), record));
    std::ranges::sort(all, std::greater(), &NewsItem::getDate);
}

}
