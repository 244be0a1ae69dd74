/*
 * Checks that an ImageLoader reports the outcome of each source with one event, and how loaders
 * share pictures through a cache. A fake transport answers two addresses, with a small picture and
 * with bytes that are none. load() starts a loader whose events go to the log, and wait() runs the
 * loop until something is heard, then hands the log over.
 */
#include "platform/controls/ImageLoader.h"
#include "platform/data/PictureEncoder.h"
#include "platform/display/Image.h"
#include "tests/kit/FakeTransport.h"
#include "tests/kit/ScreenTest.h"

#include <gmock/gmock.h>

using namespace quenbrook;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class ImageLoaderTest : public ScreenTest {
protected:
    ImageLoaderTest()
    {
        server = &FakeTransport::install();
        // Four bytes for each of 6 by 4 pixels, the size expected of the texture later.
        Bytes pixels(6 * 4 * 4, 200);
        server->answer("avatar", {.body = std::string(textOf(PictureEncoder::png(6, 4, pixels)))});
        server->answer("broken", {.body = "no picture"});
    }

    // The listeners are added before validate(), which begins the loading, so that no event is
    // missed. Without a cache the loader works alone.
    Ref<ImageLoader> load(std::string address, Ref<TextureCache> cache = nullptr)
    {
        auto loader = make<ImageLoader>();
        for (const char* type : {ImageLoader::COMPLETE, ImageLoader::IO_ERROR, ImageLoader::SECURITY_ERROR})
            loader->addEventListener(type, Callback([this](Event& event) { log.push_back(event.type); }));
        loader->setTextureCache(std::move(cache));
        loader->setSource(std::move(address));
        loader->validate();
        return loader;
    }
    std::vector<std::string> wait()
    {
        // Nothing may have been told yet: events come later, not from within validate().
        EXPECT_THAT(log, IsEmpty());
        runtime->loop().runUntil([&] { return !log.empty(); }, 5);
        // A little longer than the first event needs, so that a second one would be noticed too.
        play(0.1);
        return std::exchange(log, {});
    }

    FakeTransport* server;
    std::vector<std::string> log;
};

TEST_F(ImageLoaderTest, OneEventFollowsEachSource)
{
    auto loader = load("http://faces/avatar");
    EXPECT_THAT(wait(), ElementsAre("complete"));
    auto* image = dynamic_cast<Image*>(loader->getChildAt(0));
    ASSERT_TRUE(image);
    EXPECT_EQ(image->texture()->width(), 6);
    EXPECT_EQ(loader->getBounds(loader.get()), (Rectangle{0, 0, 6, 4}));

    loader->setSource("http://faces/broken");
    loader->validate();
    // The old picture goes as soon as the new source is taken, before its answer is known.
    EXPECT_EQ(loader->numChildren(), 0);
    EXPECT_THAT(wait(), ElementsAre("ioError"));
    loader = load("http://faces/missing");
    EXPECT_THAT(wait(), ElementsAre("ioError"));
    loader = load("img/missing.png");
    EXPECT_THAT(wait(), ElementsAre("ioError"));
    loader = load("file:///etc/passwd");
    EXPECT_THAT(wait(), ElementsAre("securityError"));

    loader = load("http://faces/broken");
    // The source is replaced while the first still loads. One "complete" must follow, and no error
    // from the address given up.
    loader->setSource(Texture::fromColor(3, 3, 0));
    loader->validate();
    EXPECT_EQ(loader->numChildren(), 1);
    EXPECT_THAT(wait(), ElementsAre("complete"));
    loader = load("http://faces/avatar");
    // Disposed of before the answer comes, the loader has to stay silent.
    loader->dispose();
    play(0.5);
    EXPECT_THAT(log, IsEmpty());
}

TEST_F(ImageLoaderTest, ACacheSharesAndDropsOnlyIdlePictures)
{
    // Room for two pictures, while the test uses three.
    auto cache = make<TextureCache>(2);
    std::vector<Ref<ImageLoader>> shown;
    for (int i = 0; i < 3; ++i) {
        shown.push_back(load("http://faces/avatar" + std::to_string(i), cache));
        shown.push_back(load("http://faces/avatar" + std::to_string(i), cache));
        EXPECT_THAT(wait(), ElementsAre("complete", "complete"));
    }
    // Three requests for six loaders: the second of each pair asks while the first is still
    // waiting, and shares its answer.
    EXPECT_EQ(server->sent.size(), 3u);

    // From the cache the picture is there at once; the event comes later all the same.
    shown.push_back(load("http://faces/avatar0", cache));
    EXPECT_EQ(shown.back()->numChildren(), 1);
    EXPECT_THAT(wait(), ElementsAre("complete"));

    // Picture 0 has one more loader, the last in the row, so the pictures become idle in the order
    // 1, 2, 0. With room for two, 1 has been idle longest and goes.
    for (const Ref<ImageLoader>& loader : shown)
        loader->dispose();
    std::vector<bool> kept;
    for (int i = 0; i < 3; ++i)
        kept.push_back(cache->hasTexture("http://faces/avatar" + std::to_string(i)));
    // Picture 0 was given back last.
    EXPECT_THAT(kept, ElementsAre(true, false, true));

    load("http://faces/broken", cache);
    EXPECT_FALSE(cache->hasTexture("http://faces/broken"));
}

}
