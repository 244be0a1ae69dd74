/*
 * Keeps the weekly boards: the player's prizes, the legends and the leaders of the week.
 * UserRating::update spreads one reply over these three, and parts that a reply leaves out mostly
 * stay as they were. The users of a board don't come this way but through updateUsers and
 * updateCurrentPlayer. Boards are made once from the static data, so results for an unknown id are
 * dropped.
 */
#include "userData/friends/UserRating.h"

#include "core/Game.h"
#include "global/GameTimer.h"
#include "staticData/StaticData.h"

#include <algorithm>

namespace quenbrook {

namespace {

// The number behind "pay" in "pay3".
int boardIn(const std::string& key, std::string_view word)
{
    std::string id = key;
    // The word must be in the key, as erase throws when find fails; the callers test for it first.
    // "pay3" becomes "3", then 3.
    id.erase(id.find(word), word.size());
    return Value(id).toInt();
}

}

void UserRatingAchivement::setCurrentPrize(int place, int score)
{
    currentPrizePlace = place;
    currentPrizeScore = score;
}

void UserRatingAchivement::updateUsers(const Value& list)
{
    users.clear();
    // The key of each record is its time, which decides between equal scores in the sort.
    for (const auto& [time, record] : list.entries())
        users.push_back(make<RatingUser>(record, Value(time).toUint()));
    std::ranges::sort(users, RatingUser::isBefore);
}

void UserRatingAchivement::updateCurrentPlayer(int rank, int score, uint32_t time)
{
    if (RatingUser* known = getCurrentPlayer())
        return known->setStanding(rank, score, time);
    users.push_back(RatingUser::me());
    // The standing is set before the sort, which would otherwise place the player by a score of
    // zero.
    users.back()->setStanding(rank, score, time);
    std::ranges::sort(users, RatingUser::isBefore);
}

RatingUser* UserRatingAchivement::getCurrentPlayer() const
{
    const auto found = std::ranges::find_if(users, &RatingUser::isMe);
    return found == users.end() ? nullptr : found->get();
}

RatingUsers UserRatingAchivement::getUsersLimitWithCurrentPlayer(size_t limit) const
{
    RatingUser* me = getCurrentPlayer();
    RatingUsers best(users.begin(), users.begin() + std::min(me ? limit : limit - 1, users.size()));
    if (me && std::ranges::find(best, Ref(me)) == best.end())
        best.emplace_back(me);
    std::ranges::sort(best, RatingUser::isBefore);
    return best;
}

UserRating::UserRating()
{
    for (const Ref<RatingAchivement>& board : Game::getStaticData()->getRating()->getAll())
        all.push_back(make<UserRatingAchivement>(board));
}

UserRatingAchivement* UserRating::getById(int id) const
{
    const auto found =
        std::ranges::find_if(all, [&](const auto& board) { return board->getAchivement().getId() == id; });
    return found == all.end() ? nullptr : found->get();
}

UserRating::Achivements UserRating::getPrizesToGet() const
{
    Achivements prizes;
    // A place above zero marks a prize; places are counted from 1.
    std::ranges::copy_if(all, std::back_inserter(prizes),
                         [](const auto& board) { return board->getCurrentPrizePlace() > 0; });
    return prizes;
}

int UserRating::getTimeLeft() const
{
    // The signed 64-bit difference lets a week that has ended go below zero, where max stops it:
    // an end at 1000 with the clock at 1300 gives 0, not a huge unsigned number.
    return std::max(0, static_cast<int>(int64_t(weekTime) - GameTimer::get()));
}

void UserRating::update(const Value& reply)
{
    const Value top = reply["top"];
    // "weektop" lies beside "top", yet it is read only when "top" is there as well.
    if (!top.isPresent())
        return;
    updateMy(reply["weektop"]);
    if (top["legend"].isPresent())
        updateLegends(top["legend"]);
    updateWeek(top["week"]);
}

// {pay3: place, val3: score, top3, legend}
void UserRating::updateMy(const Value& results)
{
    for (const auto& [key, value] : results.entries())
        if (key.find("pay") != std::string::npos) {
            // Place and score come under separate keys joined by the id: {pay3: 2, val3: 900}
            // gives board 3 second place with 900 points. The "val" keys match no branch of their
            // own.
            const int id = boardIn(key, "pay");
            if (UserRatingAchivement* board = getById(id))
                board->setCurrentPrize(value.toInt(), results["val" + std::to_string(id)].toInt());
        } else if (key.find("top") != std::string::npos) {
            // The key alone counts here; its value isn't read.
            if (UserRatingAchivement* board = getById(boardIn(key, "top")))
                board->setGot();
        } else if (key.find("legend") != std::string::npos)
            legend = value.toInt();
}

void UserRating::updateLegends(const Value& list)
{
    legends.clear();
    for (const auto& [key, record] : list.entries()) {
        const uint32_t time = Value(key).toUint();
        Ref<RatingUser> winner = make<RatingUser>(record, time);
        // The list has one record for each win, keyed by time. Three records with the same uid
        // become one legend with a count of 3 and the latest time.
        const auto known = std::ranges::find(legends, winner->getUid(), &RatingUser::getUid);
        if (known == legends.end())
            legends.push_back(winner);
        else
            (*known)->addWin(time);
    }
}

void UserRating::updateWeek(const Value& week)
{
    // Leaders are replaced board by board, so a board that isn't in the list keeps the one it had.
    for (const auto& [id, record] : week["list"].entries())
        weekTop[Value(id).toInt()] = make<RatingUser>(record, Value(id).toUint());
    if (week["tm"].isPresent())
        weekTime = week["tm"].toUint();
}

}
