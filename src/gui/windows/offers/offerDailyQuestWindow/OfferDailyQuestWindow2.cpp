/*
 * Builds and lays out the window of the daily quests: the strip of days, the two reward lines, the
 * character and the rows of tasks. onMade fills the parts, makes them transparent and locks the
 * window, so nothing is seen or clicked until onShow starts the animations. The rows do not exist
 * before onShow, which calls drawTasks and then placeTasks. onStageResize places everything again
 * from the content area, with the character at the left, or at the bottom of an upright screen.
 */
#include "gui/windows/offers/offerDailyQuestWindow/OfferDailyQuestWindow2.h"

#include "core/Game.h"
#include "customDisplayObjects/ClipAnim.h"
#include "customDisplayObjects/ClipText.h"
#include "global/logs/ServerLogsParams.h"
#include "gui/components/ClipLoader.h"
#include "gui/components/hint/Hint.h"
#include "gui/containers/MainContainer.h"
#include "gui/containers/WindowContainer.h"
#include "gui/hud/Upright.h"
#include "gui/quests/QuestsController.h"
#include "gui/windows/offers/OfferCountdown.h"
#include "gui/windows/offers/offerDailyQuestWindow/DailyQuestTaskItemClip.h"
#include "localization/Localization.h"
#include "otherutils/AnimHelper.h"
#include "staticData/items/Item.h"
#include "staticData/quests/Quest.h"
#include "swfParser/Builders.h"

#include <algorithm>

namespace quenbrook {

namespace {

// All in the content's units.
constexpr double PERSON_HEIGHT = 950;
// What the character takes at the left, or below all else on an upright screen.
constexpr double PERSON_WIDTH = 600;
constexpr double MAX_ROW_WIDTH = 1600;
constexpr double ROW_SCALE = 0.8;
constexpr double ABOVE_ROWS = 35;
constexpr double ROWS_HEIGHT = 800;
// Between two texts, and from a text to the middle of an icon.
constexpr double TEXT_GAP = 20;
constexpr double BESIDE_ICON = 96;
// Where the prize of all days appears, from the middle.
constexpr double WEEK_PRIZE_X = 200;
constexpr double TOP_HEIGHT = 315;

// The width kept free at the left for the character. On an upright screen she stands below, so the
// rows and the day's reward may use the full width.
double besidePerson()
{
    return isUpright() ? 0 : PERSON_WIDTH;
}

// A null prize hides the whole line and leaves its texts and icon untouched.
void fillReward(Clip& line, const std::string& words, ItemCount* prize)
{
    line.setVisible(prize != nullptr);
    if (!prize)
        return;
    const Item& item = *prize->getItem();
    line.need<ClipText>("txt_complete").setShrinkingText(words);
    line.need<ClipText>("txt_reward_name").setShrinkingText(item.getName());
    auto& icon = line.need<Clip>("icon");
    icon.addChild(item.getIcon(1.5));
    Hint::headerTextHint(&icon, item.getName(), item.getDescription());
}

}

void OfferDailyQuestWindow2::of(UserOfferDailyQuest& offer, bool inQueue)
{
    // `picture` is set in onMade and used just below, so it must exist by the time make returns.
    auto window = make<OfferDailyQuestWindow2>(offer);
    // What opens while the picture loads is looked at first.
    inQueue = inQueue || Game::getMainContainer()->getWindowContainer()->isEmpty();
    // Without an owner, since nobody else holds the window yet. Without the picture it shows as well.
    window->picture->whenSettled().then(Callback([window, inQueue] { window->show(inQueue, 0); }));
}

OfferDailyQuestWindow2::OfferDailyQuestWindow2(UserOfferDailyQuest& offer)
    : ShadeWindow($clip("offer_daily_quest_content_new")), offer(&offer)
{
}

OfferDailyQuestWindow2::~OfferDailyQuestWindow2() = default;

Ref<ServerLogsParams> OfferDailyQuestWindow2::getLogParams() const
{
    return Ref(ShadeWindow::getLogParams()->addUserOffer(offer->getId()));
}

// What it shows

void OfferDailyQuestWindow2::onMade()
{
    ShadeWindow::onMade();
    title->need<ClipText>("title").setShrinkingText(offer->getName());
    drawDays();
    fillReward(*weekReward, $("daily_quests_five_days_title"), offer->getFiveDaysReward());
    fillReward(*dayReward, $("daily_quests_title"), offer->getDayReward());
    picture = person->addChild(ClipLoader::of("img/offers/dm/char_1502.png", 2.5));
    sparks = sparksHolder->addChild(AnimHelper::waitingAnim("lvl_up", {"open", "idle"}, 2));

    // These parts are faded in later, by the animations that onShow starts. The list and the
    // finish container are hidden outright instead, and the steps that need them make them
    // visible.
    for (const Ref<DisplayObject>& later :
         Objects{title, weekReward, dayReward, days, topBack, person, closeButton})
        later->setAlpha(0);
    list->setVisible(false);
    finishContainer->setVisible(false);
    sparksHolder->setTouchable(false);
    putSideShadesBelow(*topBack);
    // Stays locked until onShow finds open tasks, or until the chain of steps ends without a day's
    // prize or with a refusal.
    lock();
    countdown = make<OfferCountdown>(*this, *offer);
}

void OfferDailyQuestWindow2::drawDays()
{
    // On day 3 of 5, days 1 and 2 show "done", day 3 "today", and 4 and 5 "not_today". A current
    // day is not marked done here even if its tasks are; showDayDone does that.
    const int today = offer->getCurDay();
    for (int number = 1; number <= UserOfferDailyQuest::DAYS; ++number) {
        Clip& day = days->need<Clip>("day_" + std::to_string(number));
        day.need("not_today").setVisible(number > today);
        day.need("done").setVisible(number < today);
        day.need("today").setVisible(number == today);
        day.need<ClipText>("not_today.txt").setShrinkingText($("day", number));
        day.need<ClipText>("today.txt").setShrinkingText($("today"));
    }
}

// Appends to `rows` without clearing it, so a second call would double the list. The hide callback
// goes to the quests controller together with the task, and is not called here.
void OfferDailyQuestWindow2::drawTasks()
{
    auto onPlay = [this](UserQuestTask& task) {
        Game::getQuestsController()->onPlayClick(task, Callback(this, [this] { hide(); }));
    };
    for (const UserOfferDailyQuest::DayTask& task : offer->getQuests())
        rows.push_back(list->addChild(
            make<DailyQuestTaskItemClip>(task, offer->getQuestPrize(task.number), Callback(this, onPlay))));
}

void OfferDailyQuestWindow2::onStageResize()
{
    ShadeWindow::onStageResize();
    const Point area = contentArea();
    topBack->setWidth(area.x);
    person->setY(area.y - PERSON_HEIGHT);
    // She looks at the tasks.
    picture->setScaleX(-picture->scaleY());
    // Mirrored, the picture reaches left from its origin, hence the shift by its own width. The
    // mirrored scale is derived from scaleY, not from scaleX, so that a second resize does not
    // turn her back.
    picture->moveTo({picture->width() - 50, -20});
    days->setX((area.x - days->width()) / 2);
    placeReward(*weekReward, true, 0);
    placeReward(*dayReward, false, besidePerson());
    const double below = isUpright() ? area.y - PERSON_HEIGHT : area.y;
    dayReward->setY((list->y() + ROWS_HEIGHT + below - dayReward->height()) / 2);
    placeTasks();
    sparksHolder->moveTo({area.x / 2, area.y / 2});
    // The larger ratio wins, so the sparks cover both directions: an area of 2700 by 1300 gives
    // 1.5, not 1.
    sparksHolder->setScale(std::max(area.x / 1800, area.y / 1300));
    finishContainer->moveTo({area.x / 2 + WEEK_PRIZE_X, (area.y + TOP_HEIGHT) / 2 - 20});
}

// Widths are in the list's own units, so the room is divided by its scale. With 2000 across and
// 600 for the character, (1400 - 40) / 0.8 = 1700 is capped at 1600, which takes 1280 on screen,
// and the list starts at 660. Called from onShow too, since rows made there have missed the
// earlier resize.
void OfferDailyQuestWindow2::placeTasks()
{
    const double left = besidePerson(), room = contentArea().x - left;
    const double width = std::min(MAX_ROW_WIDTH, (room - 40) / ROW_SCALE);
    list->setScale(ROW_SCALE);
    list->setX(left + (room - width * ROW_SCALE) / 2);
    double y = ABOVE_ROWS;
    for (const Ref<DailyQuestTaskItemClip>& row : rows) {
        row->stretch(width);
        row->setY(y);
        y += DailyQuestTaskItemClip::HEIGHT;
    }
}

// Lays the parts out from left to right, with `end` as the running width in the line's unscaled
// units. The order is text, name, icon for the week, and text, icon, name for the day.
void OfferDailyQuestWindow2::placeReward(Clip& line, bool isIconLast, double left)
{
    double end = 0;
    auto addText = [&](const char* name) {
        auto& text = line.need<ClipText>(name);
        // Must come before the width is read, since `end` has to grow by the width of the words,
        // not of the field.
        text.setAutoSize(AutoSize::Horizontal);
        text.setX(end);
        end += text.width();
    };
    auto addIcon = [&] {
        // The icon is placed by its middle, so it takes the same space on both sides, 192 in all.
        line.need("icon").setX(end + BESIDE_ICON);
        end += 2 * BESIDE_ICON;
    };
    addText("txt_complete");
    if (isIconLast)
        end += TEXT_GAP;
    else
        addIcon();
    addText("txt_reward_name");
    if (isIconLast)
        addIcon();
    const double room = contentArea().x;
    // Between the title and the days there is no room to grow.
    line.setScale(isIconLast ? 1 : std::clamp((room - left - 60) / end, 1.0, 1.2));
    // Centred on the whole width, but never left of `left`. With room 2000, left 600 and end 1200,
    // the scale is 1340 / 1200, about 1.12. The centred x would be 330, so the line starts at 600.
    line.setX(std::max((room - end * line.scale()) / 2, left));
}

// Covers the window and the back button together, so that neither can close it midway. Each lock
// is meant to be lifted through unlock, which restores both.
void OfferDailyQuestWindow2::lock()
{
    lockWindow();
    setBackBtnAvailable(false);
}

void OfferDailyQuestWindow2::unlock()
{
    unlockWindow();
    setBackBtnAvailable(true);
}

}
