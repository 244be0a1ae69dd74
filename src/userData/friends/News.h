#pragma once

#include "platform/base/Disposable.h"
#include "platform/base/Value.h"

#include <string>
#include <vector>

namespace quenbrook {

class Clip;
class NewsItem;

// One thing of which a piece of news tells, with a picture and a text of its own.
class NewsSubItem : public Counted {
public:
    NewsSubItem(int id, const NewsItem& item);

    bool isCoomingSoon() const { return coomingSoon; }
    Ref<Clip> getIcon(double scale) const;
    std::string getText() const;

private:
    std::string name;
    bool coomingSoon;
};

class NewsItem : public Counted {
public:
    NewsItem(int id, const Value& record);

    int getId() const { return id; }
    // "news_3", by which its text and picture are found.
    std::string getName() const { return "news_" + std::to_string(id); }
    // In server seconds.
    uint32_t getDate() const { return date; }
    // Announced, not yet there.
    bool isCoomingSoon() const { return coomingSoon; }
    const std::vector<Ref<NewsSubItem>>& getSubitems() const { return subitems; }
    Ref<Clip> getIcon(double scale) const;
    std::string getText() const;

private:
    int id;
    uint32_t date;
    bool coomingSoon;
    std::vector<Ref<NewsSubItem>> subitems;
};

// What the game tells its players.
class News : public Disposable {
public:
    void update(const Value& news);

    // The newest first.
    const std::vector<Ref<NewsItem>>& getAll() const { return all; }

private:
    std::vector<Ref<NewsItem>> all;
};

}
