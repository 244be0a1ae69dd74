/*
 * Checks how bank records from replies become packs: which ones are kept and found, and how their
 * amount, bonus, name and price labels are worked out. Most tests patch in a single pack through
 * one helper and read it straight back. Prices come from the in-app products where the store has
 * the pack, and otherwise from the fields of the record.
 */
#include "global/mobile/Mobile.h"
#include "staticData/StaticData.h"
#include "staticData/drops/Drops.h"
#include "tests/player/PlayerTest.h"
#include "userData/bank/BankItem.h"
#include "userData/bank/UserBank.h"
#include "userData/bank/UserBankItem.h"

namespace quenbrook {
namespace {

// The packs that are sold for real money, as replies bring them.
class Bank : public PlayerTest {
protected:
    explicit Bank(int buildType = BuildType::MOBILE_LOCAL) : PlayerTest(buildType) {}

    // Replaces the whole bank with one pack of id 7. The given fields are set after the defaults,
    // so they override them, and an empty Value blanks a default. The bank owns the result, so
    // take a Ref if the pack must outlive the next bank record.
    static UserBankItem& pack(std::initializer_list<ValueEntry> fields)
    {
        Value record = Value::record({{"id", 7}, {"item", 2}, {"val", 100}});
        for (const auto& [key, value] : fields)
            record.set(key, value);
        patch({{"bank", Value::record({{"7", record}})}});
        return *player().getBank()->getById("7");
    }
    // The tier is the id plus one, so position 13 has tier 14 and the two can't be mixed up in a
    // check.
    static Value positions(std::initializer_list<int> ids)
    {
        Value made = Value::record();
        for (int id : ids)
            made.set(id, Value::record({{"tier", id + 1}}));
        return made;
    }
};

TEST_F(Bank, KeepsThePacksOfTheLastReplyAndTheFirstPositions)
{
    // An empty record doesn't count as the first positions: 12 and 13 are still accepted after it,
    // and 14 is then ignored.
    patch({{"bank_pos", Value::record()}});
    patch({{"bank_pos", positions({12, 13})}});
    patch({{"bank_pos", positions({14})}});
    ASSERT_EQ(UserBank::getAllPositions().size(), 2u);
    EXPECT_EQ(UserBank::getPositionById("13")->tier, 14);
    EXPECT_FALSE(UserBank::getPositionById("14"));

    const Ref<UserBankItem> first = Ref(&pack({}));
    // A reply without a bank key leaves the packs alone and even keeps the same object, while the
    // empty bank record below removes them.
    patch({{"level", 6}});
    EXPECT_EQ(player().getBank()->getById("7"), first.get());
    patch({{"bank", Value::record()}});
    EXPECT_FALSE(player().getBank()->getById("7"));
    EXPECT_EQ(first->getCount(), 100) << "whoever shows it goes on showing it";
}

TEST_F(Bank, FindsPacksByWhatTheySell)
{
    patch({{"bank", Value::record({
                        {"1", Value::record({{"id", 1}, {"item", 2}, {"soc_val", 0.99}, {"show", 2}})},
                        {"2", Value::record({{"id", 2}, {"item", 2}, {"soc_val", 4.99}, {"show", 1}})},
                        {"3", Value::record({{"id", 3}, {"item", 2}, {"soc_val", 1.99}})},
                        {"4", Value::record({{"id", 4}, {"item", 171}, {"drop", 101}})},
                        {"5", Value::record({{"item", 171}, {"show", 3}})},
                    })}});
    const UserBank& bank = *player().getBank();
    auto ids = [&](bool forBank) {
        std::string found;
        for (const Ref<UserBankItem>& pack : bank.getAllByItemId(2, forBank))
            found += pack->getId();
        return found;
    };
    // The dearest comes first: 4.99, 1.99, 0.99. For the bank, pack 3 drops out because it has no
    // show value.
    EXPECT_EQ(ids(false), "231");
    EXPECT_EQ(ids(true), "21");
    EXPECT_FALSE(bank.getByItem(items().getVipGold())) << "a bundle, and a record without an id";
    EXPECT_FALSE(bank.getByItem(nullptr));
    EXPECT_EQ(bank.getById("4")->getBuyDrop()->getId(), 101);
}

TEST_F(Bank, AddsWhatBuffsAndOffersGive)
{
    const Value end = NOW + 100;
    EXPECT_EQ(pack({{"use_buff", 1}}).getFullMoney(), 100);
    patch({{"buff", Value::record({{"vip", Value::record({{"it", 171}, {"tm", end}, {"val2", 0.1}})}})}});
    // The buff's 0.1 of 100 gives 10, and only to a pack with use_buff.
    EXPECT_EQ(pack({{"use_buff", 1}}).getBonus(), 10);
    EXPECT_EQ(pack({}).getBonus(), 0);
    EXPECT_EQ(pack({{"bonus_val", 25}}).getFullMoney(), 125);

    UserBankItem& offered = pack({{"use_buff", 1}});
    offered.setBonusCount(50);
    // The offer's 50 replaces the buff's 10 and is not added to it. The bonus for another amount
    // still follows the buff: 0.1 of 200 is 20.
    EXPECT_EQ(offered.getBonus(), 50);
    EXPECT_EQ(offered.getItemBonus(200), 20);
}

TEST_F(Bank, TellsDaysPeriodsAndBadges)
{
    // Without days_pass nothing is left, although the pack has 30 days.
    EXPECT_EQ(pack({{"days", 30}}).getDaysLeft(), 0);
    EXPECT_EQ(pack({{"days", 30}, {"days_pass", 4}}).getDaysLeft(), 26);
    EXPECT_TRUE(pack({{"period", 604800}}).isSubscription());
    EXPECT_FALSE(pack({}).isSubscription());
    EXPECT_TRUE(pack({{"best", 1}}).isHit());
    EXPECT_TRUE(pack({{"best", 2}}).isBest());
    EXPECT_FALSE(pack({{"best", 3}}).isBest());
}

TEST_F(Bank, NamesPacks)
{
    // The word form follows the last digits: 21 goes with one, 3 with four, but 12 with many in
    // spite of its final 2.
    for (auto [count, name] :
         {std::pair{21, "21 @money2_one"}, {12, "12 @money2_many"}, {3, "3 @money2_four"}})
        EXPECT_EQ(pack({{"val", count}}).getName(), name);
    EXPECT_EQ(pack({{"item", 101}, {"val", 3}}).getName(), items().getById(101)->getName() + " x3");
    EXPECT_EQ(pack({{"drop", 101}}).getName(), "bank_item_7");
}

TEST_F(Bank, TellsTheStoresPriceAndTheFormerOne)
{
    patch({{"bank_pos", positions({7})}});
    Mobile::getInAppProducts()->init();
    // The store of tests sells everything for 3.99.
    EXPECT_EQ(pack({{"soc_val", 4.99}}).getLabel(), "$3.99");
    // The former price is the present one divided by what the sale leaves: 3.99 / 0.75 = 5.32.
    for (auto [sale, former] : {std::pair{0, "$3.99"}, {25, "$5.32"}, {50, "$7.98"}})
        EXPECT_EQ(pack({{"sale", sale}}).getWasLabel(), former) << sale;
    // A sale of 100 leaves nothing to divide by, so there is no former price.
    EXPECT_EQ(pack({{"sale", 100}}).getWasLabel(), "");
    // Seasons take off whole units.
    for (auto [percent, former] : {std::pair{0, "$3.00"}, {25, "$5.00"}, {50, "$7.00"}})
        EXPECT_EQ(pack({}).getLabelBeforeSale(percent), former) << percent;
}

TEST_F(Bank, PricesAPackInTheNetworksMoneyWhereTheStoreLacksIt)
{
    EXPECT_EQ(pack({{"soc_val", 4.99}, {"old_value", 6.49}}).getLabel(), "$4.99");
    EXPECT_EQ(pack({{"soc_val", 4.99}, {"old_value", 6.49}}).getWasLabel(), "$6.49");
    // With neither an amount nor a soc_val there is no price to show, and both labels are empty.
    UserBankItem& without = pack({{"val", Value()}});
    EXPECT_EQ(without.getLabel(), "");
    EXPECT_EQ(without.getWasLabel(), "");
    EXPECT_EQ(without.getCount(), 0);
}

}
}
