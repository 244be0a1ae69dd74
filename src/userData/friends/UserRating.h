#pragma once

#include "platform/base/Disposable.h"
#include "staticData/rating/Rating.h"
#include "userData/friends/RatingUser.h"

#include <map>

namespace quenbrook {

// The player and one of the weekly boards.
class UserRatingAchivement : public Counted {
public:
    explicit UserRatingAchivement(Ref<RatingAchivement> achivement) : achivement(std::move(achivement)) {}

    RatingAchivement& getAchivement() const { return *achivement; }
    // Has won here before.
    bool isGot() const { return got; }
    void setGot() { got = true; }
    // Of the finished week: the place whose prize waits, or 0.
    int getCurrentPrizePlace() const { return currentPrizePlace; }
    int getCurrentPrizeScore() const { return currentPrizeScore; }
    void setCurrentPrize(int place, int score);

    // The board's best of this week, as they were last asked for
    void updateUsers(const Value& list);
    void updateCurrentPlayer(int rank, int score, uint32_t time);
    const RatingUsers& getUsers() const { return users; }
    RatingUser* getCurrentPlayer() const;
    RatingUser* getTop() const { return users.empty() ? nullptr : users.front().get(); }
    // Of the best so many as `limit`, and the player wherever he stands. Without him one less.
    RatingUsers getUsersLimitWithCurrentPlayer(size_t limit) const;

private:
    Ref<RatingAchivement> achivement;
    int currentPrizePlace = 0;
    int currentPrizeScore = 0;
    bool got = false;
    RatingUsers users;
};

// The weekly boards, their leaders, and the legends of past weeks.
class UserRating : public Disposable {
public:
    enum LegendState { NONE, WAS_LEGEND, LEGEND_PRIZE };

    using Achivements = std::vector<Ref<UserRatingAchivement>>;

    UserRating();

    void update(const Value& reply);

    const Achivements& getAll() const { return all; }
    UserRatingAchivement* getById(int id) const;
    Achivements getPrizesToGet() const;
    // Who leads this week, by the board's id.
    const std::map<int, Ref<RatingUser>>& getWeekTop() const { return weekTop; }
    const RatingUsers& getLegends() const { return legends; }
    int getLegendState() const { return legend; }
    // Seconds until the week ends.
    int getTimeLeft() const;

private:
    void updateMy(const Value& results);
    void updateLegends(const Value& list);
    void updateWeek(const Value& week);

    Achivements all;
    std::map<int, Ref<RatingUser>> weekTop;
    RatingUsers legends;
    uint32_t weekTime = 0;
    int legend = NONE;
};

}
