/*
 * Answers a choice or a purchase by changing drawings, words and scale in place. showReason and
 * celebrate first kill what still moves on their object, so the delayed hiding of an earlier run
 * can't cut a new one short.
 */
#include "stall/engine/shops/feedback.h"

#include "engine/motion/animator.h"
#include "engine/motion/tween.h"

void Highlight::put(Sprite& chosen) {
    // Comes before own is read: the same sprite put twice would otherwise end in "-on-on".
    if (face) face->drawing = own;
    face = chosen;
    own = chosen.drawing;
    chosen.drawing = own + "-on";
}

void showReason(Text& text, const std::string& reason) {
    Object& sign = *text.object().parent();
    motion::kill(sign);
    sign.setActive(true);
    text.words = reason;
    sign.scale = {};
    motion::scale(sign, {1, 1}, 0.5f).ease(Ease::outBack);
    motion::scale(sign, {}, 0.5f).delay(1.5f).then([&sign] { sign.setActive(false); });
}

void celebrate(Object& spark) {
    motion::kill(spark);
    spark.setActive(false);
    spark.setActive(true);  // from its start
    if (auto* clip = spark.get<Animator>()) clip->speed += 1;
    spark.scale = {1, 1};
    motion::scale(spark, {3, 3}, 1);
    motion::scale(spark, {1, 1}, 0.1f).delay(1);
    motion::after(spark, 1.2f, [&spark] { spark.setActive(false); });
}
