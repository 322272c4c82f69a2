#include "meta/types.h"

#include "meta/map/announcements.h"
#include "meta/map/sliding_panels.h"
#include "meta/services/types.h"
#include "meta/tutorials/darkness.h"
#include "meta/tutorials/tutorial_manager.h"

void addMetaTypes() {
    Types::add<Announcements>();
    Types::add<Darkness>();
    Types::add<DialogPanelController>();
    Types::add<NewGUIManager>();
    Types::add<TutorialManager>();
    addServiceTypes();
}
