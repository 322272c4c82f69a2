#pragma once

#include "engine/scene/component.h"

#include <deque>

// Starts the game: reads the save, then opens the map. It also sees to it that nothing is lost when the player goes.
class GameController : public Component {
public:
    void refresh();  // reads the save anew, and opens the map after that

    void created() override;
    void started() override { start(boot()); }
    static void describe(Type<GameController>& type) { type.method("Refresh", &GameController::refresh); }

private:
    Routine boot();
    Routine beginAnew();
    void useSave();
    void tell(const std::string& trouble);
    Routine tellUntold();
    void openMap();
    Routine leaveTitle();

    std::deque<std::string> untold;  // keys of sentences that the player hasn't read yet
};
