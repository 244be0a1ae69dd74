#pragma once

#include "global/keyboard/KeyboardDragScheme.h"
#include "platform/base/Callback.h"

#include <map>
#include <vector>

namespace quenbrook {

class IInfoPrinter;
class KeyboardEvent;
class Stage;

// The back key, and callbacks by key.
class KeyboardController : public Disposable {
public:
    static constexpr int BACK = 16777238;
    static constexpr int ESCAPE = 27;

    using Action = Callback<int>;

    KeyboardController(IInfoPrinter& printer, Stage& stage) : printer(printer), stage(stage) {}

    // The same action is kept once a key.
    void addKeyListener(int key, const Action& action);
    void removeKeyListener(int key, const Action& action);

    // Only with the mobile parameter "testButtons".
    void addTestDraggable(IKeyboardDraggable& object, const KeyboardDragScheme& scheme = DEFAULT_SCHEME);
    void removeTestDraggable(IKeyboardDraggable& object);

    void free() { dispose(); }

protected:
    void onMade() override;

private:
    void onKeyUp(KeyboardEvent& event);
    void onKeyDown(KeyboardEvent& event);
    void callActions(int key);
    void printInfo();

    IInfoPrinter& printer;
    Stage& stage;
    std::map<int, std::vector<Action>> keyDict;
    std::map<IKeyboardDraggable*, std::map<int, Action>> testDraggable;
};

}
