/*
 * Lays the player's pets out as a carousel and turns requests about one pet into moves or changes
 * of its cards. The cards follow the order of getAll(), so a pet's index there is also its page
 * number. The end of a scroll goes to the page, which asks back for the centred pet. Locking is a
 * matter of touch and visibility alone: the list keeps its cards and its place.
 */
#include "gui/windows/tournament/TournamentPetsScroller.h"

#include "core/Game.h"
#include "gui/components/PageArrows.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "gui/windows/tournament/TournamentPetScrollItem.h"
#include "gui/windows/tournament/TournamentPetsView.h"
#include "userData/UserData.h"
#include "userData/UserSettings.h"
#include "userData/racing/RacingAnimals.h"

#include <algorithm>

namespace quenbrook {

namespace {

// Three cards in view.
constexpr Carousel::Shape SHAPE = {.cardWidth = TournamentPetScrollItem::WIDTH,
                                   .height = TournamentPetScrollItem::HEIGHT,
                                   .neighbours = 1,
                                   .paddingX = TournamentPetScrollItem::WIDTH / 2,
                                   .paddingTop = TournamentPetScrollItem::HEIGHT / 2,
                                   .shift = {0, 0}};

}

TournamentPetsScroller::TournamentPetsScroller(Ref<Clip> container, TournamentPetsView& page)
    : OrderWindowLayout(std::move(container)), page(&page)
{
}

TournamentPetsScroller::~TournamentPetsScroller() = default;

void TournamentPetsScroller::onMade()
{
    OrderWindowLayout::onMade();
    list = part<Clip>("list")->addChild(
        make<Carousel>(SHAPE, []() -> Ref<ItemRenderer> { return make<TournamentPetScrollItem>(); }));
    list->setCards(Game::getUser()->getAnimals()->getAll());
    list->addEventListener(List::SCROLL_COMPLETE, Callback(page, &TournamentPetsView::onScrollComplete));
    const int current = Game::getUser()->getSettings()->getCurrentAnimalId();
    // Zero seconds, so the list opens on the saved pet with no glide. An id that belongs to no pet
    // leaves the list where it starts.
    if (const RacingAnimal* animal = Game::getUser()->getAnimals()->getById(current))
        scrollToAnimal(*animal, 0);
    arrows = make<PageArrows>(*list, *left, *right, Locked::GREY);
}

RacingAnimal* TournamentPetsScroller::getCurrentSelectedPet() const
{
    return list->getCentred<RacingAnimal>();
}

void TournamentPetsScroller::scrollToAnimal(const RacingAnimal& animal, double seconds)
{
    const auto& all = Game::getUser()->getAnimals()->getAll();
    // The projection takes the raw pointer out of each Ref, so only the very same object matches.
    // For the third pet of the list found - begin is 2, and that is the page to scroll to.
    const auto found = std::ranges::find(all, &animal, &Ref<RacingAnimal>::get);
    if (found != all.end())
        list->scrollToPage(static_cast<int>(found - all.begin()), 0, seconds);
}

void TournamentPetsScroller::lock()
{
    setLocked(true);
}

void TournamentPetsScroller::unlock()
{
    setLocked(false);
}

void TournamentPetsScroller::setLocked(bool value)
{
    list->setTouchable(!value);
    left->setVisible(!value);
    right->setVisible(!value);
    const RacingAnimal* current = getCurrentSelectedPet();
    // When unlocking, !value is true and every card shows again. When locking, only the card whose
    // data is the centred pet passes.
    for (ItemRenderer* card : list->getRenderers())
        card->setVisible(!value || card->data<RacingAnimal>() == current);
}

void TournamentPetsScroller::unlockAnimal(const RacingAnimal& animal)
{
    // The cast keeps null as null, so a pet for which the list gives no card is passed over.
    if (auto* card = dynamic_cast<TournamentPetScrollItem*>(list->getCardOf(animal)))
        card->unlock();
}

}
