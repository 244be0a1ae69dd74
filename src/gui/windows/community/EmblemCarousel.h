#pragma once

#include "customDisplayObjects/Clip.h"

#include <string>

namespace quenbrook {

class List;

// The backs or the icons of emblems, one in view, between two arrows.
class EmblemCarousel : public Disposable {
public:
    // Of pictures named "img/emblems/KIND_0.png" and so on. The callback gets what the player turns to.
    EmblemCarousel(Ref<Clip> content, std::string kind, int count, Callback<int> onChoose);
    ~EmblemCarousel() override;

    // Turns to a picture, past those in between.
    void show(int id, double seconds);

protected:
    void onMade() override;

private:
    void drawList();
    void turn(int by);
    void onScroll();
    void onRest();

    Ref<Clip> content;
    const std::string kind;
    const int count;
    Callback<int> onChoose;
    Ref<List> list;
    int chosen = 0;
    // Pictures that only pass by aren't chosen.
    bool isTurning = false;
};

}
