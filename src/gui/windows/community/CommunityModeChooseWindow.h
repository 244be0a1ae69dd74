#pragma once

#include "gui/components/CommonWindow.h"

#include <array>

namespace quenbrook {

// What players do with and against each other: duels, their community, its races, and the ratings.
class CommunityModeChooseWindow : public CommonWindow {
public:
    static Ref<CommunityModeChooseWindow> of();

    CommunityModeChooseWindow();
    ~CommunityModeChooseWindow() override;

protected:
    void onMade() override;

private:
    enum Entry { BOOKMARK_ADVENTURE, BOOKMARK_ORDER, BOOKMARK_TOURNAMENT, BOOKMARK_LEGENDS, BOOKMARKS_COUNT };

    void drawEntry(int entry);
    void drawPicture(int entry);
    void drawRays(int entry);
    void drawButton(int entry);
    void drawBadge(int entry);
    Ref<Clip> partOf(const char* kind, int entry) const;

    bool isOpen(int entry) const;
    void onClick(int entry);
    void playRace();
    // With a mouse, -1 for none.
    void highlight(int entry);

    const int communityLevel;
};

}
