#pragma once

#include "engine/core/event.h"
#include "engine/draw/group.h"
#include "engine/draw/sprite.h"
#include "engine/draw/text.h"

struct LoadingTip {
    std::string text;                   // its key
    std::vector<std::string> untrueIn;  // places, as Loading::placeOf names them; it isn't shown on the way there
    static void describe(Type<LoadingTip>& type);
};

// The loading screen, and the way from any scene to another:
//
//     Loading::loadingGUI("LevelSelect");
//
// A second request while a scene is loading is ignored.
class Loading : public Component {
public:
    static void loadingGUI(const std::string& sceneName);
    static void openAtOnce(const std::string& sceneName);  // without this screen
    static bool isLoading();                               // nothing may pause the game or open a panel now

    // "BeginningScene" was asked for: the player starts from nothing, so read again what came from the save.
    static inline Event<> beginningEvent;
    static inline Event<> unloadingEvent;  // the old scene, which ran on behind the screen, is about to go
    static inline Event<const std::string&> loadedEvent;  // the new scene can be played
    static inline Ref<Object> guiPanel, sideBtn;          // of the HUD, which sets them: away while a scene is loading

    // Names the place of a scene: "snack" is announced by the drawing snack-loading before the template snack/street.
    // Without that drawing, the title's picture is shown. The HUD sets it.
    static inline std::function<std::string(const std::string& scene)> placeOf;

    Ref<Sprite> initialFader;  // a plain sheet that fades when the game opens
    Ref<Fade> loadingPanel;
    Ref<Sprite> scenePicture;                              // stands in the middle of its parent
    std::vector<Ref<Object>> withScenePicture, withTitle;  // either these are on, or those
    Ref<Object> street;                                    // holds that of the coming place
    Ref<Object> loadingLogo;
    Ref<Sprite> filledLogo;       // the bar, seen as far as the scene has loaded
    Ref<Object> rider;            // sits on the bar's end
    std::vector<LoadingTip> tip;  // one is shown each time
    Ref<Text> tipsText;

    void created() override;
    void started() override;
    void randomTips();
    static void describe(Type<Loading>& type);

private:
    void choosePicture();
    void fadeIn();
    void fadeOut();
    void fillTo(float part);
    Routine loadLevel(std::string sceneName);

    static inline Ref<Loading> live;
    bool busy = false;
    std::string place;  // where it leads to
};
