#pragma once

#include "engine/scene/call.h"

// Calls one after the other, each so long after the one before. Its owner runs it: start(sequence.run()).
struct CallbackSequence {
    struct Entry {
        Seconds waitSeconds = 0;
        bool waitInRealtime = false;  // goes on during a pause
        std::vector<Call> action;
        static void describe(Type<Entry>& type);
    };
    std::vector<Entry> entries;

    bool isEmpty() const { return entries.empty(); }
    Routine run() const { return run(entries); }
    static void describe(Type<CallbackSequence>& type) { type.field("entries", &CallbackSequence::entries); }

private:
    static Routine run(std::vector<Entry> entries);
};
