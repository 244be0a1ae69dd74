#pragma once

#include "gui/components/CommonWindow.h"
#include "platform/base/Promise.h"

namespace quenbrook {

class ButtonClipOver;

struct ShadeWindowOptions {
    CommonWindowParameters params = {.contentScale = 0.5};
    // Only for the close button, before the window goes.
    Callback<> onCloseBtn = {};
    // Arrows for windows that page through something.
    bool needButtons = false;
    // The content zooms in. Else only what lies behind it fades in, and the content comes part by part.
    bool needShowAnim = false;
};

// Base of the windows that fill the screen, with shades along its edges. A typical one hides its parts when
// it is made and locks itself; `onShow` fades the shades in, unlocks, and lets the parts come one after
// another.
class ShadeWindow : public CommonWindow {
protected:
    using Objects = std::vector<Ref<DisplayObject>>;

    explicit ShadeWindow(Ref<Clip> content, ShadeWindowOptions options = {});
    ~ShadeWindow() override;

    virtual void onNaviLeft() {}
    virtual void onNaviRight() {}

    // Entrances, each resolved at its end
    Promise<> showShades();
    // The character, `pers_icon` unless told otherwise, from so far beside its place.
    Promise<> showPers(DisplayObject* clip = nullptr, Point from = {-37, 190});
    // The text, `txt_desc` unless told otherwise.
    Promise<> showAlpha(DisplayObject* clip = nullptr, double time = 0.7, double alpha = 1);
    Promise<> showAlphaArray(Objects clips, double time = 0.5);
    Promise<> hideAlpha(DisplayObject& clip, double time = 0.5) { return hideAlphaArray({Ref(&clip)}, time); }
    Promise<> hideAlphaArray(Objects clips, double time = 0.5);
    // Pops up, and settles at the scale that it had when it did so first.
    Promise<> showClip(DisplayObject& clip);
    // One after another. Resolved when the last one has begun.
    Promise<> bumpItems(Objects clips);

    // The shades at the left and the right lie behind all of the content unless told otherwise.
    void putSideShadesBelow(const DisplayObject& part);

    // The stage in the content's units.
    Point contentArea() const;
    // How far the shades at the left and the right reach in, until the next layout.
    void setSideShades(double width);
    // Into the lower right corner, or the left one. Phones leave more room unless it is to be normal.
    void arrangeOkBtn(DisplayObject& button, bool isMirror = false, bool forceNormal = false) const;

    void onMade() override;
    void onStageResize() override;
    Placement showContentParams() const override;
    Placement hideContentParams() const override;

    // None unless they were asked for. The window places them.
    Ref<ButtonClipOver> buttonLeft;
    Ref<ButtonClipOver> buttonRight;

private:
    void addButtons();

    Ref<Clip> shadeLeft;
    Ref<Clip> shadeRight;
    Ref<Clip> shadeTop;
    Ref<Clip> shadeBottom;
    double contentScale;
    bool needButtons;
    bool needShowAnim;
};

}
