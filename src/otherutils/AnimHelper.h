#pragma once

#include "platform/base/Promise.h"
#include "platform/display/DisplayObject.h"

#include <string>
#include <vector>

namespace quenbrook {

class ClipAnim;
class ClipText;
class CommonWindow;
class ScrollContainer;

// Small show animations and waits that many windows share.
struct AnimHelper {
    using Objects = std::vector<Ref<DisplayObject>>;

    // Together out of nothing.
    static Promise<> showBlur(Objects toAnim);
    // From above, with a stretch and a bounce; they end where they were.
    static Promise<> showTop(Objects toAnim, double offsetY);
    // A picture of this size pops up about its middle.
    static void popUp(const Ref<DisplayObject>& picture, Point size);

    // Stands at the first of these labels and takes no touches. `play` goes through them.
    static Ref<ClipAnim> waitingAnim(const std::string& name, std::vector<std::string> labels,
                                     double scale = 1);
    // A ribbon that waits to unroll with this text, which leaves its place in the layout for the slot.
    static Ref<ClipAnim> waitingRibbon(const std::string& name, const std::string& slot, ClipText& text,
                                       double scale);

    // When the next window begins to show, whichever that is. Touches are locked until then.
    static void waitForStartShow(Callback<> callBack, CommonWindow* window = nullptr);
    // At once when none is open or waits.
    static void waitForAllWindowsClosed(Callback<> callBack);

    // The rows now in a list, to animate them one after another.
    static Objects getAllItemsFromList(const ScrollContainer* list);

    // Of the texts that tell a level's difficulty.
    static int getColorByDifficulty(int difficulty);
};

}
