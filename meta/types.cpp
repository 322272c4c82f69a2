/*
 * Adds the four tutorial components itself, and leaves the others to the add functions of the
 * boosts, map, services and tasks.
 */
#include "meta/types.h"

#include "meta/boosts/types.h"
#include "meta/map/types.h"
#include "meta/services/types.h"
#include "meta/tasks/types.h"
#include "meta/tutorials/darkness.h"
#include "meta/tutorials/tutorial_manager.h"
#include "meta/tutorials/typewriter.h"

void addMetaTypes() {
    addBoostTypes();
    Types::add<Darkness>();
    Types::add<DialogPanelController>();
    Types::add<TutorialManager>();
    Types::add<Typewriter>();
    addMapTypes();
    addServiceTypes();
    addTaskTypes();
}
