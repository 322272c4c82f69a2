#pragma once

// The days of the Snack stall's launch, when it was free: from 20 December 2018, noon, to the end of that year.
class CountdownTimer {
public:
    static bool initialize();  // whether it is such a day; also notes the event's name in the save
};
