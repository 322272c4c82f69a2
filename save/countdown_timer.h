#pragma once

// The days of the Snack stall's launch, when it was free: from 20 December 2018, noon, to the end of that year.
class CountdownTimer {
public:
    static bool isRunning();
    static void setCountdownName();  // notes the event in the save
};
