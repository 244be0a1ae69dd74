#include "platform/base/EventDispatcher.h"
#include "platform/base/Promise.h"
#include "platform/net/Http.h"
#include "platform/tween/DelayedCalls.h"
#include "platform/tween/Tween.h"
#include "tests/kit/AppTest.h"
#include "tests/kit/FakeTransport.h"

namespace quenbrook {
namespace {

using Owners = AppTest;

TEST_F(Owners, TakeWhateverWaitsForThemAlong)
{
    FakeTransport::install().answer("", {.delay = FakeTransport::NEVER});
    Ref<EventDispatcher> model = make<EventDispatcher>();
    Deferred<int> loaded;
    play(0.1);

    size_t living = LivingObjects::count();
    auto picture = std::make_shared<int>(1);
    {
        Ref<EventDispatcher> window = make<EventDispatcher>();
        auto holding = [picture, window] { FAIL() << "the window is closed"; };
        model->addEventListener("user data updated", Callback(window.get(), holding));
        tween(1).from(0).to(1).onUpdate(Callback(window.get(), holding)).start();
        after(1, Callback(window.get(), holding));
        loaded.promise().then(Callback(window.get(), holding));
        Http::current().send({.address = "http://game/news", .onComplete = Callback(window.get(), holding)});
        EXPECT_GT(picture.use_count(), 5);
        window->dispose();
        EXPECT_EQ(picture.use_count(), 2);
    }
    EXPECT_EQ(picture.use_count(), 1);
    loaded.resolve(1);
    model->dispatchEventWith("user data updated");
    play(2);
    EXPECT_EQ(LivingObjects::count(), living);
}

}
}
