/*
 * Runs the pets page: it decides which view shows below the scroller and sends the queries for
 * buying and training. onScrollComplete is the centre of it. It looks at the pet in the middle and
 * shows upgradeView for one in training, selectView for others; query replies, the back click and
 * the end of the lesson all return to it. Two states bend this: while choice is set, a pet in
 * training gets selectView too, and while tutorView exists, none of the views is shown.
 */
#include "gui/windows/tournament/TournamentPetsView.h"

#include "core/Game.h"
#include "global/GameChecks.h"
#include "global/GameTimer.h"
#include "global/controllers/NotifyController.h"
#include "global/gameEvents/UserDataEvent.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "gui/containers/DropContainer.h"
#include "gui/containers/MainContainer.h"
#include "gui/windows/InfoWindow.h"
#include "gui/windows/tournament/AnimalBankWindow.h"
#include "gui/windows/tournament/TournamentPetsPreUpgradeView.h"
#include "gui/windows/tournament/TournamentPetsScroller.h"
#include "gui/windows/tournament/TournamentPetsSelectView.h"
#include "gui/windows/tournament/TournamentPetsTutorView.h"
#include "gui/windows/tournament/TournamentPetsUpgradeView.h"
#include "otherutils/EventController.h"
#include "platform/runtime/Timer.h"
#include "social/Queries.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"
#include "userData/UserData.h"
#include "userData/UserSettings.h"
#include "userData/racing/RacingAnimals.h"

namespace quenbrook {

TournamentPetsView::TournamentPetsView(Ref<Clip> container) : OrderWindowLayout(std::move(container)) {}

TournamentPetsView::~TournamentPetsView() = default;

void TournamentPetsView::onMade()
{
    OrderWindowLayout::onMade();
    part<ClipText>("txt_desc")->setShrinkingText($("animal_view_desc"));
    // The views and the scroller have to exist before onScrollComplete below, which asks the
    // scroller for its pet and hides all three views. The lesson is made before it as well, so the
    // first drawing already knows that the page is covered.
    selectView = make<TournamentPetsSelectView>(part<Clip>("select"), *this);
    preUpgradeView = make<TournamentPetsPreUpgradeView>(part<Clip>("pre_upgrade"), *this);
    upgradeView = make<TournamentPetsUpgradeView>(part<Clip>("upgrade"), *this);
    scroller = make<TournamentPetsScroller>(part<Clip>("scroller"), *this);
    if (!Game::getUser()->getSettings()->wasTutor(UserSettings::Tutor::ANIMAL_UPGRADER))
        tutorView = make<TournamentPetsTutorView>(part<Clip>("tutors"), *this);
    onScrollComplete();

    if (const Item* money = Game::getStaticData()->getItems()->getAnimalMoneyItem())
        getCrystalClip()->addChild(money->getIcon());
    onUserUpdate();
    part<ButtonClipOver>("btn_plus")->setOnClickCallback(Callback(this, [] { AnimalBankWindow::of(); }));
    // Added after the views are made, as each tick goes straight to upgradeView.
    EventController::addEventListener(GameTimer::getTimer(), Timer::TIMER,
                                      Callback(this, &TournamentPetsView::onTimer));
    EventController::addEventListener(Game::getInstance(), UserDataEvent::UPDATED,
                                      Callback(this, &TournamentPetsView::onUserUpdate));
}

Clip* TournamentPetsView::getCrystalClip() const
{
    return part<Clip>("crystall_icon").get();
}

void TournamentPetsView::onUserUpdate()
{
    part<ClipText>("txt_crystall_count")->setShrinkingText(std::to_string(Game::getUser()->getAnimalMoney()));
}

void TournamentPetsView::onTimer()
{
    // Runs whichever view is shown, so a training can end while the player looks at another pet.
    // onUpgradeComplete then turns the page to the trained one.
    upgradeView->onTimer();
}

// Which pet, and what is told of it

void TournamentPetsView::onSelect()
{
    // Without a notice the saved id stays for a later visit.
    if (!NotifyController::needPetNotify())
        return;
    UserSettings& settings = *Game::getUser()->getSettings();
    if (const RacingAnimal* trained = Game::getUser()->getAnimals()->getById(settings.getUpgradingAnimalId()))
        scroller->scrollToAnimal(*trained);
    // Clears the id that onUpgradeClick saved, so the next visit does not turn to the same pet
    // again.
    settings.saveUpgradingAnimalId(0);
}

void TournamentPetsView::onScrollComplete()
{
    RacingAnimal* animal = scroller->getCurrentSelectedPet();
    if (!animal)
        return;
    // A pet may run while it trains.
    if (!animal->underUpgrade() || choice)
        return showSelected(*animal);
    // Both ways through this method unlock the scroller. That is how the lock from onPlusBtnClick
    // ends, be it by going back or by a query's reply.
    scroller->unlock();
    upgradeView->updateByAnimal(*animal);
    showOnly(*upgradeView);
}

void TournamentPetsView::showSelected(const RacingAnimal& animal)
{
    scroller->unlock();
    selectView->updateByAnimal(animal);
    showOnly(*selectView);
}

void TournamentPetsView::showOnly(OrderWindowLayout& view)
{
    // All are hidden first, so the caller need not know which one was open.
    selectView->hide();
    preUpgradeView->hide();
    upgradeView->hide();
    // The lesson covers the page.
    for (const char* covered : {"txt_desc", "scroller", "btn_plus"})
        part(covered)->setVisible(!tutorView);
    if (!tutorView)
        view.show();
}

void TournamentPetsView::onTutorEnd()
{
    if (tutorView) {
        Game::getUser()->getSettings()->setTutor(UserSettings::Tutor::ANIMAL_UPGRADER);
        tutorView->free();
        // Must be empty before the call below, or showOnly would keep the page covered.
        tutorView = nullptr;
    }
    onScrollComplete();
}

void TournamentPetsView::onBuyNewAnimal()
{
    // The Ref is copied into the reply, so the pet bought stays the right one even if the player
    // scrolls on in the meantime.
    const Ref<RacingAnimal> animal(scroller->getCurrentSelectedPet());
    if (!animal || animal->isBought())
        return;
    ItemCount* price = animal->getData().getPrice();
    // A pet without a price is free and needs no check.
    if (price && !Game::getChecks()->price(*price))
        return;
    auto onReply = [this, animal] {
        // Only a pet that is bought by now gets its card unlocked. The page is drawn again in
        // either case, for the pet that is centred at that moment.
        if (animal->isBought())
            scroller->unlockAnimal(*animal);
        onScrollComplete();
    };
    Queries::animalInit(animal->getId(), Callback(this, onReply));
}

// The pet for a race

Promise<int> TournamentPetsView::showChooseView()
{
    part<ClipText>("txt_desc")->setShrinkingText($("animal_view_select_desc"));
    // Set before the scroll below, so that its end keeps selectView even for a pet in training.
    // The flag of selectView has to come before showSelected too, as it counts only from the next
    // drawing on.
    choice.emplace();
    selectView->setAnimalChoose(true);
    const int current = Game::getUser()->getSettings()->getCurrentAnimalId();
    if (const RacingAnimal* animal = Game::getUser()->getAnimals()->getById(current)) {
        showSelected(*animal);
        scroller->scrollToAnimal(*animal);
    }
    return choice->promise();
}

void TournamentPetsView::onChooseAnimal(int id)
{
    Game::getUser()->getSettings()->saveCurrentAnimalId(id);
    selectView->setAnimalChoose(false);
    part<ClipText>("txt_desc")->setShrinkingText($("animal_view_desc"));
    // The choice is emptied before it is resolved, so whoever gets the id finds the choosing over.
    // onScrollComplete can then show a running training again.
    if (const auto chosen = std::exchange(choice, std::nullopt))
        chosen->resolve(id);
    onScrollComplete();
}

// Training

void TournamentPetsView::onPlusBtnClick(int propertyId)
{
    RacingAnimal* animal = scroller->getCurrentSelectedPet();
    if (!animal)
        return;
    preUpgradeView->updateByAnimal(*animal, propertyId);
    showOnly(*preUpgradeView);
    // Keeps the other pets out of reach while the view tells of this one. onScrollComplete lifts
    // it.
    scroller->lock();
}

void TournamentPetsView::onBackClick()
{
    onScrollComplete();
}

// Sends the query only if the pet is not in use, no training is running, a next level exists and
// its price can be paid. Where one of these fails, it returns with nothing sent.
void TournamentPetsView::onUpgradeClick(RacingAnimal& animal, int propertyId)
{
    if (RacingAnimals::isUsing(animal))
        return Game::getMainContainer()->getDropContainer()->dropText(
            nullptr, $("animal_upgrade_using_upgrade"),
            {.isDown = false, .fontSize = 22, .withAutoScale = false});
    if (Game::getUser()->getAnimals()->getCurrentUpgradingAnimal()) {
        InfoWindow::ofOk($("attention"), $("animal_upgrade_double_upgrade"));
        return;
    }
    const AnimalLevel& level = *animal.getPropertyById(propertyId);
    // From level id 3 it looks for 4. At the top there is none, and the click does nothing.
    const AnimalLevel* next = level.getData().getLevelById(level.getLevelId() + 1);
    if (!next)
        return;
    // The check's own window is switched off, since the bank for the pets' money opens in its
    // place. A level without a price passes.
    if (next->getPrice() && !Game::getChecks()->price(*next->getPrice(), {.showInfoWindow = false})) {
        AnimalBankWindow::of();
        return;
    }
    auto onReply = [this, pet = Ref(&animal)] {
        onScrollComplete();
        // Saved only if the training has really begun. onSelect uses it to turn to this pet on a
        // later visit.
        if (pet->underUpgrade())
            Game::getUser()->getSettings()->saveUpgradingAnimalId(pet->getId());
    };
    Queries::animalUpgrade(animal.getId(), propertyId, Callback(this, onReply));
}

void TournamentPetsView::onForceClick(const RacingAnimal& animal, int propertyId)
{
    // The price is worked out anew from the time left at the click, and the same sum is checked
    // and sent. With no time left there is nothing to pay for.
    const int left = animal.getTimeLeft();
    const int price = animal.getPropertyById(propertyId)->getMoney2ForSpeedUp(left);
    if (left > 0 && Game::getChecks()->money2(price))
        Queries::animalForce(animal.getId(), propertyId, price,
                             Callback(this, &TournamentPetsView::onTrainingStopped));
}

void TournamentPetsView::onAbortClick(const RacingAnimal& animal, int propertyId)
{
    // The ids are copied, because the player answers the question later, when the reference to the
    // pet may no longer hold.
    auto abort = [this, id = animal.getId(), propertyId] {
        Queries::animalAbort(id, propertyId, Callback(this, &TournamentPetsView::onTrainingStopped));
    };
    InfoWindow::ask($("attention"), $("animal_upgrade_abort_attention"), Callback(this, abort));
}

void TournamentPetsView::onTrainingStopped()
{
    // It knows by itself, a second later, and would turn back to this pet.
    upgradeView->onTimer();
    // Comes second and so has the last word on the view, even if onTimer has just shown the
    // trained pet.
    onScrollComplete();
}

void TournamentPetsView::onUpgradeComplete(const RacingAnimal& animal)
{
    // Draws the pet at once, while the scroller may still be on its way to it.
    showSelected(animal);
    scroller->scrollToAnimal(animal);
}

}
