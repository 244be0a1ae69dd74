#include "global/keyboard/KeyboardController.h"

#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "core/buildSettings/BuildSettings.h"
#include "global/keyboard/IInfoPrinter.h"
#include "global/mobile/Mobile.h"
#include "otherutils/EventController.h"
#include "otherutils/Utils.h"
#include "platform/display/Stage.h"

#include <algorithm>

namespace quenbrook {

namespace {

bool isBackKey(int key)
{
    return key == KeyboardController::BACK || key == KeyboardController::ESCAPE;
}

}

void KeyboardController::onMade()
{
    EventController::addEventListener(&stage, KeyboardEvent::KEY_UP,
                                      Callback(this, &KeyboardController::onKeyUp));
    EventController::addEventListener(&stage, KeyboardEvent::KEY_DOWN,
                                      Callback(this, &KeyboardController::onKeyDown));
}

void KeyboardController::onKeyUp(KeyboardEvent& event)
{
    if (isBackKey(event.keyCode) || keyDict.contains(event.keyCode))
        event.preventDefault();
}

void KeyboardController::onKeyDown(KeyboardEvent& event)
{
    if (isBackKey(event.keyCode)) {
        event.preventDefault();
        // Who is asked to try again doesn't see what it would close.
        if (BUILD_MOBILE && !Game::isTouchLocked())
            Mobile::getUtils()->clickBackButton();
    }
    if (keyDict.contains(event.keyCode)) {
        callActions(event.keyCode);
        printInfo();
        event.preventDefault();
    }
}

// Actions may remove themselves and add others, which are still reached.
void KeyboardController::callActions(int key)
{
    for (size_t next = 0; keyDict.contains(key) && next < keyDict[key].size();) {
        Action action = keyDict[key][next];
        action(key);
        auto left = keyDict.find(key);
        if (left != keyDict.end() && next < left->second.size() && left->second[next] == action)
            ++next;
    }
}

void KeyboardController::addKeyListener(int key, const Action& action)
{
    if (!action)
        return;
    std::vector<Action>& actions = keyDict[key];
    if (!Utils::contains(actions, action))
        actions.push_back(action);
}

void KeyboardController::removeKeyListener(int key, const Action& action)
{
    auto found = keyDict.find(key);
    if (found == keyDict.end())
        return;
    std::erase(found->second, action);
    if (found->second.empty())
        keyDict.erase(found);
}

void KeyboardController::addTestDraggable(IKeyboardDraggable& object, const KeyboardDragScheme& scheme)
{
    const Ref<MobileParams>& params = BuildSettings::current()->getExtensions().mobileParams;
    const bool isOn = params && params->check({MobileParamsType::TEST_BUTTONS});
    if (!isOn || testDraggable.contains(&object))
        return;
    auto action = [this](auto function) { return Action(Callback(this, std::move(function))); };
    std::map<int, Action> actions = {
        {scheme.UpKey, action([&object](int key) { object.onUpClick(key); })},
        {scheme.DownKey, action([&object](int key) { object.onDownClick(key); })},
        {scheme.LeftKey, action([&object](int key) { object.onLeftClick(key); })},
        {scheme.RightKey, action([&object](int key) { object.onRightClick(key); })},
        {scheme.EnterKey, action([&object](int key) { object.onEnterClick(key); })},
    };
    for (const auto& [key, called] : actions)
        addKeyListener(key, called);
    testDraggable[&object] = std::move(actions);
    printInfo();
}

void KeyboardController::removeTestDraggable(IKeyboardDraggable& object)
{
    auto found = testDraggable.find(&object);
    if (found == testDraggable.end())
        return;
    for (const auto& [key, action] : found->second)
        removeKeyListener(key, action);
    testDraggable.erase(found);
}

void KeyboardController::printInfo()
{
    if (testDraggable.empty())
        return;
    std::vector<std::string> lines;
    for (const auto& [object, actions] : testDraggable)
        lines.push_back(object->getInfoString());
    printer.printInfo(lines);
}

}
