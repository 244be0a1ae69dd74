#pragma once

#include "tests/tour/TourKit.h"

#include <functional>
#include <map>

namespace quenbrook {

class Carousel;
class ClipText;
class CommonButton;
class Customer;
class Item;
class UserOffer;

// {item: count}
using Bag = std::map<int, int>;

constexpr int COINS = 1;
constexpr int GEMS = 2;
constexpr int EXPERIENCE = 3;
constexpr int ENERGY = 4;

// What the screen says: what the player gets, and what he pays for it.
struct Deal {
    Bag goods = {};
    Bag price = {};
};

// A button that takes or gives something.
struct Button {
    const char* name;
    // What it asks the server for, as `server/actions/Actions.cpp` names it.
    const char* action;
    // What he has of these items before.
    Bag purse;
    // Goes there, reads what the screen promises, and presses.
    std::function<Deal(Customer&)> press;
    // For what isn't counted in items: whether the player has it.
    std::function<bool()> isHad = {};
};

using Tables = std::vector<std::vector<Button>>;

// Somebody far on in the game who presses buttons, and counts after each what he has, on his phone and on the
// server.
class Customer : public TourKit {
public:
    // Where to press. Each of these throws where the screen lacks something.
    template <typename Window>
    Clip& window()
    {
        Window* found = waitForWindow<Window>();
        if (!found)
            throw std::runtime_error("the window doesn't come");
        wait(2);
        return found->getContent();
    }
    // The row of a list that shows this entry.
    static const DisplayObjectContainer& rowOf(const Counted& entry);
    // Swipes its carousel to the entry's card.
    const DisplayObjectContainer& cardOf(const Counted& entry);
    template <typename Entry>
    const DisplayObjectContainer& cardThat(bool (Entry::*isWanted)() const)
    {
        return cardOf(entryThat([isWanted](const Counted& entry) {
            const auto* known = dynamic_cast<const Entry*>(&entry);
            return known && (known->*isWanted)();
        }));
    }
    // The part itself, if it is one.
    static const CommonButton& buttonIn(const DisplayObjectContainer& part);
    // One with a picture in place of a text.
    static ClipCommon& pictureButtonIn(const DisplayObjectContainer& part);
    static Item& item(int id);

    // On the board, where a sensible player would begin.
    const DisplayObject& anyPiece();

    // What the part says
    static int numberIn(const std::string& text);
    static std::string textIn(const DisplayObjectContainer& part, const std::string& name);
    // A part of this name, anywhere on the screen.
    static DisplayObject& named(const std::string& name);
    // Whatever shows this text, or none.
    static DisplayObject* shown(const std::string& text);
    // None while it is hidden.
    static const ClipText* shownText(const DisplayObjectContainer& part, const std::string& name);
    // "x4" on a card of a list.
    static int countOn(const DisplayObjectContainer& card);
    // Of "1 + 1"
    static int sumIn(const std::string& text);
    // All that its lists show.
    static Bag itemsIn(const DisplayObjectContainer& part);
    // Which of these
    static Item& pictured(const DisplayObjectContainer& part, const std::vector<Item*>& items);
    // Which money
    static int picturedOn(const DisplayObjectContainer& part);
    // The number on a button, of the money that is pictured there.
    static Bag priceOn(const DisplayObjectContainer& button);

    // Where the screen tells them in words or pictures: throws unless the part also says all their counts.
    static Bag promised(const DisplayObjectContainer& part, const ItemCounts& items);
    // What flies to its counters within the next seconds.
    Bag flying();
    // The same, from the touch on the button with this text.
    Bag flyingAfter(const std::string& button);

    // Presses the button in this part, and answers what it said to cost.
    Bag buyIn(const DisplayObjectContainer& part);
    void write(const DisplayObject& field, const std::string& text);
    // Presses it, and watches to the end.
    void watchAdvert(const DisplayObject& button);

    using TourKit::closeWindow;
    using TourKit::tap;
    using TourKit::topWindow;
    using TourKit::touch;
    using TourKit::wait;
    using TourKit::waitForWindow;
    using TourKit::waitUntil;

    // Unless it runs.
    UserOffer& startOffer(int id);
    // On the server and in the game at once.
    void become(const Value& changes);
    // What the server keeps of him and notes about him.
    void rewrite(const std::function<void(const Value& record)>& change);
    // He closes the game, and comes back to it as another one.
    void comeBack(const std::function<void(const Value& record)>& change);
    // So many seconds pass, of which the server tells.
    void goOn(int seconds);
    // Until all windows and prizes are gone, and he stands before the map.
    void settle();

protected:
    // The calendar has few offers on this 30th of January, and no daily quests, which other buttons would
    // end.
    static constexpr int64_t QUIET_SATURDAY = 1'801'310'400;
    // Nobody rises beyond it, so no prize for that comes in between.
    static constexpr int LAST_LEVEL = 100;

    Customer();

    // One after the other, in a game that began the day before this moment.
    void pressAll(const Tables& tables, int64_t moment = QUIET_SATURDAY);
    // What comes before the first one.
    virtual void prepare() {}

private:
    static Carousel& carousel();
    static const Counted& entryThat(const std::function<bool(const Counted&)>& isWanted);
    void enterGame();
    void press(const Button& button);
    void fill(const Bag& purse);

    Bag ownedOnServer();
    static Bag ownedInGame();
};

}
