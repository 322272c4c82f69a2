/*
 * Measures the game's speed and prints each figure beside a limit or beside what SDL alone needs.
 * The command first runs this program a second time with the word measured; there a Stopwatch
 * component prints three numbers, which are read here through a pipe. Their order must be the same
 * on both sides: first picture, load when quiet, memory. Once that child has ended, frames are
 * timed in this process, and the pieces that the Stage has just shown go to a bare SDL loop as
 * well.
 */
#include "devtools/commands/commands.h"
#include "devtools/own_home.h"
#include "devtools/play.h"
#include "devtools/robot/player.h"
#include "engine/draw/sprite.h"
#include "engine/draw/stage.h"
#include "engine/draw/view.h"
#include "engine/game.h"
#include "foundation/loading.h"

#include <SDL_image.h>

#include <chrono>
#include <cstdio>
#include <filesystem>
#include <fstream>

namespace {

constexpr Size screen{1920, 1080};

// The steady clock of Linux counts from the same moment in all processes, so bench can subtract
// its own start from a time that the child has printed.
double now() { return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count(); }

// The last column is ours / theirs: 3 ms against 2 ms gives 1.50. Beside "at most" a ratio up to 1
// keeps the limit, beside "at least" one from 1 upwards.
void print(const char* name, double ours, const char* unit, const char* other, double theirs) {
    std::printf("%-28s %8.2f %-3s %-10s %8.2f %-3s %6.2f\n", name, ours, unit, other, theirs, unit, ours / theirs);
}

// ---- against SDL alone

// Draws the same pieces of the same pages. Words are left out, to its advantage.
class BareLoop {
public:
    ~BareLoop() {
        SDL_DestroyRenderer(renderer);  // and its textures
        SDL_FreeSurface(surface);
    }

    void take(const std::vector<Frame::Piece>& pieces) {
        copies.clear();
        for (auto& piece : pieces) {
            if (piece.page == Frame::none || piece.letter) continue;
            auto& [across, down, corner] = piece.area;
            // across and down are the two sides as vectors, and SDL turns a rectangle about its
            // middle. With across (0, 40), down (-20, 0) and corner (100, 100) the middle is (90,
            // 120) and the size 40 by 20, so the unturned rectangle starts at (70, 110).
            const Vec2 middle = corner + (across + down) / 2, size{across.length(), down.length()};
            const Rect from = piece.source;
            // A rectangle and an angle can't tell a mirrored area from a plain one. across.x *
            // down.y - across.y * down.x is below 0 for a mirrored one, which then gets a flip.
            copies.push_back({page(piece.page),
                              {int(from.x), int(from.y), int(from.w), int(from.h)},
                              {middle.x - size.x / 2, middle.y - size.y / 2, size.x, size.y},
                              piece.area.degrees(),
                              across.x * down.y < across.y * down.x ? SDL_FLIP_VERTICAL : SDL_FLIP_NONE,
                              piece.colour});
        }
    }

    void draw() {
        SDL_RenderClear(renderer);
        for (auto& [texture, from, to, degrees, flip, colour] : copies) {
            SDL_SetTextureColorMod(texture, colour.r, colour.g, colour.b);
            SDL_SetTextureAlphaMod(texture, colour.a);
            SDL_RenderCopyExF(renderer, texture, &from, &to, degrees, nullptr, flip);
        }
        // SDL puts its commands in a queue. Reading a pixel back makes it carry them out, so that
        // the measured time holds the painting too.
        Uint32 pixel;
        const SDL_Rect one{0, 0, 1, 1};
        SDL_RenderReadPixels(renderer, &one, SDL_PIXELFORMAT_ARGB8888, &pixel, 4);
    }

private:
    struct Copy {
        SDL_Texture* texture;
        SDL_Rect from;
        SDL_FRect to;
        double degrees;
        SDL_RendererFlip flip;
        Colour colour;
    };

    SDL_Texture* page(int number) {
        auto& texture = pages[number];
        if (!texture) texture = IMG_LoadTexture(renderer, Atlas::game().page(number).file.c_str());
        return texture;
    }

    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormat(0, screen.w, screen.h, 32, SDL_PIXELFORMAT_ARGB8888);
    SDL_Renderer* renderer = SDL_CreateSoftwareRenderer(surface);
    std::map<int, SDL_Texture*> pages;
    std::vector<Copy> copies;
};

void comparePictures(const char* name, Painter& painter, Stage& stage, const std::function<void()>& change) {
    BareLoop bare;
    std::vector<double> ours, theirs;
    for (int i = 0; i < 100; ++i) {
        change();
        stage.repaint();  // all of it, even if little has changed
        double start = now();
        game::frame(1 / 60.0, &stage);
        painter.readPixel(0, 0);
        if (i) ours.push_back(now() - start);  // the first one loads

        // Stays outside the clock: sorting the pieces and loading their pages doesn't count
        // against SDL.
        bare.take(stage.shown());
        start = now();
        bare.draw();
        if (i) theirs.push_back(now() - start);
    }
    // Leaves the vector in another order. Of 99 times it gives the one at index 49, so a few slow
    // frames don't move the result.
    auto median = [](std::vector<double>& times) {
        std::ranges::nth_element(times, times.begin() + times.size() / 2);
        return times[times.size() / 2];
    };
    print(name, median(ours) * 1000, "ms", "SDL alone", median(theirs) * 1000);
}

// The last level in full swing: things cook and plates are filled, and then the seats are left to fill up.
void getBusy(Play& play, const Stall& stall) {
    auto player = playerOf(stall);
    for (double end = Time::real() + 25; Time::real() < end; play.wait(1))
        if (auto act = player->next(1)) perform(play, *act);
    play.waitUntil([] { return find("Guest 1") && find("Guest 2") && find("Guest 3"); }, 12).wait(2);
}

double timesRealTime() {
    Play play{"CookingScene", Level{30}};
    const double before = now();
    play.wait(60);
    return 60 / (now() - before);
}

std::function<void()> turn300() {
    World::the().replaceScene("300", [] {
        World::the().add("camera").add<Camera>();
        const char* drawings[] = {"nasi-lemak", "coin", "pot-kari-done", "ayam-done", "teh-ais", "star"};
        for (int i = 0; i < 300; ++i) {
            auto& object = World::the().add("turning");
            object.add<Sprite>().drawing = drawings[i % 6];
            // i / 25 is a whole number, the row. The last sprite, 299, is in column 24 and row 11,
            // at about (7.84, 3.7).
            object.position = {-8 + i % 25 * 0.66f, -4 + i / 25 * 0.7f};
        }
    });
    return [] {
        for (auto* one : World::the().all<Sprite>()) one->object().rotation -= 3;
    };
}

// ---- the game in its window, as players start it

double processorTime() { return double(std::clock()) / CLOCKS_PER_SEC; }

double megabytes() {
    std::ifstream pages("/proc/self/statm");
    double whole = 0, resident = 0;
    pages >> whole >> resident;
    // The second number of statm is the resident part in pages, taken here as 4096 bytes each:
    // 25000 pages are 102.4 MB.
    return resident * 4096 / 1e6;
}

struct Stopwatch : Component {
    void started() override { start(watch()); }
    static void describe(Type<Stopwatch>&) {}

    Routine watch() {
        co_await nextFrame();
        std::printf("%f\n", now());  // the first picture is on the screen

        co_await realSeconds(3);  // the title asks for the language, and waits
        const double begin = now(), busy = processorTime();
        co_await realSeconds(3);
        // Processor time of all threads over the time passed: 0.09 seconds of work in 3 seconds
        // are 3 % of one core.
        std::printf("%f\n", (processorTime() - busy) / (now() - begin) * 100);

        Loading::loadingGUI("CookingScene");
        co_await until([] { return World::the().scene() == "CookingScene" && !Loading::isLoading(); });
        co_await realSeconds(5);
        std::printf("%f\n", megabytes());
        game::leave();
    }
};

}  // namespace

void commands::measure() {
    auto& object = World::the().add("Stopwatch");
    // The stopwatch runs on while CookingScene takes the place of the first scene, so its object
    // must not go with that scene.
    World::the().keep(object);
    object.add<Stopwatch>();
}

int commands::bench(const Words&) {
    OwnHome home;
    setenv("SDL_AUDIODRIVER", "dummy", false);
    if (!getenv("DISPLAY") && !getenv("WAYLAND_DISPLAY")) setenv("SDL_VIDEODRIVER", "dummy", false);

    const std::string program = std::filesystem::read_symlink("/proc/self/exe");
    const double start = now();
    double firstPicture = 0, quiet = 0, memory = 0;
    FILE* game = popen(("'" + program + "' measured").c_str(), "r");
    // A child that ends before its third number leaves fewer than 3 read. That is reported only
    // after the frames have been compared.
    const bool measured = game && std::fscanf(game, "%lf %lf %lf", &firstPicture, &quiet, &memory) == 3;
    if (game) pclose(game);

    view::resize({screen.w, screen.h});
    const double headless = timesRealTime();
    Painter painter(screen);
    Stage stage(painter);
    for (auto& stall : allStalls()) {
        if (!stall.hasOwnTable()) continue;
        Play play{stall.play, Level{30}};
        getBusy(play, stall);
        comparePictures(("frame " + stall.name).c_str(), painter, stage, [] {});
    }
    Play play{"MainMenu"};
    comparePictures("300 turning, a frame", painter, stage, turn300());
    print("without pictures, real time", headless, "x", "at least", 1000);
    if (!measured) {
        std::fprintf(stderr, "The game in its window ended early.\n");
        return 1;
    }
    print("start to first picture", firstPicture - start, "s", "at most", 1);
    print("memory with the Kitchen", memory, "MB", "at most", 150);
    print("quiet menu, of one core", quiet, "%", "at most", 5);
    return 0;
}
