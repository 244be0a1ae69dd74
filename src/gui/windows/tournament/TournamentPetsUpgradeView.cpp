/*
 * Follows one training: the time left, the bar and the price of finishing at once. updateByAnimal
 * takes the pet and arms isRunning, then onTimer keeps the drawing current and reports the end to
 * the page. Both buttons only pass their click on to the page.
 */
#include "gui/windows/tournament/TournamentPetsUpgradeView.h"

#include "gui/components/commonButton/CommonButtonType.h"
#include "gui/windows/tournament/TournamentPetsView.h"
#include "otherutils/TextFormating.h"
#include "userData/racing/RacingAnimal.h"

namespace quenbrook {

TournamentPetsUpgradeView::TournamentPetsUpgradeView(Ref<Clip> container, TournamentPetsView& page)
    : OrderWindowLayout(std::move(container)), page(&page)
{
}

TournamentPetsUpgradeView::~TournamentPetsUpgradeView() = default;

void TournamentPetsUpgradeView::onMade()
{
    OrderWindowLayout::onMade();
    putButton("btn_cancel", "hint_btn_cancel", CommonButtonType::RED, [this] {
        // The button is there before any training has been shown, when there is no pet yet.
        if (animal)
            page->onAbortClick(*animal, animal->getUpgradingId());
    });
}

void TournamentPetsUpgradeView::updateByAnimal(RacingAnimal& training)
{
    animal = Ref(&training);
    // The pet must be in training, as the level of the discipline it trains is used at once.
    level = animal->getPropertyById(animal->getUpgradingId());
    isRunning = true;
    const std::string discipline = "race_type_" + std::to_string(animal->getUpgradingId());
    part<ClipText>("txt_type")->setShrinkingText($(discipline, level->getLevelId()));
    part<ClipText>("txt_desc")->setShrinkingText($("level_is_under_upgrade"));
    // Stored before onTimer runs below, which redraws the button only when the price has changed.
    price = level->getMoney2ForSpeedUp(animal->getTimeLeft());
    drawForceButton();
    onTimer();
}

void TournamentPetsUpgradeView::drawForceButton()
{
    auto force = [this] { page->onForceClick(*animal, animal->getUpgradingId()); };
    CommonButton::money2(Callback(this, force), $("speed_up", price), CommonButtonType::GREEN)
        ->replaceClip(getContainer(), "btn_force");
}

void TournamentPetsUpgradeView::onTimer()
{
    if (!animal)
        return;
    const int left = animal->getTimeLeft();
    time->setShrinkingText(TextFormating::getNumericTime(left));
    // With 60 left of 240 the bar is at 1 - 60 / 240 = 0.75. The cast avoids integer division, and
    // a level that takes no time counts as full.
    bar.fill(level->getTime() > 0 ? 1 - double(left) / level->getTime() : 1);
    const int priceNow = level->getMoney2ForSpeedUp(left);
    if (std::exchange(price, priceNow) != priceNow)
        drawForceButton();
    // The flag is touched only once the time is out, and it is cleared before the page is called,
    // so a further tick at zero reports nothing.
    if (left == 0 && std::exchange(isRunning, false))
        page->onUpgradeComplete(*animal);
}

}
