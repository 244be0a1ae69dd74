#pragma once

#include "customDisplayObjects/Clip.h"
#include "platform/base/Promise.h"

#include <vector>

namespace quenbrook {

class ButtonClipOver;
class CardClip;
class MapMode;
class UserMap;

// The rules of a place as cards: those of this level and the next ones, with the way to change them. Where a
// quest wants others, sparks lead there.
class EnterModes : public Disposable {
public:
    // Without a place, and for beginners, it shows nothing. A forced mode can't be changed.
    EnterModes(Clip& center, UserMap* userMap, MapMode* needMode, MapMode* forced, Callback<> hideWindow);

    // The text above the picture tells of the wanted mode.
    bool isHelpNeeded() const { return needHelp; }

    void showChangeButton();
    // The present one comes last.
    void showCards();

protected:
    ~EnterModes() override;

    void onMade() override;

private:
    void drawCards();
    void drawHelp();
    void onChange();
    bool checkTutor();
    void onCardsShown();
    void showWay();

    Ref<Clip> center;
    Ref<UserMap> userMap;
    Ref<MapMode> needMode;
    Ref<MapMode> forced;
    Callback<> hideWindow;
    bool needCards;
    bool needHelp;
    Ref<ButtonClipOver> changeButton;
    std::vector<Ref<CardClip>> cards;
};

}
