#pragma once

#include "customDisplayObjects/ClipText.h"
#include "gui/components/SymbolRow.h"
#include "staticData/items/ItemCount.h"

namespace quenbrook {

class TournamentRewardView;

// What a threshold of the race brings: three presents, of which the player keeps one.
struct RewardColumn : Counted {
    RewardColumn(int column, int stars, ItemCounts items)
        : column(column), stars(stars), items(std::move(items))
    {
    }

    // From 0.
    int column;
    int stars;
    // Empty while nobody knows.
    ItemCounts items;
};

class TournamentRewardScrollItem : public SymbolRow<RewardColumn> {
public:
    static constexpr double WIDTH = 180;
    static constexpr double HEIGHT = 600;
    static constexpr int CHOICES = 3;

    explicit TournamentRewardScrollItem(TournamentRewardView& page);

private:
    void onMade() override;
    void fill(RewardColumn& column) override;
    void fillChoice(int number, const RewardColumn& column);
    void onChoice(int number);

    TournamentRewardView* page;
};

}
