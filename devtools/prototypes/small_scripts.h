#pragma once

#include "engine/draw/sprite.h"
#include "engine/scene/object.h"

namespace prototypes {

// Remembers what was touched last.
class HandleTouch : public Component {
public:
    Ref<Object> gObj;

    void update() override;
};

// Shows one of three pictures.
class ShowInterior : public Component {
public:
    static inline int flags = 0;  // 1 to 3; any other number changes nothing
    Ref<Object> g1, g2, g3;

    void started() override { showOnly(0); }
    void update() override;
    static void describe(Type<ShowInterior>& type);

private:
    void showOnly(int number);
};

// Notices objects that begin to overlap its own.
class Trigger : public Component {
public:
    void update() override;

protected:
    virtual std::vector<Ref<Object>> overlapping() const = 0;
    virtual void entered(Object& other) = 0;

private:
    std::vector<Ref<Object>> inside;
};

// When an untagged Shape enters its Shape, it destroys the first untagged object there is: not always that one.
class DestroyItem : public Trigger {
protected:
    std::vector<Ref<Object>> overlapping() const override;
    void entered(Object& other) override;
};

// Swallows a "SideDish" whose BoxCollider enters its own, and shows a raw cabbage.
class WokFried : public Trigger {
public:
    Ref<Object> cabbageRaw;
    static void describe(Type<WokFried>& type);

protected:
    std::vector<Ref<Object>> overlapping() const override;
    void entered(Object& other) override;
};

// Chooses the picture of an interior item's button by whether it is bought.
class InteriorUpgradeData : public Component {
public:
    std::vector<std::string> imageUpgrade;  // drawings: a chair, anything bought, the first TV, all else

    void showUpgrade(const std::string& item, Sprite& image) const;
    static void describe(Type<InteriorUpgradeData>& type);
};

}  // namespace prototypes
