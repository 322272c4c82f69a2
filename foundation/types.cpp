#include "foundation/types.h"

#include "foundation/loading.h"
#include "foundation/texts/localizers.h"

void addFoundationTypes() {
    Types::add<Loading>();
    Types::add<UIImageLocalizer>();
    Types::add<UITextLocalizer>();
}
