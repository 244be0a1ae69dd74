#include "localization/Localization.h"
#include "otherutils/TextFormating.h"
#include "otherutils/Utils.h"
#include "platform/base/Dates.h"

#include <gtest/gtest.h>

#include <cmath>

namespace quenbrook {
namespace {

class Texts : public testing::Test {
protected:
    void load(std::string key, std::string text, std::string_view locale = {})
    {
        Localization::init(Value::record({{std::move(key), std::move(text)}}), locale);
    }

    RunScope run;
};

TEST_F(Texts, FillPlaceholdersOnceAndDropTheRest)
{
    load("greeting", "Hello @1, you have @2 coins");
    load("twice", "@1 and @1");
    load("level", "Level @12");
    load("apart", "@@123");
    load("lines", "one\\ntwo");

    EXPECT_EQ($("greeting", "Ann", 5), "Hello Ann, you have 5 coins");
    EXPECT_EQ($("twice", "x"), "x and ");
    EXPECT_EQ($("level"), "Level 2");
    EXPECT_EQ($("apart"), "3");
    EXPECT_EQ($("lines", "surplus"), "one\ntwo");
    load("swapped", "@2 invites @1");
    EXPECT_EQ($("swapped", "@2", "Tom@1"), "Tom@1 invites @2") << "names are no templates";
    EXPECT_EQ($("missing"), "@missing");
    EXPECT_EQ($(""), "");
}

TEST_F(Texts, PickOneOfTheirVariants)
{
    load("tip", "a|b|c");
    std::map<std::string, int> seen;
    for (int i = 0; i < 4000; ++i)
        ++seen[$("tip")];
    EXPECT_NEAR(seen["a"], 1000, 150);
    EXPECT_NEAR(seen["b"], 2000, 150);
    EXPECT_NEAR(seen["c"], 1000, 150);
}

TEST_F(Texts, LaterOnesReplaceEarlierOnesUnlessTheyAreEmpty)
{
    load("key", "old");
    load("key", "");
    EXPECT_EQ($("key"), "old");
    load("key", "new");
    EXPECT_EQ($("key"), "new");
}

TEST_F(Texts, OfLanguagesWithoutSpacesCanBeBroken)
{
    load("ja", "一二三。四五六七八九十一二三四五", "ja");
    EXPECT_EQ($("ja"), "一二三。 四五六七八九十一二三四五");
    load("long", "一二三四五六七八九十一二三四", "ja");
    EXPECT_EQ($("long"), "一二三四五六七八九十一二 三四");
    load("mark", "一二三四五六七八九十一二。 三", "zh");
    EXPECT_EQ($("mark"), "一二三四五六七八九十一二。 三");
}

TEST_F(Texts, KeysAreReportedOncePerRun)
{
    *Localization::COUNT_LANG = true;
    $("a"), $("a"), $("b");
    EXPECT_EQ(Localization::newKeys(), (std::vector<std::string>{"a", "b"}));
    Localization::onSendCount();
    $("a");
    EXPECT_TRUE(Localization::newKeys().empty());
}

TEST_F(Texts, CountsTakeTheRightWord)
{
    for (const char* form : {"_one", "_four", "_many"}) {
        load(std::string("moves") + form, form);
        load(std::string("day") + form, form);
    }
    const std::map<int, std::string> words = {{1, "_one"},   {2, "_four"},  {5, "_many"},
                                              {11, "_many"}, {12, "_many"}, {21, "_one"},
                                              {22, "_four"}, {25, "_many"}, {111, "_many"}};
    for (const auto& [count, word] : words)
        EXPECT_EQ(TextFormating::countText("moves", count, false), word) << count;
    EXPECT_EQ(TextFormating::countText("moves", 2), "2 _four");
    EXPECT_EQ(TextFormating::getDaysLeftText(11), "_many");
    EXPECT_EQ(TextFormating::getDaysLeftText(21), "_one");
    EXPECT_EQ(TextFormating::getSplitedNumber(1234567), "1,234,567");
    EXPECT_EQ(TextFormating::getSplitedNumber(123), "123");
}

TEST_F(Texts, TimesReadLikeClocksOrLikeWords)
{
    for (const char* unit : {"d", "h", "m", "s"})
        load(unit, std::string("@1") + unit);

    EXPECT_EQ(TextFormating::getNumericTime(3725), "01:02:05");
    EXPECT_EQ(TextFormating::getNumericTime(125, false), "02:05");
    EXPECT_EQ(TextFormating::getNumericTime(3725, false), "01:02:05");
    EXPECT_EQ(TextFormating::getNumericTime(30, true, false), "00:01");
    EXPECT_EQ(TextFormating::getNumericTime(TextFormating::ENDLESS), "∞");

    EXPECT_EQ(TextFormating::getCharNumericTime(90065), "1d 1h 1m 5s");
    EXPECT_EQ(TextFormating::getCharNumericTime(90065, true, "", 2), "1d 1h");
    EXPECT_EQ(TextFormating::getCharNumericTime(0), "0s");
    EXPECT_EQ(TextFormating::getCharNumericTime(59, false), "0m");
    EXPECT_EQ(TextFormating::getCharNumericTime(60, true, "#FF"), "<font color='#FF'>1</font>m");

    EXPECT_EQ(TextFormating::getDayLeft(-5), 0);
    EXPECT_EQ(TextFormating::getDayLeft(86400), 1);
    EXPECT_EQ(TextFormating::getDayLeft(86401), 2);
    LocalDate date{.year = 2024, .month = 2, .day = 5, .weekday = 2, .hours = 9, .minutes = 7, .seconds = 0};
    EXPECT_EQ(TextFormating::getFormatedDate(date, true), "05.03.2024 09:07");
}

TEST_F(Texts, PricesCarryTheirCurrency)
{
    struct Case {
        double value;
        const char* currency;
        bool needFract;
        const char* shown;
    };
    const Case cases[] = {
        {1.99, "usd", true, "$1.99"},    {1.99, "SEK", true, "1.99kr"},  {199.99, "EUR", true, "€199.99"},
        {199.49, "EUR", true, "€199"},   {150, "EUR", true, "€150"},     {1234.56, "RUB", true, "1235pyб"},
        {12.34, "USD", false, "$12"},    {0, "USD", false, "$0"},        {0, "USD", true, "$"},
        {1.99, "BHD", true, "1.99 BHD"}, {75, "xyz", true, "75.00 XYZ"}, {3, "UYU", true, "$U3.00"},
    };
    for (const Case& price : cases)
        EXPECT_EQ(TextFormating::getCurrencyText(price.value, price.currency, 1, price.needFract),
                  price.shown);
    EXPECT_EQ(TextFormating::getCurrencyText(75, "xyz", 0.5), "37.50 XYZ");
}

TEST(Utils, ReadsVersionsNamesAndNumbers)
{
    EXPECT_EQ(Utils::versionToInt("1.10.3"), 110003);
    EXPECT_EQ(Utils::versionToInt("1.2.3.4"), 102003);
    EXPECT_EQ(Utils::versionToInt("1.2.x"), 102000);
    EXPECT_EQ(Utils::versionToInt("99999.0.0"), 9'999'900'000);
    EXPECT_EQ(Utils::versionToInt("2.0"), 0);
    EXPECT_EQ(Utils::versionToInt(""), 0);

    EXPECT_EQ(Utils::getFileName("a/b/c.tar.gz"), "c.tar");
    EXPECT_EQ(Utils::getFileName("plain"), "plain");
    EXPECT_EQ(Utils::getExtensionFromUrl("http://x.com/a/pic.png?v=1.2/3"), "png");
    EXPECT_EQ(Utils::getExtensionFromUrl("http://x.com/pic"), "");

    EXPECT_EQ(Utils::getNumberFromString("price 12,5 or 7"), 12.5);
    EXPECT_EQ(Utils::getNumberFromString("1 299,00 ₽", true), 1299);
    EXPECT_TRUE(std::isnan(Utils::getNumberFromString("none")));
    EXPECT_EQ(Utils::getSubstrBetween("a(b)(c) d", "(", ")"), "c");
}

}
}
