#pragma once

#include <string>

// Whether a tutorial was played to its end. The step it reached lies in the key/value table, and that is what counts;
// the stall's record only holds a copy of the answer.
class TutorialState {
public:
    TutorialState(const char* key, int lastStep) : key(key), lastStep(lastStep) {}
    explicit TutorialState(const char* key) : key(key) {}  // done once its key is there

    bool done() const;
    void setDone(bool);
    // Brings the record's copy up to date. A tutorial that was left half-way is forgotten, so that it starts over.
    void settle();

    bool& stored() { return copy; }

private:
    bool copy = false;
    const char* key;
    int lastStep = 0;
};
