/*
 * Plays a customer who presses buttons and checks that he gets what the screen promised, no more
 * and no less. pressAll prepares a player, enters the game and gives each button to press, which
 * fills the purse, runs the button's own function, waits for the server's action and compares the
 * counts on the server and in the game with the promise. The other methods are tools for the
 * tables: they start offers, change the stored record, find cards and buttons, and read numbers
 * and pictures from the screen. Those that find nothing mostly throw, and press turns this into a
 * failure of that one button.
 */
#include "tests/buttons/Customer.h"

#include "core/buildSettings/BuildType.h"
#include "customDisplayObjects/ClipText.h"
#include "global/GameTimer.h"
#include "global/controllers/MainController.h"
#include "gui/components/Carousel.h"
#include "gui/components/DropMovie.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/containers/DropContainer.h"
#include "platform/controls/ItemRenderer.h"
#include "platform/display/Image.h"
#include "platform/display/Overlay.h"
#include "server/player/Player.h"
#include "server/rules/Energy.h"
#include "server/store/Store.h"
#include "social/Queries.h"
#include "staticData/items/Items.h"
#include "tests/buttons/Parts.h"
#include "userData/items/UserItems.h"
#include "userData/offers/UserOffers.h"

#include <gmock/gmock.h>

namespace quenbrook {

namespace {

constexpr int DAY = 86400;

// Two images are the same if they begin at the same corner of the same sheet. Both need a texture,
// which the callers check first.
bool showsSame(const Image& first, const Image& second)
{
    const Rectangle a = first.texture()->regionInSheet(), b = second.texture()->regionInSheet();
    return &first.texture()->sheet() == &second.texture()->sheet() && a.x == b.x && a.y == b.y;
}

// How many more there are than there should be.
Bag difference(const Bag& present, const Bag& expected)
{
    // Too many gives a positive count and too few a negative one: 5 of item 1 against 3 of it and
    // 4 of item 2 leaves 2 and -4. Zeros are removed, so an empty bag means that both agree.
    Bag more = present;
    for (const auto& [item, count] : expected)
        more[item] -= count;
    std::erase_if(more, [](const auto& entry) { return entry.second == 0; });
    return more;
}

}

Customer::Customer()
{
    facts.actAs(BuildType::MOBILE_ANDROID);
    facts.store = "buy";
    // The same key goes to the game's side and to the server's settings, so that the two agree.
    facts.keys["storeKey"] = settings.storeKey = "store";
    settings.isForTesters = true;
}

void Customer::enterGame()
{
    enter({"buttons", 1600, 740, "en"});
    settle();
    // Has to come last, as it needs the clock and the user of a loaded game.
    fill({});
}

// Loads the game three times: for a first day, for the buttons on the day after, and once more to
// see that what was gained has been kept. The buttons share one player, so each starts from what
// the earlier ones left.
void Customer::pressAll(const Tables& tables, int64_t moment)
{
    std::vector<Button> buttons;
    for (const std::vector<Button>& table : tables)
        buttons.insert(buttons.end(), table.begin(), table.end());
    // The shift is what the server adds to real time. If it is 1000000 now and the moment is
    // 1500000, the shift is 413600 and the server reads 1413600; the day added further down brings
    // it to the moment itself.
    serverClockShift = moment - DAY - std::time(nullptr);
    startServer();
    // The first day belongs to the game.
    startClient();
    ASSERT_TRUE(waitFor([] { return Game::isLoaded(); }));
    // This changes the stored record, and the game learns of it when it is entered again below.
    changeRecord([](const Value& user) {
        user.set("level", LAST_LEVEL);
        // Guests and diplings are about, and no other quest begins.
        for (const auto& [line, quest, tasks] :
             {std::tuple{1, 15, "9:9:9"}, {2, 105, "end"}, {3, 127, "end"}}) {
            user["quests"].set("qst:" + std::to_string(line), quest);
            user["quests"].set("tsk:" + std::to_string(line), tasks);
        }
        for (const char* lesson : {"tutor_change_mode", "tutor_pvp", "tutor_energy", "tutor_wheel",
                                   "tutor_driada", "tutor_racing", "tutor_animal_upgrader", "phenom_1"})
            user["flash"].set(lesson, 1);
    });
    serverClockShift += DAY;
    enterGame();
    prepare();
    for (const Button& button : buttons) {
        SCOPED_TRACE(button.name);
        press(button);
    }
    fill({});
    // Taken from the running game, then compared with what a fresh start loads. A difference means
    // that the game showed something the server hadn't kept, or the reverse.
    const Bag before = ownedInGame();
    startClient();
    ASSERT_TRUE(waitFor([] { return Game::isLoaded(); }));
    EXPECT_THAT(difference(ownedInGame(), before), testing::IsEmpty()) << "after a restart";
    for (const Button& button : buttons)
        EXPECT_TRUE(!button.isHad || button.isHad()) << button.name << " after a restart";
}

void Customer::fill(const Bag& purse)
{
    // The game's clock has run ahead.
    const int64_t now = GameTimer::get();
    // Brings the server's clock in line with the game's. The shift is worked out anew and not
    // added to, so repeated calls don't pile up.
    serverClockShift = now - std::time(nullptr);
    // Only the items named in the purse are written, and others keep their count in the record. An
    // empty purse therefore just renews clock, energy and adverts.
    Value items = Value::record();
    for (const auto& [item, count] : purse)
        items.set(item, count);
    // With all his energy, so that none comes back meanwhile, and without adverts between two screens.
    const Value adverts = Value::record({{"104", 0}, {"108", 0}});
    // Energy is stored as a moment and not as a count, which is why a time one day back stands
    // here.
    become(Value::record({{"items", items}, {"energy", now - DAY}, {"adverts", adverts}}));
}

void Customer::press(const Button& button)
{
    fill(button.purse);
    // If he had it already, the same check after the press would prove nothing.
    EXPECT_FALSE(button.isHad && button.isHad()) << "he has it before";

    // Taken after the purse is filled, so that it is part of the sum: with 1500 coins and a price
    // of 1500, no coins are expected in the end.
    Bag expected = ownedInGame();
    // Earlier buttons may have asked for the same action, so the count has to grow and not just be
    // above zero.
    const int asked = countOf(button.action);
    Deal deal;
    // A function that doesn't find its way fails only its own button. A picture of the screen is
    // kept, and the next button is still pressed.
    try {
        deal = button.press(*this);
    } catch (const std::exception& error) {
        ADD_FAILURE() << error.what();
        picture("lacks-" + std::string(button.name));
    }
    EXPECT_TRUE(waitUntil([&] { return countOf(button.action) > asked; }, 60)) << "nothing is asked";
    // Clears the windows that follow a purchase before anything is counted.
    settle();
    // An empty deal is accepted only with a check of its own, or a button that does nothing would
    // pass.
    EXPECT_FALSE(deal.goods.empty() && deal.price.empty() && !button.isHad) << "the screen promises nothing";
    for (const auto& [item, count] : deal.goods)
        expected[item] += count;
    for (const auto& [item, count] : deal.price)
        expected[item] -= count;
    // Server and game keep their own counts, so each is compared with the promise by itself.
    EXPECT_THAT(difference(ownedOnServer(), expected), testing::IsEmpty()) << "on the server";
    EXPECT_THAT(difference(ownedInGame(), expected), testing::IsEmpty()) << "in the game";
    EXPECT_TRUE(!button.isHad || button.isHad()) << "he doesn't have it";
}

// Changes the stored record and the running game alike, so that the two agree without a restart.
// Plain values replace the old ones; records are merged field by field, and fields not named stay
// as they are.
void Customer::become(const Value& changes)
{
    changeRecord([&changes](const Value& user) {
        for (const auto& [name, value] : changes.entries())
            if (!value.isRecord())
                user.set(name, value);
            else
                for (const auto& [field, part] : value.entries())
                    server::part(user, name).set(field, part);
    });
    Game::getUser()->changeUserDataFromServer(Value::record({{"user", changes}}));
}

UserOffer& Customer::startOffer(int id)
{
    const auto find = [id]() -> UserOffer* {
        for (const Ref<UserOffer>& offer : Game::getUser()->getOffers()->getAll())
            if (offer->getId() == id && offer->isComplete())
                return offer.get();
        return nullptr;
    };
    // Asks only if the offer isn't running yet, and then waits until it is there and complete.
    // Both conditions matter, as an offer may be listed before it can be shown.
    if (!find())
        Queries::testOffer(id);
    if (!waitUntil([&find] { return find() != nullptr; }, 60))
        throw std::runtime_error("the offer doesn't begin");
    return *find();
}

// Works on the store directly, and the running game isn't told. The record is shared and not
// copied, so what the function sets is what gets saved.
void Customer::rewrite(const std::function<void(const Value& record)>& change)
{
    server::Store store(settings.data);
    const int64_t player = std::stoll(Game::getUser()->getUid());
    const Value record = store.loadPlayer(player);
    change(record);
    store.savePlayer(player, record);
}

void Customer::comeBack(const std::function<void(const Value& record)>& change)
{
    // The record has to be changed before he enters, because that is when the game reads it.
    rewrite(change);
    enter(device);
}

void Customer::goOn(int seconds)
{
    serverClockShift += seconds;
    Queries::online();
}

void Customer::settle()
{
    // Waits for six calm turns in a row, a second and a half, and gives up after 200 turns, about
    // 50 seconds. A window, a locked stage or another place than the area sets the count back to
    // zero, so a prize that pops up after five calm turns starts it again.
    for (int turn = 0, quiet = 0; turn < 200 && quiet < 6; ++turn) {
        quiet = topWindow() || !Game::getStage()->touchable() || !Game::inArea() ? 0 : quiet + 1;
        // A level is lost and a duel left only when no window stands in front; otherwise the
        // window is closed first and the next turn goes on.
        if (!topWindow() && Game::inGame())
            Game::getMainController()->testLose();
        else if (!topWindow() && Game::inPVPArea() && Game::getStage()->touchable())
            Game::getMainContainer()->toArea();
        closeWindow();
        wait(0.25);
    }
}

// What he has

Bag Customer::ownedOnServer()
{
    // Read from the store and not from the game, so it shows what the server really kept. Entries
    // whose key begins with p are left out, and the other keys are read as numbers.
    const Value record = server::Store(settings.data).loadPlayer(std::stoll(Game::getUser()->getUid()));
    Bag owned;
    for (const auto& [item, count] : record["user"]["items"].entries())
        if (!item.starts_with('p'))
            owned[Value(item).toInt()] = count.toInt();
    const server::Player player(record, Value::record());
    // The count of energy depends on the time, so it is worked out for the server's shifted clock.
    owned[ENERGY] = server::energyOf(player, std::time(nullptr) + serverClockShift);
    return owned;
}

Bag Customer::ownedInGame()
{
    Bag owned;
    for (const auto& [id, held] : Game::getUser()->getItems()->getAll())
        owned[id] = held.count;
    owned[ENERGY] = Game::getUser()->getEnergy();
    return owned;
}

// What the screen says

const DisplayObjectContainer& Customer::rowOf(const Counted& entry)
{
    // Compares addresses, so the row must show this very entry and not an equal one. Only rows on
    // the stage are found, which is why cardOf scrolls first.
    if (const auto* found = findPart<ItemRenderer>(
            *Game::getStage(), [&entry](const ItemRenderer& row) { return row.data<Counted>() == &entry; }))
        return *found;
    throw std::runtime_error("no list shows it");
}

Carousel& Customer::carousel()
{
    if (auto* found = findPart<Carousel>(topWindow()->getContent()))
        return *found;
    throw std::runtime_error("there are no cards");
}

const Counted& Customer::entryThat(const std::function<bool(const Counted&)>& isWanted)
{
    // Searches the data behind the cards, so an entry is found even while its card is out of
    // sight. Empty places in the list are passed over.
    const ListCollection& entries = *carousel().data();
    for (int index = 0; index < entries.length(); ++index)
        if (const Counted* entry = entries.at(index); entry && isWanted(*entry))
            return *entry;
    throw std::runtime_error("no card shows it");
}

const DisplayObjectContainer& Customer::cardOf(const Counted& entry)
{
    Carousel& cards = carousel();
    // Scrolls so far that the entry comes after its neighbours: with index 5 and one neighbour it
    // goes to page 4. The wait below gives the row time to appear.
    for (int index = 0; index < cards.data()->length(); ++index)
        if (cards.data()->at(index) == &entry)
            cards.scrollToPage(index - cards.getShape().neighbours, 0, 0);
    wait(1);
    return rowOf(entry);
}

const CommonButton& Customer::buttonIn(const DisplayObjectContainer& part)
{
    // The part may be the button itself; otherwise the first one inside it counts.
    if (const auto* self = dynamic_cast<const CommonButton*>(&part))
        return *self;
    if (auto* found = findPart<CommonButton>(part))
        return *found;
    throw std::runtime_error("there is no button");
}

ClipCommon& Customer::pictureButtonIn(const DisplayObjectContainer& part)
{
    // For clips that react to a click but aren't common buttons, which buttonIn would miss.
    const auto isOne = [](const ClipCommon& clip) {
        return clip.getOnClickCallback() && !dynamic_cast<const CommonButton*>(&clip);
    };
    if (auto* found = findPart<ClipCommon>(part, isOne))
        return *found;
    throw std::runtime_error("there is no button");
}

const DisplayObject& Customer::anyPiece()
{
    GameFieldController& level = *Game::getMainContainer()->getGameContainer()->getController();
    if (const std::optional<SensiblePlayer::Swap> move = player.choose(level))
        return *move->first;
    throw std::runtime_error("the board has no move");
}

Item& Customer::item(int id)
{
    return *Game::getStaticData()->getItems()->getById(id);
}

// Takes the first run of digits and drops what stands around it: "x3" gives 3, and "12 500" gives
// 12.
int Customer::numberIn(const std::string& text)
{
    const size_t first = text.find_first_of("0123456789");
    if (first == std::string::npos)
        throw std::runtime_error("\"" + text + "\" tells no number");
    return std::stoi(text.substr(first));
}

int Customer::sumIn(const std::string& text)
{
    // The search begins at the second character, so a leading plus isn't taken for a second part:
    // "+54" gives 54 and "540+54" gives 594.
    const size_t plus = text.find('+', 1);
    return numberIn(text) + (plus == std::string::npos ? 0 : numberIn(text.substr(plus)));
}

DisplayObject& Customer::named(const std::string& name)
{
    // A clip counts only if its child of that name is shown, so hidden ones of the same name are
    // passed over.
    const auto* clip = findPart<Clip>(
        *Game::getStage(), [&name](const Clip& clip) { return clip.find(name) && isShown(clip.need(name)); });
    if (!clip)
        throw std::runtime_error("nothing is named " + name);
    return clip->need(name);
}

DisplayObject* Customer::shown(const std::string& text)
{
    return findText(*Game::getStage(), text);
}

const ClipText* Customer::shownText(const DisplayObjectContainer& part, const std::string& name)
{
    const auto hasIt = [&name](const Clip& clip) {
        const auto* text = clip.find<ClipText>(name);
        return text && isShown(*text);
    };
    const auto* self = dynamic_cast<const Clip*>(&part);
    // The part itself is tried before what lies in it. Nothing found gives null here, and textIn
    // makes an exception of it.
    const Clip* clip = self && hasIt(*self) ? self : findPart<Clip>(part, hasIt);
    return clip ? clip->find<ClipText>(name) : nullptr;
}

std::string Customer::textIn(const DisplayObjectContainer& part, const std::string& name)
{
    if (const ClipText* text = shownText(part, name))
        return text->text();
    throw std::runtime_error("there is no text named " + name);
}

int Customer::countOn(const DisplayObjectContainer& card)
{
    // Asks for a digit after the x, so that a word beginning with x isn't taken for a count. The
    // length is checked first, as both characters are read.
    const auto* text = findPart<TextField>(card, [](const TextField& field) {
        return field.text().size() > 1 && field.text()[0] == 'x' && std::isdigit(field.text()[1]);
    });
    if (!text)
        throw std::runtime_error("the card tells no count");
    return numberIn(text->text());
}

Bag Customer::itemsIn(const DisplayObjectContainer& part)
{
    Bag items;
    // Used to walk through the rows and not to find one: the function returns false each time, so
    // the search goes on to the end.
    findPart<ItemRenderer>(part, [&items](const ItemRenderer& row) {
        // Parts of collections come one by one, and no number says so.
        if (const auto* shown = row.data<ItemCount>()) {
            const auto* text =
                findPart<TextField>(row, [](const TextField& field) { return !field.text().empty(); });
            items[shown->getItem()->getId()] += text ? numberIn(text->text()) : 1;
        }
        return false;
    });
    return items;
}

Bag Customer::priceOn(const DisplayObjectContainer& button)
{
    // Without a digit the search gives npos, which is far above 99, so such texts are passed over.
    const auto* text = findPart<TextField>(
        button, [](const TextField& field) { return field.text().find_first_of("0123456789") < 99; });
    if (!text)
        throw std::runtime_error("the button tells no price");
    return {{picturedOn(button), numberIn(text->text())}};
}

// Tells an item by its icon: each textured image of the icon, tried without and with its back,
// must also be somewhere in the part. The first item in the list that fits is taken.
Item& Customer::pictured(const DisplayObjectContainer& part, const std::vector<Item*>& items)
{
    const auto isIn = [&part](const Image& piece) {
        return findPart<Image>(
            part, [&piece](const Image& image) { return image.texture() && showsSame(image, piece); });
    };
    for (Item* item : items)
        for (const bool hasBack : {false, true}) {
            const Ref<Clip> icon = item->getIcon(1, hasBack);
            const auto isMissing = [&isIn](const Image& piece) { return piece.texture() && !isIn(piece); };
            // The first half rules out icons without images, which would otherwise fit anything
            // because nothing of them is missing.
            if (findPart<Image>(*icon) && !findPart<Image>(*icon, isMissing))
                return *item;
        }
    throw std::runtime_error("none of these items is pictured");
}

int Customer::picturedOn(const DisplayObjectContainer& part)
{
    const Items& items = *Game::getStaticData()->getItems();
    return pictured(part, {items.getMoney1Item(), items.getMoney2Item(), items.getPVPMoneyItem(),
                           items.getAnimalMoneyItem(), items.getEnergyItem()})
        .getId();
}

Bag Customer::promised(const DisplayObjectContainer& part, const ItemCounts& items)
{
    Bag bag;
    for (const Ref<ItemCount>& entry : items) {
        const std::string count = std::to_string(entry->getCount());
        // The whole text must match, so 3 is found as "3", "x3" or "+3" but not in "13".
        const auto saysIt = [&count](const TextField& field) {
            return field.text() == count || field.text() == "x" + count || field.text() == "+" + count;
        };
        if (!findPart<TextField>(part, saysIt))
            throw std::runtime_error("nothing says " + count + " of " + entry->getItem()->getName());
        bag[entry->getItem()->getId()] += entry->getCount();
    }
    return bag;
}

Bag Customer::flyingAfter(const std::string& button)
{
    const DisplayObject* text = shown(button);
    if (!text)
        throw std::runtime_error("no button says " + button);
    // The first pieces land while a tap would still wait.
    touch(Fingers::middleOf(*text));
    return flying();
}

Bag Customer::flying()
{
    // The Ref keeps a piece alive after it has landed. So its item can still be read at the end,
    // and its address can't go to a later piece that would then pass as seen.
    std::map<const DropMovie*, Ref<DropMovie>> seen;
    // Looks ten times a second for six seconds. A piece is met in several looks, but the map keeps
    // it once.
    for (int turn = 0; turn < 60; ++turn) {
        wait(0.1);
        findPart<DropMovie>(*Game::getStage(), [&seen](const DropMovie& piece) {
            seen.emplace(&piece, Ref(const_cast<DropMovie*>(&piece)));
            return false;
        });
    }
    Bag all;
    for (const auto& [key, piece] : seen)
        all[piece->getItem().getId()] += piece->getItemCount().getCount();
    return all;
}

Bag Customer::buyIn(const DisplayObjectContainer& part)
{
    const CommonButton& button = buttonIn(part);
    // Read before the tap, since the button may change or vanish with it.
    const Bag price = priceOn(button);
    tap(button);
    return price;
}

void Customer::write(const DisplayObject& field, const std::string& text)
{
    touch(Fingers::middleOf(field));
    // Gives the touched field time to open for typing before the text is sent.
    wait(0.5);
    runtime->nativeStage().enterText(text);
    wait(0.5);
}

void Customer::watchAdvert(const DisplayObject& button)
{
    tap(button);
    if (!waitUntil([] { return !answers().empty(); }, 60))
        throw std::runtime_error("no advert plays");
    // The advert's panel lies on the overlay and not on the game's stage, so the middle of its
    // first answer is measured there.
    touchPanel(answers()[0]->getBounds(&Overlay::current()).center());
}

}
