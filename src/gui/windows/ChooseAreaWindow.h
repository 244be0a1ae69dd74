#pragma once

#include "gui/components/CommonWindow.h"

namespace quenbrook {

class Area;
class CommonButton;

// The way to the other lands, and a look at a valley that isn't open yet.
class ChooseAreaWindow : public CommonWindow {
public:
    static constexpr int BOOKMARK_COMMON = 0;
    static constexpr int BOOKMARK_MAGIC_VALLY = 1;

    static void of();

    ChooseAreaWindow();

protected:
    ~ChooseAreaWindow() override;

    void onMade() override;

private:
    void drawQuests();
    // What has to be done first, with a button that leads there.
    CommonButton& drawWayTo(const char* blockName, const std::string& goal);
    void drawLands();
    void drawLand(Clip& clip, const Area& area);
    void drawValley();
    static void drawValleyPlace(Clip& place);
    void select(int bookmark);

    Ref<Clip> portals;
    Ref<Clip> valley = part<Clip>("vally");
    Ref<DisplayObject> valleyFrame = part("vally_frame");
    Ref<Clip> info = part<Clip>("open_info");
    bool hasQuests = false;
};

}
