/*
 * Declares the lesson that the pets page holds until the player has passed its last page.
 */
#pragma once

#include "gui/windows/community/OrderWindowLayout.h"

namespace quenbrook {

class PetProgressRow;
class TournamentPetsView;

// What pets are for, in three pages.
class TournamentPetsTutorView : public OrderWindowLayout {
public:
    TournamentPetsTutorView(Ref<Clip> container, TournamentPetsView& page);
    ~TournamentPetsTutorView() override;

    // Ends the view for good: its content is gone afterwards.
    void free();

protected:
    void onMade() override;

private:
    void drawProgress();
    void drawPet(const std::string& card, int petId, bool isBought);
    void showPage(int number);

    TournamentPetsView* page;
    Ref<Clip> content;
    Ref<PetProgressRow> progress;
    // Counts from 1, like the clips page_1 to page_3.
    int curPage = 1;
};

}
