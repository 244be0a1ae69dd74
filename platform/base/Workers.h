#pragma once

#include "platform/base/Callback.h"

#include <functional>
#include <memory>

namespace quenbrook {

// Threads beside the loop. Their work turns bytes into plain buffers and touches no counted object.
class Workers {
public:
    // `onDone` gets the result on a later turn of the loop. Work that throws gives an empty result.
    template <typename Result>
    static void run(std::function<Result()> work, Callback<Result&> onDone);

    static bool isIdle();
    // For processes that fork.
    inline static bool isInline = false;

    struct Job {
        virtual ~Job() = default;
        // In a worker.
        virtual void work() = 0;
        // Back on the loop.
        virtual void finish() = 0;
    };

private:
    static void add(std::unique_ptr<Job> job);
};

template <typename Result>
void Workers::run(std::function<Result()> work, Callback<Result&> onDone)
{
    struct Task : Job {
        void work() override { result = function(); }
        void finish() override { onDone(result); }

        std::function<Result()> function;
        Callback<Result&> onDone;
        Result result{};
    };
    auto task = std::make_unique<Task>();
    task->function = std::move(work);
    task->onDone = std::move(onDone);
    add(std::move(task));
}

}
