#pragma once

#include "customDisplayObjects/ClipText.h"
#include "gui/components/Carousel.h"
#include "gui/components/SymbolRow.h"
#include "staticData/maps/Map.h"

namespace quenbrook {

// A place with what it can leave in the player's album.
class TrophyItemClip2 : public SymbolRow<Map>, public CarouselCard {
public:
    static constexpr double WIDTH = 600;
    static constexpr double HEIGHT = 600;

    TrophyItemClip2();
    ~TrophyItemClip2() override;

    Clip& getContent() const override { return SymbolRow::getContent(); }
    void setDistance(double value) override;

protected:
    void onMade() override;

private:
    void fill(Map& map) override;
    void showName();

    bool isFound = false;
    double distance = 0;
    Ref<Clip> icon = part<Clip>("icon");
    Ref<ClipText> text = part<ClipText>("text");
};

}
