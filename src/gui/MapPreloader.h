#pragma once

#include "core/TouchLock.h"
#include "customDisplayObjects/Clip.h"
#include "gui/components/preloader/IInternetConnectorView.h"

namespace quenbrook {

class ClipAnim;
class CommonButton;

// The curtain that hides a change of screens. It locks touches, closes over the screen, calls back when that
// is covered, and opens again when it is told to.
class MapPreloader : public Clip, public IInternetConnectorView {
public:
    // Each with a tip and its picture, drawn by chance.
    static Ref<MapPreloader> ofCommon(Callback<> onCovered);
    static Ref<MapPreloader> ofLevel(Callback<> onCovered);
    static Ref<MapPreloader> ofPVP(Callback<> onCovered);
    // Shown while the server can't be reached.
    static Ref<MapPreloader> onNoInternet(Callback<> onCovered);

    // On top of the stage, but not of a curtain that asks to try again: all may hang on the answer.
    static void addBelowQuestion(DisplayObject& object);

    // The uppermost one, or none.
    static MapPreloader* getInstance();

    MapPreloader(std::string image, std::string text, Callback<> onCovered);

    // Gives the screen free for a question, and takes it back.
    void setCovering(bool value);
    // Opens. Calls back when the curtain is gone and touches are free.
    void out(Callback<> onComplete = {}) override;

    void showReloadBtn(const std::string& reason, Callback<> onConnect) override;
    void showLoader() override;
    void hideLoader() override;

    void dispose() override;

protected:
    void onMade() override;

private:
    void onResize();
    void onOut(const Callback<>& onComplete);

    std::string image;
    std::string text;
    Callback<> onCompleteAnimation;
    double speed = 1;

    Ref<ClipAnim> content;
    Ref<Clip> shadow;
    Ref<Clip> loaderText;
    Ref<CommonButton> loadBtn;
    Ref<ClipAnim> loader;
    TouchLock lock;
};

}
