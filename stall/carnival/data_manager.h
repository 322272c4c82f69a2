#pragma once

#include "engine/core/event.h"
#include "foundation/singleton.h"
#include "meta/services/server/web_service.h"
#include "stall/carnival/event.h"

namespace carnival {
// Asks the event service what runs now, fetches that event's pictures, plans and ranks, and sends it the player's
// scores. It lives for the whole run, and keeps nothing beyond it.
class DataManager_Carnival : public Singleton<DataManager_Carnival> {
public:
    // nullptr: there is none. One that has ended stays until the player is back on the map.
    static const Event_Carnival* currentEvent() { return the() ? the()->event.get() : nullptr; }
    const std::string& whyNoEvent() const { return trouble; }  // key of a sentence

    // Looks for an event if none runs; else asks for what is still missing of it, and for its ranks.
    // Never within the Carnival: it may take the event away.
    void refresh();
    void uploadScore(int coins);
    Event<> ranksEvent;  // new ones have arrived

    static std::string playerName();

    void created() override;
    void started() override { refresh(); }
    static void describe(Type<DataManager_Carnival>&) {}

private:
    using Held = std::shared_ptr<Event_Carnival>;  // a late answer goes to the event that it was asked for

    Routine getCarnivalDatabase();
    void checkCurrentEvent(const std::string& list);
    void complete();
    void getPictures(const Held& event);
    Routine getPicture(Held event, std::string address);
    Routine getDishData(Held event, std::size_t level);
    Routine sendScore(Held event);
    Routine getUserRank(Held event);
    Routine getTopRank(Held event);

    Held event;
    std::string trouble = "Carnival_Unreachable";
    bool isAsking = false;  // for the list
};
}  // namespace carnival
