#include "core/buildSettings/BuildSettings.h"
#include "game/GameStats.h"
#include "global/MobileSettings.h"
#include "global/Settings.h"
#include "global/logs/GlobalSettings.h"
#include "gui/containers/MainContainer.h"
#include "gui/containers/WindowContainer.h"
#include "gui/windows/LoaderWindow.h"
#include "platform/base/Text.h"
#include "platform/data/Amf3.h"
#include "platform/data/Compression.h"
#include "platform/data/Digest.h"
#include "platform/data/Json.h"
#include "platform/display/Stage.h"
#include "platform/net/Http.h"
#include "server/content/Content.h"
#include "server/http/Request.h"
#include "social/Queries.h"
#include "social/Social.h"
#include "staticData/StaticData.h"
#include "staticData/areas/Areas.h"
#include "staticData/items/Items.h"
#include "staticData/maps/Maps.h"
#include "staticData/monsters/Monsters.h"
#include "staticData/shop/ShopItem.h"
#include "tests/kit/FakeTransport.h"
#include "tests/kit/GameTest.h"
#include "userData/UserData.h"
#include "userData/UserPersonalData.h"
#include "userData/maps/UserMap.h"
#include "userData/monsters/UserMonster.h"

#include <gmock/gmock.h>

namespace quenbrook {
namespace {

// What the player can do until the reply comes.
enum Meanwhile { FREE, LOCKED, BUSY };

struct Case {
    // "action name=value … / body", or nothing.
    std::string request;
    Meanwhile meanwhile;
    std::function<void()> ask;
};

// A loaded game whose server says yes to everything.
class Actions : public GameTest {
protected:
    Actions()
    {
        facts.keys = {{"editorSignature", "editor"}, {"resultSalt", "salt"}};
        startGame();
        loadArt(ResourcesList::all(), {"window_anims"});
        play(0.5);
        server = &FakeTransport::install();
        answerWith(Value::record());

        static const server::Content content(PROJECT_ROOT "/content");
        Game::initStaticData(content.staticData("en"));
        loadPlayer(Value::record({{"tm", 1'000'000}, {"fstssk", "mark"}, {"user", Value::record()}}));
        play(0.3);
        Social::init({.domain = "http://game/",
                      .mainEntryPoint = "api.php",
                      .requestKey = "key",
                      .flashVars = Value::record({{"sn", "msrv"}, {"sn_type", "and"}})},
                     {});
        server->sent.clear();
    }

    void answerWith(const Value& reply, double delay = 0)
    {
        server->answer("", {.body = std::string(textOf(Amf3::encode(reply))), .delay = delay});
    }
    // A callback that each case must hear once.
    auto answer()
    {
        ++expected;
        return Callback([this] { ++heard; });
    }

    void check(const std::vector<Case>& cases)
    {
        for (const Case& given : cases) {
            SCOPED_TRACE(given.request);
            server->sent.clear();
            given.ask();
            EXPECT_EQ(meanwhile(), given.meanwhile);
            play(0.05);
            EXPECT_EQ(sent(), given.request);
            EXPECT_EQ(heard, expected);
            EXPECT_EQ(meanwhile(), FREE);
        }
    }
    static Meanwhile meanwhile()
    {
        const bool isLocked = !Game::getStage()->touchable();
        WindowContainer& windows = *Game::getMainContainer()->getWindowContainer();
        for (int i = 0; i < windows.numChildren(); ++i)
            if (dynamic_cast<LoaderWindow*>(windows.getChildAt(i))) {
                EXPECT_TRUE(isLocked);
                return BUSY;
            }
        return isLocked ? LOCKED : FREE;
    }
    std::string sent() const
    {
        std::vector<std::string> requests;
        for (const FakeTransport::Sent& request : server->sent)
            requests.push_back(describe(request));
        return join(requests, "; ");
    }

    static const Items& items() { return *Game::getStaticData()->getItems(); }

    FakeTransport* server;
    int expected = 0;
    int heard = 0;

private:
    static std::string describe(const FakeTransport::Sent& request)
    {
        const size_t question = request.address.find('?');
        server::Variables query = server::readQuery(request.address.substr(question + 1));
        std::string name = request.address.substr(0, question).substr(std::string("http://game/").size());
        if (name == "api.php") {
            name = query["action"];
            // The transport's own.
            for (const char* added : {"action", "seq", "rnd", "sig", "uid", "auth_key"})
                query.erase(added);
        }
        std::string body = describeBody(request);
        return name + describe(query) + (body.empty() ? "" : " / " + body);
    }
    static std::string describe(const server::Variables& variables)
    {
        std::string text;
        for (const auto& [name, value] : variables)
            text += " " + name + "=" + value;
        return text;
    }
    static std::string describeBody(const FakeTransport::Sent& request)
    {
        if (request.contentType == "application/x-www-form-urlencoded")
            return request.body.empty() ? "" : describe(server::readForm(request.body)).substr(1);
        const std::optional<Value> value = Amf3::decode(bytesOf(request.body));
        return value ? (value->isList() ? "list " : "") + Json::write(*value) : "bytes";
    }
};

TEST_F(Actions, OfTheStartTheAccountAndTheDevice)
{
    auto profile = make<Profile>("7", "Ann");
    profile->photo = "face.png";
    profile->bday = "1.2.1990";
    Game::getUser()->getPersonalData()->setSocialProfile(profile);
    *Settings::LOCALE = "en";
    check({
        {"server noparts=1", FREE, [&] { Queries::getBackendServer(true, answer()); }},
        {"server", FREE, [&] { Queries::getBackendServer(false, answer()); }},
        {"getdata data=data_en.zip lang=en", FREE, [&] { Queries::getData("en", true, answer()); }},
        {"getdata data=datas_en.zip lang=en", FREE,
         [&] {
             *Settings::DATA_LOAD_TYPE = 3;
             Queries::getData("en", true, answer());
         }},
        {"getdata data=data.amf lang=en", FREE, [&] { Queries::getData("", false, answer()); }},
        {"getdata data=lang_en.amf lang=en", FREE, [&] { Queries::getLocalization("en", false, answer()); }},
        {"getdata data=levels.amf", FREE, [&] { Queries::getLevels(answer()); }},
        {"info mac=null os=Linux,1", FREE, [&] { Queries::getUserDataRaw(answer()); }},
        {"frnd / fids=7,8", FREE,
         [&] {
             Queries::getFriends({"7", "8"}, answer());
         }},
        {"uname avatar=face.png birthday=1.2.1990 cur=USD email= sex=2 / fn=Bo lang=en ln= tz=0", FREE,
         [] { Queries::saveUserName("Bo"); }},
        {"uname avatar=a.png", FREE, [] { Queries::saveAvatar("a.png"); }},
        {"uname / advert_id=7", FREE, [] { Queries::saveAdvertId("7"); }},
        {"uname / fcm_token=t", FREE, [] { Queries::saveFCMToken("t"); }},
        {"uname ref=shop", FREE, [] { Queries::saveReferalFromMobile("shop"); }},
        {"", FREE, [] { Queries::saveReferalFromMobile(); }},
        {"online", FREE, [] { Queries::online(); }},
        {"online bank_wait=1", FREE, [&] { Queries::online(true, {}, answer()); }},
        {"infobank", FREE, [] { Queries::infoBank(); }},
        {"infokeyprofile", LOCKED, [&] { Queries::getConnectCode(answer()); }},
        {"auth-bf.php sessInfo=s userToken=t", FREE, [&] { Queries::getBFAuthKey("t", "s", answer()); }},
    });
    answerWith(Value::record({{"payment", 1}}));
    check({{"online bank_wait=1", FREE, [&] { Queries::online(true, answer()); }}});
}

TEST_F(Actions, OfSettingsStoreLogsAndTheEditor)
{
    const Value level = Value::record({{"id", 57}, {"moves", 9}});
    const Value receipt = Value::record({{"data", "replaced"}, {"more", 1}});
    *Settings::LOG_ERRORS = true;
    check({
        {"flash / music=1 sound=0", FREE,
         [&] {
             Queries::saveData(Value::record({{"sound", 0}, {"music", 1}}), answer());
         }},
        {"dayflash / a=1", FREE,
         [] {
             Queries::saveDayData(Value::record({{"a", 1}}));
         }},
        {"setnotif notif=5:0|2:1 notif_tm=8:22", FREE, [] { Queries::saveNotifications("5:0|2:1", 8, 22); }},
        {R"(setprice / list {"data":{"gem":1}})", FREE,
         [&] {
             Queries::setPriceMobile(Value::record({{"gem", 1}}), answer());
         }},
        {R"(payment / list {"data":"bought","more":1,"sign":"s"})", FREE,
         [&] { Queries::paymentMobile("s", "bought", receipt, answer()); }},
        {"fllogs act=gexit / null", FREE, [] { Queries::flashLogs("gexit"); }},
        {R"(fllogs act=gl / {"a":1})", FREE,
         [] {
             Queries::flashLogs("gl", Value::record({{"a", 1}}));
         }},
        {"", FREE, [] { Queries::flashLogs("winOpen"); }},
        {"", FREE, [] { Queries::flashLogs(""); }},
        {"errlogs / amf=x", FREE, [] { Queries::logOnServer("x"); }},
        {R"(savelevel.php sig=editor / {"57":{"id":57,"moves":9}})", FREE,
         [&] { Queries::saveLevel(level, answer()); }},
        {R"(savelevel.php sig=editor / {"57":""})", FREE, [&] { Queries::removeLevel(57, answer()); }},
    });

    *Settings::LOG_ERRORS = false;
    *Settings::FLASH_LOG = false;
    check({{"", FREE, [] { Queries::logOnServer("x"); }}, {"", FREE, [] { Queries::flashLogs("gexit"); }}});

    auto build = make<BuildSettings>(BuildType::MOBILE_IOS, false);
    check({{R"(payment_ios / list {"sign":null,"data":"bought"})", FREE,
            [&] { Queries::paymentMobile({}, "bought", Value::record(), answer()); }}});
}

TEST_F(Actions, TheLogGoesOutWhole)
{
    const std::string log = *GlobalSettings::log;
    Queries::sendLog();
    step();
    Bytes body(server->sent.at(0).body.begin(), server->sent.at(0).body.end());
    ASSERT_TRUE(Compression::inflate(body));
    EXPECT_EQ(textOf(body), log);
    EXPECT_THAT(server->sent[0].address, testing::StartsWith("http://game/crash_log.php?uid="));

    *Settings::CRASHLOG_SEND = false;
    Queries::sendLog();
    step();
    EXPECT_EQ(server->sent.size(), 1u);
}

TEST_F(Actions, OfLevelsAndPlaces)
{
    auto map = make<UserMap>(Ref(Game::getStaticData()->getMaps()->getById(8)));
    auto monster = make<UserMonster>(2, Ref(Game::getStaticData()->getAreas()->getById(1)),
                                     Ref(Game::getStaticData()->getMonsters()->getById(3)), 1);
    const Queries::LevelEntry entry = {.mapId = 7,
                                       .boosts = {items().getBoostRow(), items().getBoostColumn()},
                                       .adBoost = items().getBoostRow(),
                                       .offerId = 4};
    const std::string start = "advert=1 aid=4 boosts=102:103";
    auto won = make<GameStats>(*make<Level>(57));
    won->setResult(GameStats::RESULT_WIN);
    won->addScore(950);
    won->setMegaBoomSkip();
    auto lost = make<GameStats>(*make<Level>(58));
    auto report = [](const GameStats& stats, const std::string& checked) {
        return " / list {\"sts\":" + Json::write(stats.getServerStats()) + ",\"s\":\"" +
               Digest::md5(checked + "salt") + "\"}";
    };
    check({
        {"mapstrt " + start + " info=1 mapid=7 ssk=mark", LOCKED,
         [&] { Queries::getMapDifficulty(entry, answer()); }},
        {"mapstrt " + start + " mapid=7 ssk=mark", LOCKED, [&] { Queries::gameStart(entry, answer()); }},
        {"mapstrt area=1 id=2 mt=3 ssk=mark", LOCKED,
         [&] { Queries::gameStart({.userMonster = monster.get()}, answer()); }},
        {"mapend aid=4 mapid=8 mbs=1 rs=1 score=3:950" + report(*won, "571"), BUSY,
         [&] { Queries::gameEnd(map.get(), nullptr, 4, *won, answer()); }},
        {"mapend area=1 id=2 mt=3 rs=0 score=3:0" + report(*lost, "580"), BUSY,
         [&] { Queries::gameEnd(nullptr, monster.get(), 0, *lost, answer()); }},
        {"mapadd mapid=3", BUSY, [&] { Queries::mapUnlock(3, -1, answer()); }},
        {"mapadd mapid=3 pid=0", BUSY, [&] { Queries::mapUnlock(3, 0, answer()); }},
        {"mapmode mapid=3 type=2", BUSY, [&] { Queries::changeMode(3, 2, answer()); }},
        {"phenom mapid=8", BUSY, [&] { Queries::kickPhenomenon(*map, true, answer()); }},
        {"phenom m2=1 mapid=8", BUSY, [&] { Queries::kickPhenomenon(*map, false, answer()); }},
        {"monster area=1 buy=1 id=2 mt=3", BUSY,
         [&] { Queries::attackMonsterRaw(*monster, true, answer()); }},
    });
}

TEST_F(Actions, OfItemsAndQuests)
{
    const Item& row = *items().getBoostRow();
    const ShopItem& offer = *row.getPriceForOne();
    check({
        {"itemuse area=1 cnt=2 itemid=102", BUSY, [&] { Queries::itemUse(row, 2, answer()); }},
        {"itemuse area=1 cnt=1,1 itemid=102,103", BUSY,
         [&] {
             Queries::itemsUse({items().getBoostRow(), items().getBoostColumn()}, answer());
         }},
        {"itembuy itemid=102 prid=1021", BUSY, [&] { Queries::itemBuy(offer, answer()); }},
        {"itembuy cnt=3 drop=1 itbonus=1 itemid=102 prid=1021", BUSY,
         [&] { Queries::itemBuy(offer, answer(), 3, true, true); }},
        {"itembuyuse cnt=2 itemid=102 prid=1021 ucnt=1", BUSY,
         [&] { Queries::itemBuyAndUse(offer, 2, 1, answer()); }},
        {"shopbuy shopid=61", LOCKED, [&] { Queries::shopBuy(61, "", answer()); }},
        {"shopbuy rwrd_win=W shopid=61", LOCKED, [&] { Queries::shopBuy(61, "W", answer()); }},
        {"colluse collid=2", BUSY, [&] { Queries::chargeCollectionRaw(2, answer()); }},
        {"lottery run_item_id=2", BUSY, [&] { Queries::playLottery(2, answer()); }},
        {"questpay qid=5", BUSY, [&] { Queries::questPrizeRaw(5, answer()); }},
        {"questprs cnt=1 qgr=3 qtsk=4", LOCKED, [&] { Queries::questProgress(3, 4, 1, answer()); }},
        {"questinit quests=12:3|15:4", LOCKED,
         [&] {
             Queries::questInitRaw({{12, 3}, {15, 4}}, false, answer());
         }},
        {"questinit buy=1 quests=12:3", LOCKED,
         [&] {
             Queries::questInitRaw({{12, 3}}, true, answer());
         }},
        {"questnull qgr=3 qid=12", LOCKED, [&] { Queries::questNull(12, 3, answer()); }},
        {"questend qgr=3,4", LOCKED, [&] { Queries::questEndRaw("3,4", answer()); }},
        {"questact qgr=3", BUSY, [&] { Queries::questActivateRaw(3, answer()); }},
        {"boxrwrd id=2", LOCKED, [&] { Queries::getPrizeAdventure(2, answer()); }},
    });
}

TEST_F(Actions, OfOffersAdvertsTopsAndFights)
{
    const Queries::FightResult fight = {
        .score = 9, .foeScore = 8, .lastLevelIndex = 2, .stats = {Value(1), Value(2)}};
    check({
        {"actionrwrs id=4 rwrd=", LOCKED, [&] { Queries::getOfferQuestDayReward(4, "", "", answer()); }},
        {"actionrwrs id=4 rwrd=day_rwrd rwrd_win=W", LOCKED,
         [&] { Queries::getOfferQuestDayReward(4, "day_rwrd", "W", answer()); }},
        {"actionrwrs id=4 rwrd_win=W", BUSY, [&] { Queries::getOfferReward(4, "W", answer()); }},
        {"actionrwrs chest_id=1 id=4", BUSY, [&] { Queries::getOfferChest(4, 1, "", answer()); }},
        {"actionrwrs id=4", BUSY, [&] { Queries::spinWheel(4, answer()); }},
        {"actionend id=4", FREE, [] { Queries::onOfferRemove(4); }},
        {"adfinished advert_id=3 dtm=500", LOCKED, [&] { Queries::adFinished(3, 500, answer()); }},
        {"adfinished advert_id=12 dtm=500 mapid=7", LOCKED,
         [&] { Queries::adDoubleReward(500, 7, answer()); }},
        {"adfinished advert_id=16 dtm=500 qid=7", LOCKED,
         [&] { Queries::adDoubleRewardQuest(500, 7, answer()); }},
        {"adfinished advert_id=18 dtm=500 mt=7", LOCKED,
         [&] { Queries::adDoubleRewardMonster(500, 7, answer()); }},
        {"top topid=0", LOCKED, [&] { Queries::getTop(0, answer()); }},
        {"toplpay rwrd_win=W", LOCKED, [&] { Queries::getPrizeForLegend("W", answer()); }},
        {"topwpay topid=3", LOCKED, [&] { Queries::getPrizeForAchivement(3, "", answer()); }},
        {"joinpvproom", FREE, [&] { Queries::joinRoom(answer()); }},
        {"pvpstart", LOCKED, [&] { Queries::pvpStartGame(false, answer()); }},
        {"pvpstart pay=1", LOCKED, [&] { Queries::pvpStartGame(true, answer()); }},
        {R"(pvpend ll=2 sc=9 tsc=8 / {"sts":[1,2]})", FREE, [&] { Queries::pvpFinishGame(fight, answer()); }},
        {"pvprwrd", FREE, [&] { Queries::pvpReward(answer()); }},
    });
}

TEST_F(Actions, OfCommunitiesRacesAndPets)
{
    *Settings::LOCALE = "en";
    const Queries::CommunityForm form = {.name = "Bakers",
                                         .description = "We & you",
                                         .language = "ru",
                                         .emblem = "1:2:3:4",
                                         .minLevel = 9,
                                         .joinType = 2,
                                         .protocol = false};
    const std::string filled = "img=1:2:3:4 lang=ru level=9 prt=0 type=2 / desc=We & you name=Bakers";
    check({
        {"cmmntinit " + filled, LOCKED, [&] { Queries::communityInit(form, answer()); }},
        {"cmmntupd id=c1 " + filled, LOCKED, [&] { Queries::communityUpdate("c1", form, answer()); }},
        {"cmmntgetscode", LOCKED, [&] { Queries::communityGenerateFriendCode(answer()); }},
        {"cmmntfinduid scode=x", LOCKED, [&] { Queries::communityFindUidByCode("x", answer()); }},
        {"cmmntfindrnd it=0 lang=ru lvl=5", BUSY,
         [&] { Queries::communityFindFriends(5, "ru", false, answer()); }},
        {"cmmntinfo id=c1", LOCKED, [&] { Queries::communityInfo("c1", answer()); }},
        {"cmmntsndrqst id=c1", LOCKED, [&] { Queries::communityRequest("c1", answer()); }},
        {"cmmntrqst r=1 ruid=7", LOCKED, [&] { Queries::communityRequestAnswer(1, "7", answer()); }},
        {"cmmntsndinvt fuid=7,8,", LOCKED, [&] { Queries::communityInvite("7,8,", answer()); }},
        {"cmmntinvt r=0 ruid=c1", LOCKED, [&] { Queries::communityInviteAnswer("c1", 0, answer()); }},
        {"cmmntenter id=c1", BUSY, [&] { Queries::communityEnter("c1", answer()); }},
        {"cmmntexit id=c1", BUSY, [&] { Queries::communityExit("c1", answer()); }},
        {"cmmntrole fid=7 role=3", LOCKED, [&] { Queries::setPartyRole("7", 3, answer()); }},
        {"cmmntlist lang=en / str=bake", FREE, [&] { Queries::communityList("bake", answer()); }},
        {"cmmntchat / text=a+b", LOCKED, [&] { Queries::communityMessage("a+b", answer()); }},
        {"cmmnttskinit id=3 its=5:1 type=2", LOCKED,
         [&] {
             Queries::communityTask("cmmnttskinit", {"3", "5:1", 2}, answer());
         }},
        {"cmmnttskbuy c=20", LOCKED, [&] { Queries::communityTask("cmmnttskbuy", {}, answer(), 20); }},
        {"cmmntrwrd", LOCKED, [&] { Queries::racingPrize("cmmntrwrd", {}, answer()); }},
        {"cmmntrwrdthr its=2||5| rwrd_win=W skip=|", LOCKED,
         [&] {
             Queries::racingPrize("cmmntrwrdthr", {"W", "|", "2||5|"}, answer());
         }},
        {"cmmntraceinfo id=c1 race_id=9", BUSY, [&] { Queries::racingInfo("c1", "9", answer()); }},
        {"cmmntraceinit aid=1 tid=6", LOCKED, [&] { Queries::racingInit(6, 1, answer()); }},
        {"raceaniminit id=1", LOCKED, [&] { Queries::animalInit(1, answer()); }},
        {"raceanimupgr id=1 type=2", LOCKED, [&] { Queries::animalUpgrade(1, 2, answer()); }},
        {"raceanimforce c=30 id=1 type=2", LOCKED, [&] { Queries::animalForce(1, 2, 30, answer()); }},
        {"raceanimupgrcalcel id=1 type=2", LOCKED, [&] { Queries::animalAbort(1, 2, answer()); }},
    });
}

TEST_F(Actions, APageShowsItsBusyScreenMoreRarely)
{
    auto build = make<BuildSettings>(BuildType::WEB, false);
    check({
        {"colluse collid=2", LOCKED, [&] { Queries::chargeCollectionRaw(2, answer()); }},
        {"cmmntraceinfo id=c1 race_id=9", BUSY, [&] { Queries::racingInfo("c1", "9", answer()); }},
    });
}

TEST_F(Actions, AReceiptMayTakeLongerThanTheRest)
{
    Http::current().setIdleTimeout(MobileSettings::IDLE_TIMEOUT);
    answerWith(Value::record(), 25);
    Queries::paymentMobile("s", "bought", Value::record(), answer());
    play(26);
    EXPECT_EQ(heard, 1);
    Queries::setPriceMobile(Value::record(), answer());
    play(26);
    EXPECT_EQ(heard, 1);
}

}
}
