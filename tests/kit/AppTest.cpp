#include "tests/kit/AppTest.h"

#include "tests/kit/RealTime.h"

#include <dlfcn.h>
#include <link.h>
#include <sys/mman.h>

#include <algorithm>
#include <cmath>

// The address sanitiser calls this for each block. A large one is always fresh memory, which took a fifth of
// the tests' time in pages of 4 KB.
extern "C" void __sanitizer_malloc_hook(const volatile void* block, size_t size)
{
    constexpr uintptr_t PAGE = 4096;
    constexpr size_t LARGE_PAGE = 2 << 20;
    if (size < LARGE_PAGE)
        return;
    const uintptr_t address = reinterpret_cast<uintptr_t>(block);
    madvise(reinterpret_cast<void*>(address - address % PAGE), size + address % PAGE, MADV_HUGEPAGE);
}

namespace quenbrook {

namespace {

// The leak check knows the graphics drivers by name, which it finds only while they are loaded.
void keepDriversLoaded()
{
    auto keep = [](dl_phdr_info* library, size_t, void*) {
        std::string name = library->dlpi_name;
        if (name.find("EGL") != name.npos || name.find("_dri.") != name.npos)
            dlopen(name.c_str(), RTLD_LAZY | RTLD_NOLOAD | RTLD_NODELETE);
        return 0;
    };
    dl_iterate_phdr(keep, nullptr);
}

}

AppTest::AppTest(Facts facts) : facts(std::move(facts))
{
    start();
}

void AppTest::start()
{
    runtime = std::make_unique<Runtime>(std::make_unique<SteppedClock>(), facts);
    boundary = runtime->scope().onError;
    runtime->scope().onError = [this](std::exception_ptr error) { onError(error); };
}

void AppTest::restart()
{
    end();
    start();
}

void AppTest::end()
{
    if (runtime->nativeStage().window())
        keepDriversLoaded();
    runtime = nullptr;
    boundary = nullptr;
}

AppTest::~AppTest()
{
    end();
    for (const std::string& part : expectedErrors)
        ADD_FAILURE() << "this error did not come: " << part;
}

void AppTest::play(double seconds)
{
    for (long turns = std::lround(seconds / Loop::TURN); turns > 0; --turns) {
        RealTime::awaitWorkers();
        step();
    }
}

bool AppTest::playUntil(const std::function<bool()>& condition)
{
    for (double left = 300; left > 0 && !condition(); left -= Loop::TURN)
        play(Loop::TURN);
    return condition();
}

void AppTest::onError(std::exception_ptr error)
{
    boundary(error);
    std::string text = "unknown error";
    try {
        std::rethrow_exception(error);
    } catch (const std::exception& known) {
        text = known.what();
    } catch (...) {
    }
    auto expected = std::find_if(expectedErrors.begin(), expectedErrors.end(), [&](const std::string& part) {
        return text.find(part) != std::string::npos;
    });
    if (expected == expectedErrors.end())
        ADD_FAILURE() << "uncaught error: " << text;
    else
        expectedErrors.erase(expected);
}

}
