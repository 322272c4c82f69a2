#pragma once

#include "engine/core/event.h"
#include "foundation/singleton.h"
#include "meta/services/server/web_service.h"
#include "stall/carnival/event.h"

namespace carnival {
// Asks the event service what runs now, fetches that event's pictures, plans and ranks, and sends it the player's
// scores. It lives for the whole run, and keeps nothing beyond it.
class CarnivalClient : public Singleton<CarnivalClient> {
public:
    // nullptr: there is none. One that has ended stays until the player is back on the map.
    static const CarnivalEvent* currentEvent() { return the() ? the()->event.get() : nullptr; }
    const std::string& whyNoEvent() const { return trouble; }  // key of a sentence

    // Looks for an event if none runs; else asks for what is still missing of it, and for its ranks.
    // Never within the Carnival: it may take the event away.
    void refresh();
    void uploadScore(int coins);
    Event<> ranksEvent;  // new ones have arrived

    static std::string playerName();

    void created() override;
    void started() override { refresh(); }
    static void describe(Type<CarnivalClient>&) {}

private:
    using Held = std::shared_ptr<CarnivalEvent>;  // a late answer goes to the event that it was asked for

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
