#pragma once

#include "customDisplayObjects/Clip.h"

#include <vector>

namespace quenbrook {

class CommonButton;
class Item;

// One way to go on with a level: what it gives, and its price.
class RescuePanel : public Clip {
public:
    enum class Kind { PLAIN, WITH_BOOST, PACK };

    RescuePanel(Kind kind, Item& item, Ref<CommonButton> button, Callback<> onTap);

    // Once it has unfolded.
    double getFullWidth() const { return fullWidth; }
    // Unfolds, and takes touches from then on.
    void appear(double delay);

protected:
    ~RescuePanel() override;

    void onMade() override;

private:
    void drawContents();
    void centreRow();
    void drawButton();
    void popDetails();

    Kind kind;
    Ref<Item> item;
    Ref<CommonButton> button;
    Callback<> onTap;
    Ref<Clip> content;
    double fullWidth = 0;
    std::vector<Ref<Clip>> slots;
};

}
