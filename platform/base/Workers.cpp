#include "platform/base/Workers.h"

#include "platform/base/Run.h"
#include "platform/base/Turns.h"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>
#include <vector>

namespace quenbrook {

namespace {

constexpr size_t THREADS = 2;

class Pool {
public:
    ~Pool()
    {
        {
            std::lock_guard lock(guard);
            isEnding = true;
        }
        wake.notify_all();
        for (std::thread& thread : threads)
            thread.join();
    }

    void add(std::unique_ptr<Workers::Job> job)
    {
        // Before any thread sees the job: its callback belongs to the loop.
        if (unfinished++ == 0)
            Turns::later([this] { handOver(); });
        if (Workers::isInline) {
            try {
                job->work();
            } catch (...) {
            }
            done.push_back(std::move(job));
            return;
        }
        {
            std::lock_guard lock(guard);
            waiting.push_back(std::move(job));
        }
        if (threads.size() < THREADS)
            threads.emplace_back([this] { work(); });
        wake.notify_one();
    }

    bool isIdle() const { return unfinished == 0; }

private:
    // Once a turn while there is anything to come.
    void handOver()
    {
        std::deque<std::unique_ptr<Workers::Job>> due;
        {
            std::lock_guard lock(guard);
            due.swap(done);
        }
        unfinished -= due.size();
        if (unfinished > 0)
            Turns::later([this] { handOver(); });
        for (const auto& job : due)
            guarded([&] { job->finish(); });
    }

    void work()
    {
        std::unique_lock lock(guard);
        while (true) {
            wake.wait(lock, [this] { return isEnding || !waiting.empty(); });
            if (isEnding)
                return;
            std::unique_ptr<Workers::Job> job = std::move(waiting.front());
            waiting.pop_front();
            lock.unlock();
            try {
                job->work();
            } catch (...) {
                // The receiver sees the empty result.
            }
            lock.lock();
            done.push_back(std::move(job));
        }
    }

    // Only the loop counts.
    size_t unfinished = 0;

    std::mutex guard;
    std::condition_variable wake;
    std::deque<std::unique_ptr<Workers::Job>> waiting;
    std::deque<std::unique_ptr<Workers::Job>> done;
    bool isEnding = false;
    std::vector<std::thread> threads;
};

const PerRun<std::unique_ptr<Pool>> pool([] { return std::make_unique<Pool>(); });

}

void Workers::add(std::unique_ptr<Job> job)
{
    pool.get()->add(std::move(job));
}

bool Workers::isIdle()
{
    return pool.get()->isIdle();
}

}
