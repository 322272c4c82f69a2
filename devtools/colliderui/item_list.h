#pragma once

#include "devtools/colliderui/scrolling_controller.h"

namespace colliderui {

enum class ListItemsOrientation { Horizontal, Vertical };
inline const Names& namesOf(ListItemsOrientation) {
    static const Names names{{"Horizontal", 0}, {"Vertical", 1}};
    return names;
}

class ItemList;

// Makes its object an item of a list. Its sprite, if it has one, shows a press and the selection.
class ListItem : public Component {
public:
    float width = 1, height = 1;  // in the units of the list's container
    bool canSnap = true, canSelect = true;
    Colour pressedColor{200, 200, 200}, selectedColor{255, 214, 90};

    bool isPressed = false, isSelected = false;
    Ref<ItemList> list;  // the last one that took it in

    Vec3 center() const { return worldPosition(object()); }
    void update() override;
    static void describe(Type<ListItem>& type);
};

struct ItemInformation {
    std::string name, itemSprite;
    int price = 0;

    void changeName(std::string newName) { name = std::move(newName); }
    static void describe(Type<ItemInformation>& type);
};

// Items along one axis, moved by a ScrollingController. Where each one lies is up to the layouts in list_layouts.h.
class ItemList : public Component {
public:
    Event<> snapCompletedEvent;

    std::string renderCameraTag = CameraHelper::mainTag;
    Ref<RayCamera> renderCamera;  // none: found by the tag
    Ref<Object> itemsContainer;   // none: the list's own object
    Ref<BoxCollider> contentAreaCollider;
    std::vector<Ref<Object>> items;  // added at the start
    ListItemsOrientation orientation = ListItemsOrientation::Horizontal;
    Ref<ScrollingController> scrollingController;  // may be missing
    bool snapToNearestItem = false;
    float snapSpeed = 5;  // how much of the way it goes in a second
    float scrollVelocityToStartSnapping = 10;
    float scrollAmountEpsilonToFinishSnapping = 0.01f;
    float itemPositioningDampingSpeed = 0.4f;  // how much of its way an item goes in a frame
    bool reversePositioningDirection = false;

    float scrollAmount = 0;
    bool isSnapping = false;  // also during the drag that will end in a snap

    void add(Object& item);
    void add(ListItem& item) { insertAt(getListItemsCount(), item); }
    void insertAt(int index, ListItem& item);
    virtual void insertAtScreenPoint(Vec2 screen, Object& item);
    virtual void removeAt(int index);  // the object stays where it is
    void remove(const Object& item) { removeAt(indexOf(item)); }
    void clearItems() { listItems.clear(); }
    int indexOf(const Object& item) const;  // -1: not in the list
    bool contains(const Object& item) const { return indexOf(item) >= 0; }
    int getListItemsCount() const;
    ListItem* getListItemAt(int index) const;  // nullptr: outside the list

    void setScrollAmountAtListCenter() { scrollTo(getAvailableScrollAmount() / 2); }
    void setScrollAmountAtListEnd() { scrollTo(getAvailableScrollAmount()); }
    virtual void setScrollAmountAt(int /*itemIndex*/) {}
    void completeSnap();
    virtual void reset();
    bool isMoving() const { return isDragged() || isSnapping; }
    bool isDragged() const { return scrollingController && scrollingController->isDragging; }
    virtual bool isWithinContentArea(Vec2 screen) const;

    virtual void arrangeItems(bool immediately) = 0;
    virtual float calculateListContentSize() const = 0;
    virtual float getAvailableScrollAmount() const = 0;
    virtual float getDesiredSnapScrollAmount() const = 0;

    void created() override;
    void enabled() override;
    void started() override;
    void update() override;
    void disabled() override;
    static void describe(Type<ItemList>& type);

protected:
    int axis() const { return orientation == ListItemsOrientation::Vertical; }  // of a Vec3
    float direction() const { return reversePositioningDirection ? -1 : 1; }
    bool isTouched() const;
    float contentAreaSize() const;
    void place(int index, float along, float across, bool immediately);
    void scrollTo(float amount);
    void setControllerRange(float min, float max);

    virtual float stepTowards(float amount, float part) const { return mix(scrollAmount, amount, std::min(part, 1.f)); }
    virtual float distanceTo(float amount) const { return std::abs(scrollAmount - amount); }
    virtual void updateScrollingControllerBounds() { setControllerRange(0, getAvailableScrollAmount()); }
    virtual void raiseSnapCompletedEvent() { snapCompletedEvent(); }

private:
    void updateSnapping();
    void land(float amount);
    int indexForPlace(float along) const;

    mutable std::vector<Ref<ListItem>> listItems;  // destroyed ones leave whenever the items are counted
};

// Lets the pointer select items of a list. A drag of the list cancels a press.
class ItemListViewController : public Component {
public:
    Event<ListItem&, bool> itemSelectedEvent;  // false: that item can't be selected

    std::string renderCameraTag = CameraHelper::mainTag;
    Ref<RayCamera> renderCamera;
    Ref<ItemList> itemList;
    Ref<ListItem> selectedListItem;

    void selectItem(ListItem& item);
    void selectItem(int index);

    void created() override;
    void update() override;
    static void describe(Type<ItemListViewController>& type);

private:
    ListItem* itemUnderPointer() const;
    void dropPress();

    Ref<ListItem> clickedListItem;
};

}  // namespace colliderui
