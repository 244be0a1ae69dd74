/*
 * Applies replies of the server to the player's state. `changeUserDataFromServer` deals with the
 * top-level parts and passes the user part to `updateUser`, which sets the level, then the models,
 * then the plain values; the UPDATED event goes out last. Plain values the reply doesn't name keep
 * what they had, so partial replies are fine. `checkDrop` builds such a partial reply itself from
 * a drop that was held back, and sends it down the same path. `updateGlobal` stands apart and
 * feeds the community and racing models from the global part.
 */
#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "global/Settings.h"
#include "global/gameEvents/UserDataEvent.h"
#include "global/logs/Log.h"
#include "global/mobile/Mobile.h"
#include "global/mobile/firebase/MobileFirebase.h"
#include "gui/containers/DropContainer.h"
#include "gui/containers/MainContainer.h"
#include "localization/Localization.h"
#include "platform/base/Text.h"
#include "platform/runtime/Application.h"
#include "social/Queries.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"
#include "staticData/levels/Levels.h"
#include "staticData/phenomenons/Phenomens.h"
#include "userData/UserDataParts.h"
#include "userData/friends/Friends.h"

// What a reply changes in the player's state.

namespace quenbrook {

namespace {

bool isOn(const Value& flag)
{
    return flag.toInt() > 0;
}

// Leaves the field alone when the value is absent. `read` turns the value into the field's type,
// so one function serves flags, numbers and texts.
template <typename Field, typename Read>
void take(const Value& value, Field& field, Read read)
{
    if (value.isPresent())
        field = read(value);
}

// A plain function around `toInt`, so that it can be passed to `take`.
int whole(const Value& value)
{
    return value.toInt();
}

// "" for the ids that stand for none.
std::string idOf(const Value& value)
{
    // "0", "-1" and an unset value all give the empty id, while "57" stays "57".
    bool isNone = !value.isSet() || value.toText() == "0" || value.toText() == "-1";
    return isNone ? "" : value.toText();
}

}

// With `parseDrop` false the reply is applied as it stands and nothing in it is set aside for a
// window. Callers that build their own patch need this, or the drop they deliver could be held
// back again.
void UserData::changeUserDataFromServer(const Value& reply, bool parseDrop)
{
    if (!reply.isPresent())
        return;
    // While the game loads anew, the next player's state brings all but the thanks for what was paid.
    if (isDisposed())
        return getPayingData()->update(reply);
    if (reply["action"].toText() == "register")
        values->isRegister = true;
    // The zero of a missing time must not overwrite the known one.
    if (uint32_t time = reply["cron"]["tm"].toUint(); time > 0)
        values->cronTime = time;
    if (reply["fstssk"].isSet())
        values->sessionKey = reply["fstssk"].toText();
    getItems()->update(reply["item"]);
    if (Value news = reply["news"]; news.isPresent()) {
        // Each reply with news gets a new object in place of the old one, so a `Ref` taken earlier
        // still shows the earlier news.
        models->news = Models::model<News>();
        models->news->update(news);
    }
    if (parseDrop) {
        // Must come before the payment and the user part below: `holdBack` in the paying data asks
        // the helper for the drop of its window, and the item counts are applied only in
        // `updateModels`.
        getDelayDropHelper()->keepBack(reply);
        getDelayDropHelper()->collect(reply);
    }
    // Level data goes in before the user part, so that `updateLevel` works with the new levels.
    if (reply["level_data"].isPresent())
        Game::getStaticData()->getLevels()->update(reply["level_data"]);
    // A payment may call back into this method with a patch of items alone. That patch has no
    // payment in it, so the calls end there.
    getPayingData()->update(reply);
    take(reply["log_windows"], values->logWindows, isOn);
    if (reply["user"].isPresent())
        updateUser(reply);
    if (Friends* friends = Game::getFriends(); friends && reply["fids"].isPresent())
        friends->update(reply["fids"]);
    // Sent after everything is applied, so listeners don't meet a half-changed state. `checkDrop`
    // switches it off for its own patch.
    if (dispatchUpdate)
        Game::getInstance()->dispatchEvent(UserDataEvent(UserDataEvent::UPDATED));
}

void UserData::updateUser(const Value& reply)
{
    // The whole reply is passed in, not just this part, because the tester flag, the legends and
    // the community check read fields beside it.
    const Value user = reply["user"];
    if (isOn(user["send_logs"]))
        Queries::sendLog();
    take(user["lang_stats"], *Localization::COUNT_LANG, isOn);
    take(user["gpg"], *Settings::ENABLE_GPG_SAVE, isOn);
    // Logged whenever the flag is sent as on, even if it was on already.
    if (user["gpg"].isPresent() && *Settings::ENABLE_GPG_SAVE)
        log("gpg = true");
    if (user["bank_prefix"].isPresent())
        UserBank::updateBankPrefix(user["bank_prefix"].toText());
    UserBank::updatePositions(user["bank_pos"]);
    // The level is settled before the models, and the plain values follow after them, so a model's
    // update still sees the old plain values.
    updateLevel(user);
    updateModels(reply);
    take(reply["tester"], values->isTester, isOn);
    updateValues(user);
    getChat()->updateNotices(user["cntc"]);
    // Sent for both states: the event carries false when the flag is present but unset.
    if (user["fb_web"].isPresent())
        Application::current().dispatchEventWith("activity_type_changed", user["fb_web"].isSet());
}

// Later models look up what earlier ones hold: this order is binding.
void UserData::updateModels(const Value& reply)
{
    const Value user = reply["user"];
    models->resources.update(user);
    getItems()->update(user["items"]);
    getSettings()->update(user["flash"]);
    getSettings()->updateDayData(user["dayflash"]);
    getPersonalData()->update(user);
    getWishes()->update(user);
    models->marathon.update(user);
    getMapRewards()->update(user["maprwrds"]);
    // The finished quests go in before the running ones. Quests and adventures then both read the
    // same "quests" entry.
    getQuests()->updateFinished(user["payquest"]);
    getQuests()->update(user["quests"]);
    getAdventures()->update(user["quests"]);
    getAreas()->update(user["area"]);
    getMonsters()->update(user["monster"], user["mnstr"]);
    getBank()->update(user["bank"]);
    getMaps()->update(user["maps"], user["mapmode"]);
    getMapStats()->update(user["stsmaps"]);
    getLegends()->update(reply);
    getBuffs()->update(user["buff"]);
    getAds()->update(user["adverts"]);
    getOffers()->update(user["action"]);
    getLottery()->update(user["lottery"]);
    getLoseData()->update(user["map_lose"]);
    getPVP()->update(user);
    getAnimals()->update(user["ranim"]);
    getSockets()->update(user);
    getNotifications()->update(user["notif_grp"], user["notif"], user["notif_tm"]);
    updateCommunityIds(user["cmmnt"]);
    // The global part of the reply tells of the change when it has one.
    getUserCommunity()->updateUserCommunity(user, !reply["global"]["cmmnt"].isSet());
    if (user["pkey"].isSet())
        getMobileCode().update(user["pkey"]);
}

void UserData::updateCommunityIds(const Value& community)
{
    // Asks whether the key is there, not whether it holds something: an id of "0" clears the
    // community, while a missing key keeps it.
    if (community.has("id"))
        values->communityId = idOf(community["id"]);
    if (community.has("rid"))
        values->racingId = idOf(community["rid"]);
}

void UserData::updateValues(const Value& user)
{
    auto seconds = [](const Value& value) { return value.toUint(); };
    auto text = [](const Value& value) { return value.toText(); };
    take(user["curday"], values->curDay, whole);
    take(user["regtm"], values->registerTime, seconds);
    take(user["geo"], values->geo, [](const Value& value) { return lower(value.toText()); });
    take(user["newbank"], values->checkGeoForBank, isOn);
    take(user["boost_crystal"], values->boostCrystal, whole);
    take(user["scode"], values->friendCode, text);
    take(user["grp"], values->group, whole);
    take(user["energy"], values->energyTimeWhenEmpty, whole);
    take(user["addenrg"], values->bonusEnergy, whole);
    take(user["maxenrg"], values->maxEnergy, whole);
    take(user["tmenrg"], values->energyTime, whole);
    // Firebase hears of the count only when it differs from the last one, so repeating the same
    // number in many replies reports nothing.
    if (Value count = user["mapstrt"];
        BUILD_MOBILE && count.isPresent() && count.toInt() != values->mapStartCount) {
        values->mapStartCount = count.toInt();
        Mobile::getFirebase()->onChangeMapStartCount(values->mapStartCount);
    }
    if (Value phenomenons = user["phnm"]; phenomenons.isPresent()) {
        // The list replaces the old one and is not merged with it. For "3,7,99" with 99 unknown to
        // the static data, two entries are left.
        values->availablePhenoms.clear();
        const auto& known = Game::getStaticData()->getPhenomens()->getAll();
        for (const std::string& id : split(phenomenons.toText(), ","))
            if (auto found = known.find(Value(id).toInt()); found != known.end())
                values->availablePhenoms.push_back(found->second.get());
    }
}

void UserData::updateGlobal(const Value& global)
{
    // These models belong to a load that is over, so nothing is written into them.
    if (isDisposed())
        return;
    getChat()->update(global);
    getCommunities()->update(global);
    getCommunitiesBySearch()->update(global);
    getUserCommunity()->updateUserCommunity(global, true);
    getSchedules()->update(global);
    getGlobalRacing()->update(global);
}

// Credits the drop that was held back for this window. Without one it does nothing, so calling it
// again for the same window is harmless.
void UserData::checkDrop(const std::string& windowName)
{
    DelayDrop* held = getDelayDropHelper()->getDropForWindow(windowName);
    if (!held)
        return;
    // `held` points to what the helper keeps, so the content is moved out before `deleteDrop`
    // removes it.
    DelayDrop drop = std::move(*held);
    getDelayDropHelper()->deleteDrop(windowName);

    // The kept parameters serve as the patch, and missing records are added so that items can be
    // set in them.
    Value patch = drop.params.isPresent() ? drop.params : Value::record();
    if (!patch["user"].isPresent())
        patch.set("user", Value::record());
    if (!patch["user"]["items"].isPresent())
        patch["user"].set("items", Value::record());
    // Shares its record with the patch: the counts set below arrive in `patch` without being put
    // back.
    Value items = patch["user"]["items"];
    // The patch states totals, not gains: with 5 owned and 3 dropped, 8 is written.
    for (const Ref<ItemCount>& entry : drop.itemsToInventory())
        items.set(entry->getItem()->getId(),
                  getItems()->getCount(entry->getItem(), true) + entry->getCount());
    if (DelayDropHelper::isLevelupWindow(windowName)) {
        // Only what is left over counts for the next level.
        const Item* experience = Game::getStaticData()->getItems()->getExpItem();
        // Replaces whatever was set for experience before. With 130 points and a limit of 100, 30
        // remain; below the limit it is 0. It must be worked out before the patch raises the level
        // and with it the limit.
        items.set(experience->getId(), std::max(0, getExp(true) - getExpMax()));
    }

    // Keeps the UPDATED event of this patch from going out.
    setDispatchUpdate(false);
    changeUserDataFromServer(patch, false);
    // Only the show depends on the container; the items are already credited when it is missing.
    DropContainer* flying = Game::getMainContainer()->getDropContainer();
    if (flying && DelayDropHelper::needDropInWindow(windowName))
        flying->dropFromServer(
            Value::record({{"drop", Value::record({{"item", drop.totalItemsToObject()}})}}), false);
    setDispatchUpdate(true);
}

}
