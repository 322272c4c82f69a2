#pragma once

#include "engine/draw/sprite.h"
#include "engine/motion/animator.h"
#include "engine/walking/path_follower.h"

namespace boutique {
enum class Facing { down, up, left, right };

// A whole person, seen from the front, the back or a side. It walks as the PathFollower above it does.
// Its parts are those of templates/boutique/figure.xml.
class WalkingFigure : public Component {
public:
    std::string who = "heroine";  // her drawings begin with "boutique-heroine-"

    void dress(const std::string& person);
    void feel(const std::string& mood);                       // "happy", "impatient" or "angry"
    void carry(const std::string& drawing, float scale = 1);  // none: her hand is empty
    void work(Facing towards, const std::string& tool = "");  // with a raised arm, until she rests
    void turn(Facing towards);                                // and stays so, until she rests
    void rest() { pose = {}; }

    void enabled() override;
    void lateUpdate() override;
    static void describe(Type<WalkingFigure>& type);

private:
    struct Pose {
        Facing facing = Facing::down;
        bool works = false;
        std::string tool;
        bool operator==(const Pose&) const = default;
    };
    Facing facingFor(Vec2 heading) const;
    void show();
    Sprite& part(const std::string& path) const { return *object().child(path)->get<Sprite>(); }

    Pose pose;  // while she stands
    Pose shown;
    std::string face = "happy", carried;
    float carriedScale = 1;
};
}  // namespace boutique
