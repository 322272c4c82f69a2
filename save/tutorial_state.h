#pragma once

#include <string>

// Whether a tutorial was played to its end. The step it reached lies in the key/value table, and that is what counts;
// the stall's record only holds a copy of the answer.
class TutorialState {
public:
    TutorialState(const char* key, int lastStep) : key(key), lastStep(lastStep) {}
    explicit TutorialState(const char* key) : key(key) {}  // done once its key is there

    // Forgets a tutorial that was left half-way: it starts over.
    bool done();
    void setDone(bool);

    bool& stored() { return copy; }
    bool isKeptUnder(const std::string& name) const { return name == key; }

private:
    bool copy = false;
    const char* key;
    int lastStep = 0;
};
