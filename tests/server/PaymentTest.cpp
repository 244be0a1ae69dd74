/*
 * Sends sealed purchase receipts to a test server and checks the replies and the player's stocks
 * afterwards. A receipt is a JSON text with its seal; receipt makes it, send posts it as AMF3, and
 * count asks the server what the player then has. The fixture gives the server the key that
 * receipt seals with. The server remembers orders, so a new purchase needs an order id of its own.
 * Tests let time pass by changing now.
 */
#include "platform/data/Amf3.h"
#include "platform/data/Base64.h"
#include "platform/data/Digest.h"
#include "platform/data/Json.h"
#include "server/player/Player.h"
#include "tests/server/ServerTest.h"

namespace quenbrook::server {
namespace {

constexpr int DAY = 86400;

class PaymentTest : public ServerTest {
protected:
    // The members are initialised first, so the player signs up and is counted before the key is
    // set. The server takes changed settings at a restart, after which the client has to be
    // pointed at address again.
    PaymentTest()
    {
        settings.storeKey = "store";
        restart();
        player.moveTo(address);
    }

    // What the phone's store gives for a purchase.
    static Value receipt(const std::string& order, const std::string& product,
                         const std::string& key = "store")
    {
        // Written once and used twice, because the seal is over exactly these characters and data
        // must carry the same ones.
        const std::string data =
            Json::write(Value::record({{"orderId", order}, {"productId", product}, {"purchaseState", 0}}));
        return Value::record({{"sign", Digest::seal(data, key)}, {"data", data}});
    }
    static Value send(TestClient& client, const Value& receipt, const std::string& action = "payment")
    {
        return client.act(action, {}, std::string(textOf(Amf3::encode(receipt))));
    }
    // Asking has an effect of its own: the first info request of a day also pays out a daily pack.
    static int count(TestClient& client, int item)
    {
        return client.act("info")["user"]["items"][item].toInt();
    }

    // Into the player's record, which it answers.
    Bytes write(const char* key, const Value& value)
    {
        Store store(settings.data);
        const int64_t id = std::stoll(player.player);
        // const covers only the handle: set on what [] returns changes the record that is saved
        // and encoded below.
        const Value record = store.loadPlayer(id);
        record["user"].set(key, value);
        store.savePlayer(id, record);
        return Amf3::encode(record);
    }

    // Has to stand before the next member, whose initialiser already sends a request through it.
    TestClient player = newPlayer();
    const int before = count(player, GEMS);
};

TEST_F(PaymentTest, APurchaseCountsOnceWhoeverBringsIt)
{
    const Value first = send(player, receipt("A1", "qdm_2"));
    EXPECT_EQ(first["payment"][GEMS].toInt(), 100);
    EXPECT_EQ(first["user"]["items"][GEMS].toInt(), before + 100);

    // The same request again, the same receipt in a later one, and from other devices and players.
    EXPECT_EQ(player.repeat()["payment"][GEMS].toInt(), 100);
    TestClient other = newPlayer();
    const int ofOther = count(other, GEMS);
    // The restart shows that used orders are kept with the saved data and not just in memory.
    restart();
    player.moveTo(address);
    other.moveTo(address);
    for (TestClient* client : {&player, &other}) {
        const Value again = send(*client, receipt("A1", "qdm_2"));
        EXPECT_FALSE(again.has("error"));
        EXPECT_FALSE(again.has("payment"));
        EXPECT_EQ(again["user"]["items"][GEMS].toInt(), client == &player ? before + 100 : ofOther)
            << "who missed the answer hears of it now";
    }
    EXPECT_EQ(count(player, GEMS), before + 100);
    EXPECT_EQ(count(other, GEMS), ofOther);

    send(player, receipt("A2", "qdm_2"));
    EXPECT_EQ(count(player, GEMS), before + 200);
}

TEST_F(PaymentTest, OnlyTheStoresReceiptsCount)
{
    const Value good = receipt("B1", "qdm_2");
    const Value changed = Value::record({{"sign", good["sign"]}, {"data", receipt("B1", "qdm_7")["data"]}});
    const Value unsignedOne = Value::record({{"sign", ""}, {"data", good["data"]}});
    // In turn: another product under the old seal, no seal, a wrong key, two unknown products, no
    // order, no data, and a value that isn't even a record.
    for (const Value& wrong :
         {changed, unsignedOne, receipt("B1", "qdm_2", "guessed"), receipt("B1", "qdm_999"),
          receipt("B1", "other_2"), receipt("", "qdm_2"), Value::record({{"sign", ""}}), Value(7)}) {
        const Value reply = send(player, wrong);
        EXPECT_TRUE(reply.has("error")) << Json::write(wrong);
        EXPECT_FALSE(reply.has("payment"));
    }
    EXPECT_EQ(count(player, GEMS), before);
    EXPECT_TRUE(send(player, good).has("payment")) << "wrong ones don't use the order up";

    // Those of the other system come in one text.
    const std::string text = Json::write(Value::record(
        {{"signature", receipt("B2", "qdm_2")["sign"]}, {"signedData", receipt("B2", "qdm_2")["data"]}}));
    const Value ios = Value::record({{"sign", Value()}, {"data", Base64::encode(bytesOf(text))}});
    EXPECT_TRUE(send(player, ios, "payment_ios").has("payment"));

    settings.storeKey = "";
    restart();
    player.moveTo(address);
    EXPECT_TRUE(send(player, receipt("B3", "qdm_2", "")).has("error")) << "a server without the store's key";

    settings.takesUnsignedReceipts = true;
    restart();
    player.moveTo(address);
    EXPECT_TRUE(send(player, unsignedOne).has("payment"));
}

// A record that is full takes nothing more, and the purchase must not be lost by that.
TEST_F(PaymentTest, WhatCouldNotBeGivenIsStillOwed)
{
    // The record has room for 262144 bytes. Filled to a few bytes below that, it can still be
    // saved but has no space left for a purchase.
    const size_t room = 256 << 10, used = write("filling", "").size();
    write("filling", std::string(room - used - 10, 'x'));
    EXPECT_TRUE(send(player, receipt("C1", "qdm_2")).has("error"));
    write("filling", "");
    // The same order pays now, so the refused attempt must not have marked it as used.
    EXPECT_TRUE(send(player, receipt("C1", "qdm_2")).has("payment"));
    EXPECT_EQ(count(player, GEMS), before + 100);
}

TEST_F(PaymentTest, PresentsForAGuildAreSoldToItsMembersOnly)
{
    const auto isListed = [this](int pack) { return player.act("info")["user"]["bank"][pack].has("show"); };
    EXPECT_TRUE(isListed(3));
    EXPECT_FALSE(isListed(9));
    write("level", 20);
    player.act("cmmntenter", {{"id", "801"}});
    EXPECT_TRUE(isListed(9));
}

TEST_F(PaymentTest, PacksGiveWhatTheyPromise)
{
    // A bundle, and VIP from now on, which then adds to packs of gems.
    const int hammers = count(player, 101);
    const Value basket = send(player, receipt("D1", "qdm_34"));
    EXPECT_EQ(basket["payment"].size(), 4u);
    EXPECT_EQ(basket["user"]["items"][101].toInt(), hammers + 2);
    const Value vip = send(player, receipt("D2", "qdm_12"));
    EXPECT_EQ(vip["user"]["buff"]["vip"]["tm"].toInt(), static_cast<int>(now) + 14 * DAY);
    // qdm_1 gives 50 gems by itself, as the end of this test shows; the VIP of qdm_12 adds a
    // fifth, 50 + 10.
    EXPECT_EQ(send(player, receipt("D3", "qdm_1"))["payment"][GEMS].toInt(), 60);

    // Ten gems a day for thirty days; who stays away loses none. Adverts between levels, which begin with
    // level 15, don't come back to who has paid.
    write("level", 20);
    int gems = count(player, GEMS);
    const Value daily = send(player, receipt("D4", "qdm_8"));
    EXPECT_EQ(daily["payment"][GEMS].toInt(), 10);
    EXPECT_EQ(daily["user"]["bank"][8]["days_pass"].toInt(), 1);
    EXPECT_EQ(count(player, GEMS), gems += 10);
    for (int day = 2; day <= 31; ++day) {
        // Day 5 comes after a gap of four days and still pays only 10. Days are counted by logins,
        // so the pack lasts beyond thirty calendar days.
        now += (day == 5 ? 4 : 1) * DAY;
        const Value login = player.act("info");
        EXPECT_EQ(login["payment_drop"][GEMS].toInt(), day <= 30 ? 10 : 0) << day;
        EXPECT_EQ(player.act("info").has("payment_drop"), false);
    }
    // The first 10 are in gems already; days 2 to 30 bring 29 * 10, and day 31 brings none.
    EXPECT_EQ(count(player, GEMS), gems + 290);

    for (const auto& [place, count] : player.act("info")["user"]["adverts"].entries())
        EXPECT_EQ(count.toInt() > 0, Value(place).toInt() < 100) << place;

    // The better VIP outlives a lesser one that the store brings late.
    send(player, receipt("D5", "qdm_11"));
    const Value both = send(player, receipt("D6", "qdm_13"))["user"]["buff"]["vip"];
    EXPECT_EQ(both["it"].toInt(), 171);
    // The times of both purchases add up in one buff, 37 days under item 171.
    EXPECT_EQ(both["tm"].toInt(), static_cast<int>(now) + (30 + 7) * DAY);

    // It ends while the player is in the store.
    now = both["tm"].toInt() + 300;
    // Five minutes after its end the VIP still counts, 50 + 15 gems; after ten it doesn't.
    EXPECT_EQ(send(player, receipt("D7", "qdm_1"))["payment"][GEMS].toInt(), 65);
    now += 300;
    EXPECT_EQ(send(player, receipt("D8", "qdm_1"))["payment"][GEMS].toInt(), 50);
}

}
}
