#pragma once

#include "platform/base/Ref.h"
#include "platform/base/Value.h"

namespace quenbrook {

// A line of quests that follow one another.
class QuestGroup : public Counted {
public:
    explicit QuestGroup(const Value& record) : id(record["id"].toInt()), offer(record["action"].isPresent())
    {
    }

    int getId() const { return id; }
    // Its quests come with an offer and not by themselves.
    bool isOffer() const { return offer; }

private:
    int id;
    bool offer;
};

}
