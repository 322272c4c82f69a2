#pragma once

#include <functional>
#include <vector>

// Calls that are due later, in real time. The main loop pumps them once a frame.
// A call holds what it needs by Ref: the component that asked may be gone by then.
class Later {
public:
    // Never runs within the asking call, not even after 0 seconds.
    void in(double seconds, std::function<void()> call);
    void pump(double now);
    double time() const { return now; }  // of the last pump

private:
    struct Call {
        double due;
        std::function<void()> run;
    };
    std::vector<Call> calls;  // the next one first
    double now = 0;
};
