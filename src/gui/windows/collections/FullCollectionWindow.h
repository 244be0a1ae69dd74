#pragma once

#include "gui/components/CommonWindow.h"

namespace quenbrook {

class Collection;

// The player has all parts of a collection that he baked before.
class FullCollectionWindow : public CommonWindow {
public:
    // Waits in the queue of windows.
    static Ref<FullCollectionWindow> of(Collection& collection);

    explicit FullCollectionWindow(Collection& collection);
    ~FullCollectionWindow() override;

    std::string getClassName() const override { return "FullCollectionWindow"; }

protected:
    void onMade() override;

private:
    Ref<Collection> collection;
};

}
