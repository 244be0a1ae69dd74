/*
 * Declares the window that celebrates a completed collection, with its parts bound to the content
 * by name and its animations added later.
 */
#pragma once

#include "customDisplayObjects/ClipText.h"
#include "gui/components/ShadeWindow.h"
#include "staticData/collections/Collection.h"

namespace quenbrook {

class ClipAnim;

// A collection was baked: here is what came of it.
class ChargeCollectionWindow2 : public ShadeWindow {
public:
    // Waits in the queue of windows. The callback comes when it closes.
    static Ref<ChargeCollectionWindow2> of(const Collection& collection, Callback<> callback = {});

    explicit ChargeCollectionWindow2(const Collection& collection);
    // Defined in the source file, where ClipAnim is a complete type.
    ~ChargeCollectionWindow2() override;

    std::string getClassName() const override { return "ChargeCollectionWindow2"; }

protected:
    void onMade() override;
    void onStageResize() override;
    void onShow() override;
    // Closing may be put off until sharing has finished.
    void realHide(bool sound) override;

private:
    void drawRibbon();
    void drawShare();
    void showParts();

    Ref<const Collection> collection;
    // These initialisers run after the base constructor has received the content, which they
    // search by name.
    Ref<Clip> item = part<Clip>("item");
    Ref<Clip> ribbonHolder = part<Clip>("top_anim");
    Ref<ClipText> title = part<ClipText>("txt_title");
    Ref<ClipText> description = part<ClipText>("txt_desc");
    Ref<Clip> sparksHolder = part<Clip>("sparks_anim");
    Ref<Clip> circleHolder = part<Clip>("circle_anim");
    Ref<Clip> okButton = part<Clip>("btn_ok");
    Ref<Clip> share = part<Clip>("share_container");
    // Shown means that the player agrees to share.
    Ref<DisplayObject> shareMark = part("share_container.checker.check");
    // The animations are empty until onMade creates them, and onStageResize already uses the
    // sparks, so it must not run earlier.
    Ref<ClipAnim> ribbon;
    Ref<ClipAnim> sparks;
    Ref<ClipAnim> circle;
};

}
