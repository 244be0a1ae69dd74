/*
 * Unpacks the quest calls of the client, some of which carry several quests in one text, and hands
 * each to the quest rules. Adventure chests and finished adverts go the same way.
 */
#include "server/rules/Quests.h"

#include "platform/base/Text.h"
#include "server/actions/Actions.h"
#include "server/actions/Call.h"
#include "server/rules/Adventures.h"
#include "server/rules/Adverts.h"
#include "server/rules/QuestTasks.h"

namespace quenbrook::server {

// "quest:line|quest:line"
void offerQuests(Call& call)
{
    // "12:3|15:1" offers quests 12 and 15; the part after the colon isn't used.
    for (const std::string& pair : split(call.text("quests"), "|"))
        offerQuest(call, Value(split(pair, ":").at(0)).toInt());
}

void takeQuest(Call& call)
{
    // Picks the overload of the quest rules that takes a number, not this function again.
    takeQuest(call, call.number("qgr"));
}

void endQuests(Call& call)
{
    for (const std::string& line : split(call.text("qgr"), ","))
        endQuest(call, Value(line).toInt());
}

void reportQuestTask(Call& call)
{
    countReported(call, call.number("qgr"), call.number("qtsk"), call.number("cnt"));
}

void payForQuest(Call& call)
{
    payQuest(call, call.number("qid"));
}

void skipQuest(Call& call)
{
    skipTo(call, call.number("qid"));
}

void openAdventureChest(Call& call)
{
    openAdventureChest(call, call.number("id"));
}

void finishAdvert(Call& call)
{
    int subject = 0;
    // If several are given, the last in this order counts; with none of them the subject stays 0.
    for (const char* name : {"mapid", "qid", "mt"})
        if (call.has(name))
            subject = call.number(name);
    call.reply.set("rs", payAdvert(call, call.number("advert_id"), subject) ? 1 : 0);
}

}
