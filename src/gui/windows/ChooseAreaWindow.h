#pragma once

#include "gui/components/CommonWindow.h"

namespace quenbrook {

class Area;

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
    void drawLands();
    void drawLand(Clip& clip, const Area& area);
    void drawValley();
    void select(int bookmark);

    Ref<Clip> portals;
    Ref<Clip> valley = part<Clip>("vally");
    Ref<Clip> info = part<Clip>("open_info");
    bool hasQuests = false;
};

}
