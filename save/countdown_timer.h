#pragma once

// The days of the Snack stall's launch: from 20 December 2018, noon, to the end of that year, it was open to all, and
// no lock cost gems. That is over: only a device whose calendar stands there still meets the offer. Saves hold its
// name.
class CountdownTimer {
public:
    static bool isRunning();
    static void setCountdownName();  // notes the event in the save
};
