#pragma once

#include <functional>

// Calls work(0) to work(count - 1), shared between this thread and all other cores, and returns when all are done.
// A core that is busy with another program takes no share, and is not waited for. For one thread at a time.
void onAllCores(int count, const std::function<void(int)>& work);
