/*
 * Makes a board entry from a server record and orders entries for the lists. For the player at
 * this device, name and avatar come from the current user's data instead of the record.
 */
#include "userData/friends/RatingUser.h"

#include "core/Game.h"
#include "customDisplayObjects/Clip.h"
#include "global/GameTimer.h"
#include "userData/Player.h"
#include "userData/UserData.h"

#include <algorithm>

namespace quenbrook {

RatingUser::RatingUser(const Value& record, uint32_t time)
    : uid(record["uid"].text().value_or("")), name(record["un"].text().value_or("")),
      avatarUrl(record["avatar"].text().value_or("")),
      // "1520.37" are a score and a time.
      score(Value(record["val"].text().value_or("0")).toInt()), time(time)
{
}

Ref<RatingUser> RatingUser::me()
{
    // Only the uid is filled in: isMe matches on it, and the name follows from that. The score is
    // zero until setStanding.
    return make<RatingUser>(Value::record({{"uid", Game::getUser()->getUid()}}), 0);
}

bool RatingUser::isBefore(const Ref<RatingUser>& one, const Ref<RatingUser>& other)
{
    // Pairs compare the score first and look at the time only when scores are equal.
    return std::pair(one->score, one->getTimeWeek()) > std::pair(other->score, other->getTimeWeek());
}

// Times of one week compare as they are wherever they wrap.
uint32_t RatingUser::getTimeWeek() const
{
    return GameTimer::get() + time - 700000;
}

bool RatingUser::isMe() const
{
    return uid == Game::getUser()->getUid();
}

std::string RatingUser::getUserName() const
{
    return isMe() ? Game::getUser()->getFullName() : name;
}

Ref<Clip> RatingUser::getAvatar(double width, double delay) const
{
    return isMe() ? Game::getUser()->getAvatar(width)
                  : Player::avatarOf(avatarUrl, {.width = width, .loadDelay = delay});
}

Ref<Player> RatingUser::getPlayer() const
{
    return make<Player>(Value::record({{"uid", uid}, {"fn", getUserName()}, {"ava", avatarUrl}}));
}

void RatingUser::setStanding(int newRank, int newScore, uint32_t newTime)
{
    rank = newRank;
    score = newScore;
    time = newTime;
}

void RatingUser::addWin(uint32_t newTime)
{
    // The count starts at 1 for the win that made the entry, so two calls make three. The later
    // time is kept, whatever order the wins come in.
    ++count;
    time = std::max(time, newTime);
}

}
