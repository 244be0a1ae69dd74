/*
 * Drives the presses that bring help into a level, for an advert or for money, and checks on the
 * running level that the help arrived. An entry opens a window, presses and returns a Deal of
 * goods and price. Moves and special pieces don't fit in a Deal, so they are compared here, and a
 * difference is thrown as a runtime_error. A start boost is read off the window, then looked for
 * once the level runs. Extra moves are sought after a forced loss: a panel of the fail window is
 * chosen, its moves are added to the counter, and the sum is awaited after the press.
 */
#include "customDisplayObjects/ClipText.h"
#include "game/GameStats.h"
#include "game/canvas/GameFieldCanvas.h"
#include "game/cells/GameFieldMatrix.h"
#include "game/gameObjects/GameObject.h"
#include "game/gameObjects/GameObjectType.h"
#include "game/pvp/PVPFightController.h"
#include "game/pvp/PVPGameFieldController.h"
#include "global/controllers/MainController.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/windows/BoostAddWindowOffer2.h"
#include "gui/windows/gameWindows/GameTargetsFailWindow2.h"
#include "gui/windows/gameWindows/rescue/RescuePanel.h"
#include "localization/Localization.h"
#include "staticData/drops/Drops.h"
#include "staticData/items/Item.h"
#include "staticData/items/Items.h"
#include "staticData/levels/Levels.h"
#include "tests/buttons/Parts.h"
#include "tests/buttons/Tables.h"

// What an advert or real money brings into a level. The server doesn't count moves and pieces: these are
// compared with the board.

namespace quenbrook {

namespace {

// The one boost that expectBoost measures in moves; other start boosts are looked for as pieces on
// the board.
constexpr int FIRST_BOOST = 111;

// Asks for the instance at each call, because a new level may have replaced the former one. A
// level must be running, as the pointer is dereferenced unchecked.
GameFieldController& level()
{
    return *GameFieldController::getInstance();
}

// Polls the counter, since the moves may arrive some time after the press. When the wait runs out,
// the message reads the counter afresh, so it names the value at the time of failure.
void expectMoves(Customer& at, int expected)
{
    const auto hasThem = [expected] { return level().getStats()->getMovesLeft() == expected; };
    if (!at.waitUntil(hasThem, 20))
        throw std::runtime_error("there are " + std::to_string(level().getStats()->getMovesLeft()) +
                                 " moves, not " + std::to_string(expected));
}

int movesAtStart()
{
    // A duel takes its count from its fight controller, other levels from their level data. The
    // cast gives null for a field that is no duel, and that picks the second source.
    const auto* duel = dynamic_cast<const PVPGameFieldController*>(&level());
    return duel ? duel->getFightController()->getMovesLeft() : level().getStats()->getLevel().getMoves();
}

// Counts the pieces that the boost should have put on the board: rainbows for the colour remover,
// bombs of the 9 kind for other boosts. Empty cells give null and are skipped.
int specialsOf(const Item& boost)
{
    const bool isRainbow = &boost == Game::getStaticData()->getItems()->getBoostStartColorRemove();
    const GameFieldMatrix& board = *level().getCanvas()->getMatrix();
    int count = 0;
    for (int x = 0; x < board.getWidth(); ++x)
        for (int y = 0; y < board.getHeight(); ++y)
            if (const GameObject* piece = board.getObject(x, y))
                count += isRainbow ? GameObjectType::isRainbow(piece->getType())
                                   : GameObjectType::isBomb9(piece->getType());
    return count;
}

Deal watchForBoost(Customer& at, Clip& window)
{
    const auto& slot = window.need<Clip>("boosts_container.item_3");
    at.watchAdvert(slot);
    at.wait(3);
    // The boost must be identified before play, because the slot belongs to the window that play
    // leaves.
    const Item& boost = boostOn(slot);
    const Bag price = play(at);
    expectBoost(at, boost);
    return {.price = price};
}

// The moves that a panel pictures
int movesOn(const DisplayObjectContainer& panel)
{
    const Items& items = *Game::getStaticData()->getItems();
    return Customer::pictured(panel, {items.getByModelId("AddMoves3"), items.getByModelId("AddMoves2"),
                                      items.getByModelId("AddMoves")})
        .getValue();
}

// Throws when no panel satisfies the condition, so callers can use the reference without a check.
// It stays valid as long as the window keeps the panel.
const RescuePanel& panelOf(Customer& at, const std::function<bool(const RescuePanel&)>& isWanted)
{
    Clip& window = at.window<GameTargetsFailWindow2>();
    at.wait(4);
    if (const auto* panel = findPart<RescuePanel>(window, isWanted))
        return *panel;
    throw std::runtime_error("no such help is offered");
}

// Loses the level on purpose to be offered the pack, then checks its two halves in two ways: the
// moves on the counter, the boost as goods in the Deal.
Deal buyPackOnBoard(Customer& at)
{
    const Bag price = play(at);
    Game::getMainController()->testLose();
    const RescuePanel& panel =
        panelOf(at, [](const RescuePanel& one) { return Customer::shownText(one, "count") != nullptr; });
    // Taken before the tap, as the tap changes the counter. With 0 moves left and 5 pictured, 5
    // are awaited afterwards.
    const int moves = level().getStats()->getMovesLeft() + movesOn(panel);
    const Drop& boost = *Customer::item(124).getDropWhenUse();
    const Bag goods = Customer::promised(panel, boost.getItems(true, true));
    at.tap(Customer::buttonIn(panel));
    expectMoves(at, moves);
    return {.goods = goods, .price = price};
}

}

// Narrows the search to the start boosts, so the picture in the slot is matched against these
// alone.
Item& boostOn(const DisplayObjectContainer& part)
{
    std::vector<Item*> boosts;
    for (const Ref<Item>& boost : Levels::getStartBoosts())
        boosts.push_back(boost.get());
    return Customer::pictured(part, boosts);
}

// With 20 moves at the start and a boost worth 3, the counter must show 23. For another boost
// exactly one matching piece must lie on the board: none fails, and so do two.
void expectBoost(Customer& at, const Item& boost)
{
    if (boost.getId() == FIRST_BOOST)
        expectMoves(at, movesAtStart() + boost.getValue());
    else if (specialsOf(boost) != 1)
        throw std::runtime_error("the board lacks " + boost.getName());
}

void watchForMoves(Customer& at)
{
    Game::getMainController()->testLose();
    // The panel is told by its button's localized text, so the comparison holds in whichever
    // language is loaded.
    const RescuePanel& panel = panelOf(
        at, [](const RescuePanel& one) { return Customer::buttonIn(one).getText() == $("get_for_ad"); });
    const int moves = level().getStats()->getMovesLeft() + movesOn(panel);
    at.watchAdvert(Customer::buttonIn(panel));
    expectMoves(at, moves);
}

std::vector<Button> helpButtons()
{
    return {
        {"moves for an advert",
         "adfinished",
         {},
         [](Customer& at) {
             enterWindow(at, BAKERY);
             const Bag price = play(at);
             watchForMoves(at);
             return Deal{.price = price};
         }},
        {"moves for an advert, against a dipling",
         "adfinished",
         {},
         [](Customer& at) {
             meetDipling(at);
             const Bag price = play(at);
             watchForMoves(at);
             return Deal{.price = price};
         }},
        {"a boost for an advert",
         "adfinished",
         {},
         [](Customer& at) { return watchForBoost(at, enterWindow(at, BAKERY)); }},
        {"a boost for an advert, against a dipling",
         "adfinished",
         {},
         [](Customer& at) { return watchForBoost(at, meetDipling(at)); }},
    };
}

// Of packs that the bank doesn't list
std::vector<Button> moneyButtons()
{
    return {
        {"moves and a boost for money",
         "payment",
         {},
         [](Customer& at) {
             enterWindow(at, BAKERY);
             return buyPackOnBoard(at);
         }},
        {"start boosts for money",
         "payment",
         {{FIRST_BOOST, 0}},
         [](Customer& at) {
             enterWindow(at, BAKERY);
             at.tap("boosts_container.item_0");
             Clip& window = at.window<BoostAddWindowOffer2>();
             at.wait(4);
             // A dot in the button's text marks a price in money: "0.99" would match, "25" would
             // not. Cards without a button are passed over.
             const auto* card = findPart<Clip>(window.need<Clip>("items"), [](const Clip& clip) {
                 const auto* button = findPart<CommonButton>(clip);
                 return button && button->getText().find('.') != std::string::npos;
             });
             if (!card)
                 throw std::runtime_error("nothing is sold for money");
             const int count = Customer::countOn(*card);
             at.tap(Customer::buttonIn(*card));
             // Money is no item in a Bag, so the Deal names goods alone.
             return Deal{.goods = {{FIRST_BOOST, count}}};
         }},
    };
}

}
