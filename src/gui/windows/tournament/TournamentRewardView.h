#pragma once

#include "gui/windows/community/OrderWindowLayout.h"
#include "staticData/items/ItemCount.h"

#include <vector>

namespace quenbrook {

class List;
class PageArrows;
class TournamentWindow;

// The page of presents: a column for each threshold of the race. Once it is over, the player picks one
// present from each column that the community has reached.
class TournamentRewardView : public OrderWindowLayout {
public:
    TournamentRewardView(Ref<Clip> container, TournamentWindow& window);
    ~TournamentRewardView() override;

    void onSelect() override;

    // For its columns, which are numbered from 0 and their presents from 1. The second tap takes a choice
    // back.
    void onItemClick(int number, int column);
    bool isItemSelected(int number, int column) const;

protected:
    void onMade() override;

private:
    static constexpr int NONE = -1;

    void drawList();
    void redrawList(bool byShuffle);
    // The race is over, and its presents wait for the player.
    static bool isOffered();
    void updateButtons();
    int countChosen() const;
    // "2||1|"
    std::string getChoice() const;
    void onShuffleClick();
    void onTakeClick();
    void onTaken(const Value& reply);

    TournamentWindow* window;
    Ref<List> list;
    Ref<PageArrows> arrows;
    Ref<CommonButton> shuffleButton;
    Ref<CommonButton> takeButton;

    // What is offered, for the first columns.
    std::vector<ItemCounts> items;
    // By column.
    std::vector<int> selected;
};

}
