#pragma once

#include "staticData/drops/Drops.h"

namespace quenbrook {

class Clip;

// A weekly board: what players are compared in, and what the first three win.
class RatingAchivement : public Counted {
public:
    explicit RatingAchivement(const Value& record);

    int getId() const { return id; }
    // None for a place without a prize.
    Drop* getDrop(int place) const;
    std::string getName() const;
    std::string getDescription() const;
    Ref<Clip> getIcon() const;

    static std::string getPrizeName(int place);
    // Empty for a place without a prize.
    static Ref<Clip> getPrizeIcon(int place);

private:
    int id;
    std::vector<Ref<Drop>> drops;
};

class Rating : public Counted {
public:
    explicit Rating(const Value& records);

    const std::vector<Ref<RatingAchivement>>& getAll() const { return all; }
    RatingAchivement* getById(int id) const;

private:
    std::vector<Ref<RatingAchivement>> all;
};

}
