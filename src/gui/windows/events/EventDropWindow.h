#pragma once

#include "gui/components/CommonWindow.h"
#include "staticData/items/ItemCount.h"

namespace quenbrook {

// A dragon tells about something extra of one level, and shows it in a row.
class EventDropWindow : public CommonWindow {
protected:
    struct Notice {
        std::string className = "event_drop_for_level";
        std::string title;
        std::string description;
        std::string button;
    };
    explicit EventDropWindow(const Notice& notice);

    // In the middle, but for a shift.
    void showRow(const std::vector<Ref<Clip>>& cells, double shift, double top);
    static std::vector<Ref<Clip>> cellsOf(const ItemCounts& items);

    void onMade() override;

private:
    Notice notice;
};

}
