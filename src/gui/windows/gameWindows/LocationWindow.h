#pragma once

#include "gui/components/ShadeWindow.h"
#include "gui/components/commonButton/ButtonClipOver.h"

namespace quenbrook {

class ClipAnim;
class ClipLoader;
class Map;

// What the window of a closed place and that of a new one have in common: a picture of the place below a bar,
// with a button.
class LocationWindow : public ShadeWindow {
protected:
    LocationWindow(const char* symbol, const char* sparksName);
    ~LocationWindow() override;

    void onMade() override;
    void onStageResize() override;
    void onShow() override;

    // Shows the window when the picture is there, or can't be had.
    void showWithPicture(const Map& map);
    Ref<ClipLoader> addPicture(const Map& map) const;
    // The bar has come to rest.
    virtual void onBarShown() = 0;

    Ref<Clip> center = part<Clip>("center");
    Ref<DisplayObject> topBack = part("top_back");
    Ref<ButtonClipOver> okButton = part<ButtonClipOver>("center.btn_ok");
    Ref<ClipAnim> sparks;

private:
    void popCenter();

    std::string sparksName;
};

}
