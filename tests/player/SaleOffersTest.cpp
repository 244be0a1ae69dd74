#include "tests/player/PlayerTest.h"
#include "userData/bank/UserBankItem.h"
#include "userData/offers/UserOfferSales.h"
#include "userData/offers/onStart/UserOfferOff.h"

#include <gmock/gmock.h>

namespace quenbrook {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Offers that sell packs of the bank: 7 and 8 are gems, 9 is a bundle, 10 gives nothing.
class SaleOffers : public PlayerTest {
protected:
    SaleOffers()
    {
        auto pack = [](int id, const char* kind, int what) {
            return Value::record({{"id", id}, {kind, what}, {"val", 100}, {"soc_val", 4.99}});
        };
        patch({{"bank", Value::record({{"7", pack(7, "item", 2)},
                                       {"8", pack(8, "item", 2)},
                                       {"9", pack(9, "drop", 101)},
                                       {"10", pack(10, "drop", 987654)}})}});
    }

    // Fields without the offer's id.
    using Fields = std::initializer_list<ValueEntry>;
    static void tell(UserOffer& offer, Fields fields)
    {
        const std::string end = ":" + std::to_string(offer.getId());
        Value action = Value::record({{"id" + end, 1}});
        for (const auto& [name, value] : fields)
            action.set(name + end, value);
        offer.update(action);
    }
    template <typename Offer = UserOffer>
    static Ref<Offer> offer(const std::string& type, Fields fields)
    {
        Ref<UserOffer> made = UserOfferType::getByType(type)->create(1030);
        tell(*made, {{"type", type}});
        tell(*made, fields);
        return Ref<Offer>(dynamic_cast<Offer*>(made.get()));
    }
};

TEST_F(SaleOffers, GiveWhatThePriceBeforeWouldHaveBought)
{
    for (auto [bonus, amount, saved] : {std::tuple{30, 143, 30},
                                        {50, 200, 50},
                                        {99, 10000, 99},
                                        {0, 100, 0},
                                        // No price before is that high.
                                        {100, 100, 0},
                                        {-20, 100, 0}}) {
        SCOPED_TRACE(bonus);
        const Ref<UserOfferVD> sale = offer<UserOfferVD>("vd", {{"pos", 7}, {"bonus", bonus}});
        EXPECT_EQ(sale->getPack().get()->getFullMoney(), amount);
        EXPECT_EQ(sale->getPack().getPercentText(), saved);
    }
    const Ref<UserOfferVD> sale = offer<UserOfferVD>("vd", {{"pos", 7}, {"bonus", 50}});
    EXPECT_EQ(sale->getPack().getWasLabel(), "$9.00") << "in whole units";
    tell(*sale, {{"bonus", 30}});
    EXPECT_EQ(sale->getPack().get()->getFullMoney(), 200) << "the amount changes with the pack";
}

TEST_F(SaleOffers, WaitForPacksThatTheirWindowsCanShow)
{
    struct Case {
        const char* type;
        Fields fields;
        bool isComplete;
    };
    for (const auto& [type, fields, isComplete] : {Case{"m", {{"pos", 7}}, true},
                                                   {"m", {{"pos", 77}}, false},
                                                   {"sp", {{"pos", 9}}, true},
                                                   {"sp", {{"pos", 10}}, false},
                                                   {"ga", {{"pos", 9}}, true},
                                                   {"hw", {{"pos", 7}}, false},
                                                   {"ny", {{"pos", 7}}, true},
                                                   {"ny", {}, false},
                                                   {"np", {{"pos:1", 7}, {"pos:2", 8}, {"pos:3", 7}}, true},
                                                   {"np", {{"pos:1", 7}, {"pos:2", 8}}, false},
                                                   {"np", {{"pos:1", 7}, {"pos:2", 8}, {"pos:3", 9}}, false}})
        EXPECT_EQ(offer(type, fields)->isComplete(), isComplete) << type << " with " << fields.size();
}

TEST_F(SaleOffers, TakeTheirPacksFromTheLatestReply)
{
    auto ids = [](const auto& packs) {
        std::vector<std::string> found;
        for (const Ref<UserBankItem>& pack : packs)
            found.push_back(pack->getId());
        return found;
    };
    const auto three = offer<UserOfferSaleNP>("np", {{"pos:1", 7}, {"pos:2", 7}, {"pos:3", 7}});
    tell(*three, {{"pos:1", 7}, {"pos:2", 8}, {"pos:3", 7}});
    EXPECT_THAT(ids(three->getBankItems()), ElementsAre("7", "8", "7"));

    const auto noAds = offer<UserOfferNA>("na", {{"pos:1", 7}, {"pos:3", 9}});
    EXPECT_THAT(ids(noAds->getBankItems()), ElementsAre("7", "9"));
    tell(*noAds, {});
    EXPECT_THAT(ids(noAds->getBankItems()), IsEmpty());
}

TEST_F(SaleOffers, EndAndAreNamedByTheirKind)
{
    struct Case {
        const char* type;
        int pack;
        int seconds;
        const char* name;
    };
    for (auto [type, pack, seconds, name] : {Case{"m", 7, 100, "@offer_title_type_m"},
                                             {"po", 7, 50, "@offer_title_1030"},
                                             {"po2", 9, 50, "@offer_title2_1030"},
                                             {"rp", 7, 100, "@offer_title_type_rp"}}) {
        SCOPED_TRACE(type);
        const Ref<UserOffer> sale =
            offer(type, {{"pos", pack}, {"tm", NOW + 100}, {"login_show_time", NOW + 50}});
        EXPECT_EQ(sale->getTimeLeft(), seconds);
        EXPECT_EQ(sale->getName(), name);
    }
}

}
}
