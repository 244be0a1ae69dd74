#pragma once

#include <ctime>

// Milliseconds that this thread has worked.
inline double threadTime()
{
    timespec now;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
    return static_cast<double>(now.tv_sec) * 1000 + static_cast<double>(now.tv_nsec) * 1e-6;
}
