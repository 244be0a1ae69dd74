#pragma once

#include "customDisplayObjects/Clip.h"

#include <vector>

namespace quenbrook {

class ClipAnim;

// A chest of an offer. What is inside looks out once it is open.
class OfferChest : public Clip {
public:
    using Icons = std::vector<Ref<Clip>>;

    // Its number is 1, 2 or 3, from the plainest one.
    OfferChest(int number, double scale, Icons inside);
    ~OfferChest() override;

    void open();
    // As if it had been opened long ago.
    void showOpened();
    bool isOpen() const;

protected:
    void onMade() override;

private:
    void fillRow();

    int number;
    double animScale;
    Icons inside;
    Ref<ClipAnim> anim;
    Ref<Clip> row;
};

}
