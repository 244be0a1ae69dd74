#pragma once

#include "gui/components/CommonWindow.h"
#include "platform/base/Promise.h"
#include "platform/tween/TweenHandle.h"

#include <array>
#include <vector>

namespace quenbrook {

class ButtonClipOver;
class OrderWindowLayout;
class RacingCommunity;
class TournamentPetsView;

// The race of the communities, in six tabs. While the player doesn't run, a page that says why takes the
// place of the tasks and the rewards.
class TournamentWindow : public CommonWindow {
public:
    enum Bookmark {
        BOOKMARK_TASKS,
        BOOKMARK_RACING,
        BOOKMARK_LEAGUES,
        BOOKMARK_REWARD,
        BOOKMARK_PET,
        BOOKMARK_HELP,
        BOOKMARKS_COUNT
    };

    // `GlobalRacing::showRacingWindow` knows when to open it. With `forTakePrize` it is there for the rewards
    // of the race that is over.
    static Ref<TournamentWindow> of(bool forTakePrize = false);

    explicit TournamentWindow(bool forTakePrize);
    ~TournamentWindow() override;

    int getCurrentBookmark() const { return currentBookmark; }
    // The pets' money on their tab.
    Clip* getAnimalCrystalClip() const;

    // For its pages. The player runs now, or could.
    void onRaceUpdate();
    void toTasks();
    // The id of the pet that the player picks on the pets' tab.
    Promise<int> showPetChoose();
    void onThresholdRewardTake();
    void setBlinkBookmark(int index);

protected:
    void onMade() override;
    void onHide() override;

private:
    struct BookmarkButton {
        Ref<ButtonClipOver> button;
        TweenHandle slide;
        TweenHandle blink;
    };

    template <typename Page, typename... Arguments>
    Ref<Page> addPage(const char* name, Arguments&&... arguments);
    void drawPages();
    void drawBookmarks();
    OrderWindowLayout& pageOf(int bookmark) const;
    void onBookmarkClick(int id);
    void slideBookmarks();
    void preselect();
    void preselectAfterRace();

    bool canRace() const;
    void updateDescription();
    void updateTimer();
    void onTimer();

    const bool forTakePrize;
    // As last read, none without a race.
    Ref<RacingCommunity> racing;
    bool isRacing = false;
    int currentBookmark = -1;
    std::array<BookmarkButton, BOOKMARKS_COUNT> bookmarks;

    std::vector<Ref<OrderWindowLayout>> pages;
    Ref<OrderWindowLayout> tasksPage;
    Ref<OrderWindowLayout> racingPage;
    Ref<OrderWindowLayout> leaguesPage;
    Ref<OrderWindowLayout> rewardPage;
    Ref<TournamentPetsView> petsPage;
    Ref<OrderWindowLayout> helpPage;
    Ref<OrderWindowLayout> noRacePage;
};

}
