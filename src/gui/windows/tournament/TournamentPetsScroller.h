#pragma once

#include "gui/windows/community/OrderWindowLayout.h"

namespace quenbrook {

class ButtonClipOver;
class Carousel;
class PageArrows;
class RacingAnimal;
class TournamentPetsView;

// The player's pets side by side. The one in the middle is the one that the page tells of.
class TournamentPetsScroller : public OrderWindowLayout {
public:
    TournamentPetsScroller(Ref<Clip> container, TournamentPetsView& page);
    ~TournamentPetsScroller() override;

    // None only where there are no pets at all.
    RacingAnimal* getCurrentSelectedPet() const;
    void scrollToAnimal(const RacingAnimal& animal, double seconds = 0.3);

    // Only the current pet shows, and stays.
    void lock();
    void unlock();
    // It was bought.
    void unlockAnimal(const RacingAnimal& animal);

protected:
    void onMade() override;

private:
    void setLocked(bool value);

    TournamentPetsView* page;
    Ref<Carousel> list;
    Ref<ButtonClipOver> left = part<ButtonClipOver>("btn_left");
    Ref<ButtonClipOver> right = part<ButtonClipOver>("btn_right");
    Ref<PageArrows> arrows;
};

}
