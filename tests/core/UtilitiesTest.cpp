#include "core/buildSettings/BuildSettings.h"
#include "global/Season.h"
#include "platform/base/Disposable.h"
#include "platform/base/Run.h"
#include "utils/Bezye.h"
#include "utils/MathExt.h"
#include "utils/ObjectsCacher.h"

#include <gtest/gtest.h>

namespace quenbrook {
namespace {

TEST(BuildSettings, TellsWhereTheGameRuns)
{
    RunScope run;
    struct Case {
        int type;
        bool isMobile, isLocal, isLocalParts;
        const char* serverSN;
    };
    const Case cases[] = {
        {BuildType::WEB_LOCAL, false, true, true, "wtf"},
        {BuildType::WEB, false, false, false, "wtf"},
        {BuildType::MOBILE_ANDROID, true, false, true, "and"},
        {BuildType::MOBILE_IOS, true, false, true, "ios"},
        {BuildType::MOBILE_LOCAL, true, true, true, "wtf"},
    };
    for (const Case& build : cases) {
        Ref<BuildSettings> settings = make<BuildSettings>(build.type);
        EXPECT_EQ(BuildSettings::current(), settings.get());
        EXPECT_EQ(settings->isMobile(), build.isMobile) << build.type;
        EXPECT_EQ(settings->isLocal(), build.isLocal) << build.type;
        EXPECT_EQ(settings->isLocalParts(), build.isLocalParts) << build.type;
        EXPECT_EQ(settings->getServerSN(), build.serverSN) << build.type;
    }
}

TEST(Season, RenamesOnlyWhatHasANewYearsLook)
{
    RunScope run;
    Season::init({});
    EXPECT_EQ(Season::getChipAnimName(1003), "gameobject_1003");
    Season::init({{"season", "1"}});
    EXPECT_EQ(Season::getChipAnimName(1003), "gameobject_1003_ny");
    EXPECT_EQ(Season::getChipAnimName(1), "gameobject_1");
    EXPECT_EQ(Season::getChestAnim(2), "chest_ny_2_1");
    Season::init({{"season", "2"}});
    EXPECT_EQ(Season::getChestAnim(2), "chest_2_1");
}

TEST(MathExt, ClampedLinesKeepTheirEnds)
{
    auto size = MathExt::clampLine(1730, 256, 2310, 270);
    EXPECT_EQ(size(1000), 256);
    EXPECT_DOUBLE_EQ(size(2020), 263);
    EXPECT_EQ(size(3000), 270);
    EXPECT_THROW(MathExt::clampLine(0, 5, 1, 1)(0), std::invalid_argument);
}

TEST(MathExt, FindsCloseTimesInARow)
{
    std::vector<double> times = {0, 0.4, 0.9, 5};
    EXPECT_TRUE(MathExt::isCountInInterval(3, 1.0, times));
    EXPECT_FALSE(MathExt::isCountInInterval(3, 0.5, times));
    EXPECT_FALSE(MathExt::isCountInInterval(5, 100, times));
}

TEST(Bezye, RunsThroughItsEnds)
{
    Bezye curve({0, 0}, {50, 100}, {100, 0});
    EXPECT_EQ(curve.get(0), (Point{0, 0}));
    EXPECT_EQ(curve.get(0.5), (Point{50, 50}));
    EXPECT_EQ(curve.get(1), (Point{100, 0}));
    EXPECT_NEAR(Bezye({0, 0}, {30, 40}, {60, 80}).getLength(), 100, 1e-9);
}

class Effect : public Disposable {
public:
    explicit Effect(int number) : number(number) {}
    void removeFromParent() { isShown = false; }

    const int number;
    bool isShown = true;
    int reuses = 0;
};

TEST(ObjectsCacher, GivesTheLastReturnedObjectFirst)
{
    RunScope run;
    int made = 0;
    ObjectsCacher<Effect> pool([&made] { return make<Effect>(++made); },
                               [](Effect& effect) { ++effect.reuses; }, {.oneType = 2, .types = 1});
    Ref<Effect> a = pool.popFromCacheOrCreate("blink"), b = pool.popFromCacheOrCreate("blink"),
                c = pool.popFromCacheOrCreate("blink");
    EXPECT_TRUE(pool.tryPushToCache("blink", a, true));
    EXPECT_TRUE(pool.tryPushToCache("blink", b, true));
    EXPECT_FALSE(a->isShown || a->isDisposed());

    EXPECT_FALSE(pool.tryPushToCache("blink", c, true));
    EXPECT_TRUE(c->isDisposed());

    EXPECT_EQ(pool.popFromCacheOrCreate("blink"), b);
    EXPECT_EQ(pool.popFromCacheOrCreate("blink"), a);
    EXPECT_EQ(pool.popFromCacheOrCreate("blink")->number, 4);
    EXPECT_EQ(a->reuses, 1);

    Ref<Effect> other = make<Effect>(0);
    EXPECT_FALSE(pool.tryPushToCache("glow", other)) << "its one type is taken";
    EXPECT_FALSE(other->isDisposed());
}

TEST(ObjectsCacher, TakesAnObjectBackOnce)
{
    RunScope run;
    ObjectsCacher<Effect> pool([] { return make<Effect>(0); });
    Ref<Effect> effect = make<Effect>(1);
    EXPECT_TRUE(pool.tryPushToCache("blink", effect));
    EXPECT_TRUE(pool.tryPushToCache("blink", effect));
    EXPECT_EQ(pool.getAllCachedCount(), 1);
    EXPECT_EQ(pool.clearCache().size(), 1u);

    pool.setEnabledCache(false);
    EXPECT_FALSE(pool.tryPushToCache("blink", effect, true));
    EXPECT_TRUE(effect->isDisposed());
}

}
}
