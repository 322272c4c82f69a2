#include "devtools/commands/bench/bench.h"
#include "devtools/commands/bench/sdl_alone.h"
#include "devtools/play.h"
#include "engine/core/random.h"
#include "engine/draw/sprite.h"
#include "engine/draw/stage.h"
#include "engine/draw/view.h"
#include "engine/game.h"
#include "hud/gui_manager.h"
#include "meta/map/pan_with_mouse.h"
#include "stall/engine/level/running_level.h"

#include <cstdio>

namespace bench {
namespace {

constexpr Size screen{1920, 1080};

struct Cost {
    double wall = 0, processor = 0;  // milliseconds
};

// The middle one of some rounds, after one that loads.
Cost costOf(const std::function<void()>& work, int rounds) {
    work();
    std::vector<double> wall, processor;
    for (int i = 0; i < rounds; ++i) {
        const double began = wallSeconds(), busy = processorSeconds();
        work();
        wall.push_back(wallSeconds() - began);
        processor.push_back(processorSeconds() - busy);
    }
    std::ranges::sort(wall);
    std::ranges::sort(processor);
    return {wall[rounds / 2] * 1000, processor[rounds / 2] * 1000};
}

// Of all pixels, the part that is plainly another colour. Coarse scaling alone changes some along the outlines.
double unlike(const Picture& ours, const Picture& theirs) {
    int count = 0;
    for (int y = 0; y < ours.size.h; ++y)
        for (int x = 0; x < ours.size.w; ++x) {
            const Colour a = ours.at(x, y), b = theirs.at(x, y);
            count += std::max({std::abs(a.r - b.r), std::abs(a.g - b.g), std::abs(a.b - b.b)}) > 48;
        }
    return double(count) / (ours.size.w * ours.size.h);
}

// Watches a scene, and keeps the frame in which the most pixels are painted.
class BusiestFrame {
public:
    void look() {
        stage.show();
        double pixels = 0;
        for (auto& piece : stage.shown()) {
            const Rect seen = common(piece.seen, piece.clip);
            if (!piece.letter) pixels += seen.w * seen.h;
        }
        if (pixels <= mostPixels) return;
        mostPixels = pixels;
        ours = costOf([this] { wholeFrame(); }, 15);
        pieces = stage.shown();
        picture = painter.picture();
    }

    // One line for the time that the frame takes, one for what all cores together spend on it.
    bool compare(const std::string& name, const std::string& processorName) {
        SdlAlone sdl(screen, stage.behind);
        sdl.take(pieces);
        const Cost theirs = costOf([&] { sdl.draw(); }, 15);
        print(name, ours.wall, "ms", "SDL alone", theirs.wall);
        print(processorName, ours.processor, "ms", "SDL alone", theirs.processor);

        const double differing = unlike(picture, sdl.picture());
        if (differing < 0.1) return true;
        std::fprintf(stderr, "%s: SDL drew another picture, in %.0f %% of the pixels.\n", name.c_str(),
                     differing * 100);
        return false;
    }

private:
    // The game's step and all of the picture, although in play only what has changed is painted.
    void wholeFrame() {
        stage.repaint();
        game::frame(0, &stage);
        painter.present();
    }

    Painter painter{screen};
    Stage stage{painter};
    double mostPixels = 0;
    Cost ours;
    std::vector<Frame::Piece> pieces;
    Picture picture;
};

bool compareStall(const Stall& stall) {
    dice::seed(1);
    Play play{stall.play, Level{lastLevel}};
    BusiestFrame busiest;
    playLevel(play, [&] {
        if (RunningLevel::the()->hasBegun() && !GUIManager::the().panelOpened()) busiest.look();
    });
    return busiest.compare("frame " + stall.name, "  its processor time");
}

bool compareMap() {
    Play play{"MainMenu"};
    play.wait(6);  // the bus has come
    BusiestFrame busiest;
    for (float x = -6; x <= 6; ++x) {
        find<PanWithMouse>()->jumpTo(x);
        play.wait(0.5f);
        busiest.look();
    }
    return busiest.compare("frame map", "  its processor time");
}

bool compareTurningSprites() {
    World::the().clear();
    World::the().add("camera").add<Camera>();
    const char* drawings[] = {"nasi-lemak", "coin", "pot-kari-done", "ayam-done", "teh-ais", "star"};
    for (int i = 0; i < 300; ++i) {
        auto& object = World::the().add("turning");
        object.add<Sprite>().drawing = drawings[i % 6];
        object.position = {-8 + i % 25 * 0.66f, -4 + i / 25 * 0.7f};
        object.rotation = 1 + i * 1.2f;  // each is at another point of its turn
    }
    BusiestFrame only;
    only.look();
    return only.compare("300 turning sprites", "  their processor time");
}

}  // namespace

bool compareFrames() {
    view::resize({screen.w, screen.h});
    ownEverything();
    bool isSame = compareMap();
    for (auto& stall : allStalls()) isSame &= compareStall(stall);
    return compareTurningSprites() && isSame;
}

}  // namespace bench
