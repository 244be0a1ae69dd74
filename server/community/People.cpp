#include "server/community/People.h"

#include "platform/base/Text.h"
#include "server/actions/Call.h"
#include "server/channels/News.h"
#include "server/content/Content.h"
#include "server/player/Keeping.h"
#include "server/player/ShownTexts.h"
#include "server/store/Store.h"

namespace quenbrook::server {

namespace {

// No signs that look alike.
constexpr std::string_view SIGNS = "ABCDEFGHJKLMNPQRSTUVWXYZ23456789";
constexpr size_t CODE_LENGTH = 6;
// Of neighbouring players the codes differ in all signs. The two undo each other within 30 bits.
constexpr uint64_t MIX = 0x2545F491;
constexpr uint64_t ALL_CODES = 1 << 30;

constexpr uint64_t inverseOf(uint64_t odd)
{
    uint64_t inverse = odd;
    for (int doubled = 0; doubled < 5; ++doubled)
        inverse *= 2 - odd * inverse;
    return inverse;
}
static_assert(MIX * inverseOf(MIX) % ALL_CODES == 1);

Value madeUpCard(int64_t player, const Value& known)
{
    return Value::record({{"uid", std::to_string(player)},
                          {"fn", known["fn"]},
                          {"ln", known["ln"]},
                          {"ava", "img/avatars/" + known["ava"].toText() + ".png"},
                          {"level", known["level"]}});
}

}

bool isMadeUp(const Call& call, int64_t player)
{
    return call.content.table("players").has(player);
}

Value cardOf(Store& store, const Content& content, int64_t player)
{
    if (const Value known = content.table("players")[player]; known.isPresent())
        return madeUpCard(player, known);
    const Value user = store.loadPlayer(player)["user"];
    if (user["level"].toInt() == 0)
        return {};
    const std::string name = nameOf(user["fn"].text().value_or(""));
    return Value::record({{"uid", std::to_string(player)},
                          {"fn", name.empty() ? "#" + std::to_string(player) : name},
                          {"ln", nameOf(user["ln"].text().value_or(""))},
                          {"ava", pictureOf(user["avatar"].text().value_or(""))},
                          {"level", user["level"]}});
}

Value cardOf(const Call& call, int64_t player)
{
    return cardOf(call.store, call.content, player);
}

Value cardsOf(Store& store, const Content& content, const std::vector<int64_t>& players)
{
    Value cards = Value::record();
    for (const int64_t player : players)
        if (const Value card = cardOf(store, content, player); card.isPresent())
            cards.set(player, card);
    return cards;
}

void changePlayer(Call& call, int64_t id, const std::function<void(Player&, Value reply)>& change)
{
    if (id == call.id)
        return change(call.player, call.reply);
    const Value record = isMadeUp(call, id) ? Value() : call.store.loadPlayer(id);
    if (!record.isPresent())
        return;
    const Value told = Value::record();
    Player player(record, told);
    change(player, told);
    // It always fits: others have room of their own there.
    keepPlayer(call.store, id, player.record());
    if (told.size() > 0)
        call.news.tellPlayer(id, told);
}

std::string friendCodeOf(int64_t player)
{
    uint64_t mixed = static_cast<uint64_t>(player) * MIX % ALL_CODES;
    std::string code;
    for (size_t place = 0; place < CODE_LENGTH; ++place, mixed /= SIGNS.size())
        code += SIGNS[mixed % SIGNS.size()];
    return code;
}

int64_t playerOfCode(std::string_view given)
{
    const std::string code = upper(given);
    if (code.size() != CODE_LENGTH || code.find_first_not_of(SIGNS) != std::string::npos)
        return 0;
    uint64_t mixed = 0;
    for (size_t place = CODE_LENGTH; place > 0; --place)
        mixed = mixed * SIGNS.size() + SIGNS.find(code[place - 1]);
    return static_cast<int64_t>(mixed * inverseOf(MIX) % ALL_CODES);
}

}
