/*
 * Waits and calls, entry after entry, in a coroutine.
 */
#include "foundation/spare/widgets/callback_sequence.h"

// Takes the entries by value: the coroutine holds its own copy, so the sequence may change or go
// away during a wait.
Routine CallbackSequence::run(std::vector<Entry> entries) {
    for (auto& entry : entries) {
        co_await (entry.waitInRealtime ? realSeconds(entry.waitSeconds) : seconds(entry.waitSeconds));
        callAll(entry.action);
    }
}

void CallbackSequence::Entry::describe(Type<Entry>& type) {
    type.field("waitSeconds", &Entry::waitSeconds, "after the entry before")
        .field("waitInRealtime", &Entry::waitInRealtime, "goes on during a pause")
        .field("action", &Entry::action, "what is called");
}
