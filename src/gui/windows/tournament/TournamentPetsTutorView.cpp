/*
 * Plays a lesson of three pages inside one clip, with a single button to go on. onMade fills all
 * pages at once with example pets and progress, and from then on showPage only switches which of
 * them is visible. After the last page the button calls onTutorEnd of the page, which notes the
 * lesson as seen and calls free().
 */
#include "gui/windows/tournament/TournamentPetsTutorView.h"

#include "core/Game.h"
#include "customDisplayObjects/ClipAnim.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "gui/components/commonButton/CommonButtonType.h"
#include "gui/windows/tournament/PetProgressRow.h"
#include "gui/windows/tournament/TournamentPetScrollItem.h"
#include "gui/windows/tournament/TournamentPetsView.h"
#include "staticData/StaticData.h"

namespace quenbrook {

namespace {

constexpr int PAGES = 3;
// Of the example.
constexpr int PERCENT = 30;

std::string pageName(int number)
{
    return "page_" + std::to_string(number);
}

}

TournamentPetsTutorView::TournamentPetsTutorView(Ref<Clip> container, TournamentPetsView& page)
    : OrderWindowLayout(std::move(container)), page(&page)
{
}

TournamentPetsTutorView::~TournamentPetsTutorView() = default;

void TournamentPetsTutorView::onMade()
{
    OrderWindowLayout::onMade();
    content = getContainer().addChild($clip("pets_tutor_content"));
    // Page 2, for example, puts animal_tutor_text_2 into page_2.text.
    for (int number = 1; number <= PAGES; ++number)
        content->need<ClipText>(pageName(number) + ".text")
            .setShrinkingText($("animal_tutor_text_" + std::to_string(number)));
    drawPet("page_1.card", 1, true);
    drawPet("page_2.card", 1, true);
    drawProgress();
    drawPet("page_3.card_0", 1, true);
    drawPet("page_3.card_1", 2, false);
    drawPet("page_3.card_2", 3, false);
    // The arrows belong to the picture of a scroller and have nothing to turn here, so they take
    // no touches.
    for (const char* arrow : {"page_3.btn_left", "page_3.btn_right"})
        content->need(arrow).setTouchable(false);

    // From page 1 the button leads to 2, then to 3. There 3 < 3 fails and the lesson ends.
    auto next = [this] { curPage < PAGES ? showPage(curPage + 1) : page->onTutorEnd(); };
    CommonButton::text($("next"), CommonButtonType::GREEN, Callback(this, next))
        ->replaceClip(*content, "btn");
    showPage(1);
}

void TournamentPetsTutorView::drawProgress()
{
    progress = make<PetProgressRow>(content->part<Clip>("page_2.progress"), 1);
    progress->show(PERCENT, 0, false);
    progress->getPlus().setTouchable(false);
    // Pairs of a text field on the second page and the key of its text.
    const std::pair<const char*, const char*> labels[] = {{"txt_name", "animal_tutor_pname"},
                                                          {"txt_max", "animal_tutor_max"},
                                                          {"txt_extra", "animal_tutor_extra"},
                                                          {"txt_start", "animal_tutor_start"}};
    for (const auto& [name, key] : labels)
        content->need<ClipText>(std::string("page_2.") + name).setShrinkingText($(key));
}

void TournamentPetsTutorView::drawPet(const std::string& card, int petId, bool isBought)
{
    // The pets come from the static data, not from the player's own, so the lesson looks the same
    // whatever the player has. An id without data leaves its card as the clip has it.
    if (const AnimalData* pet = Game::getStaticData()->getAnimalData()->getById(petId))
        TournamentPetScrollItem::drawPet(content->need<Clip>(card), *pet, isBought);
}

void TournamentPetsTutorView::showPage(int number)
{
    curPage = number;
    for (int other = 1; other <= PAGES; ++other)
        content->need(pageName(other)).setVisible(other == number);
}

void TournamentPetsTutorView::free()
{
    // The content was added to the container in onMade, so it is taken out there before the view
    // itself is disposed of.
    content->removeFromParent(true);
    dispose();
}

}
