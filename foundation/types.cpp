#include "foundation/types.h"

#include "foundation/app_shell.h"
#include "foundation/loading.h"
#include "foundation/texts/localizers.h"

void addFoundationTypes() {
    Types::add<AndroidQuitApp>();
    Types::add<Loading>();
    Types::add<PauseSetting>();
    Types::add<UIImageLocalizer>();
    Types::add<UITextLocalizer>();
    Types::add<VersionUI>();
}
