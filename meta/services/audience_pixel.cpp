/*
 * Turns the game's moments into web requests for advertisers. Events raised elsewhere, and the
 * opening of the game, end in send(), which builds the address and leaves the waiting to a
 * routine, so the game doesn't stop for the reply.
 */
#include "meta/services/audience_pixel.h"

#include "engine/core/log.h"
#include "foundation/texts/localization_manager.h"
#include "meta/services/setting.h"

void AudiencePixelManager::created() {
    AudiencePixel::onIAPPurchase.add(this, [this] { send("IAP_Purchase"); });
    AudiencePixel::onWatchAds.add(this, [this] { send("Watch_Ads"); });
    AudiencePixel::onAppLogin.add(this, [this] { send("App_Login"); });
}

void AudiencePixelManager::started() {
    services().advertisingId.ask([self = Ref(this)](const std::string& id, bool, const std::string&) {
        // The answer may come when this component is gone, hence the Ref. Until then
        // mobileDeviceID is empty, and an address built meanwhile has nothing after "mid=".
        if (self) self->mobileDeviceID = id;
    });
    if (auto publisher = setting("measurementPublisher"); !publisher.empty())
        services().analytics.startMeasurement(publisher, setting("measurementSecret"));
    send("App_Open");
}

void AudiencePixelManager::send(const std::string& segment) {
    auto address = setting("pixelAddress");
    if (address.empty()) return;
    start(waitForRequest(address + withValues("/5/c={0}/e=app/mid={1}/dt=GAID/seg=Android_TamSel_{2}",
                                              {setting("pixelClient"), mobileDeviceID, segment})));
}

// Takes the link by value: the routine outlives the temporary string that send() passes.
Routine AudiencePixelManager::waitForRequest(std::string link) {
    HttpRequest request = services().http.get(link);
    co_await request.answered();
    if (auto& error = request.reply().error; !error.empty())
        report("The audience event was not sent: " + error);
    else
        inform("The audience event was sent.");
}
