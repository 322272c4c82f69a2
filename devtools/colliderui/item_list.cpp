/*
 * Lays out items along one axis, scrolls and snaps them, and lets the pointer select one.
 * ItemList::update takes the amount from the scrolling controller, lets snapping correct it,
 * arranges the items and then renews the controller's bounds. ItemListViewController turns a press
 * and release on the same item into a selection. It marks items by isPressed and isSelected, which
 * ListItem::update shows as colours.
 */
#include "devtools/colliderui/item_list.h"

#include "engine/core/log.h"
#include "engine/draw/sprite.h"

namespace colliderui {

void ListItem::update() {
    auto* sprite = object().get<Sprite>();
    if (!sprite) return;
    sprite->colour = isSelected ? selectedColor : Colour{};
    // Comes last, so the pressed colour wins over the selected one.
    if (isPressed) sprite->colour = pressedColor;
}

void ItemList::created() {
    if (!renderCamera) renderCamera = CameraHelper::findCameraByTag(renderCameraTag);
    if (!itemsContainer) itemsContainer = object();
}

void ItemList::enabled() {
    if (scrollingController) scrollingController->setEnabled(true);
}

void ItemList::disabled() {
    if (scrollingController) scrollingController->setEnabled(false);
}

void ItemList::started() {
    // Empty references are skipped, and an object without a ListItem is reported and left out.
    for (auto& item : items)
        if (item) add(*item);
    auto* controller = scrollingController.get();
    if (!controller) return;
    if (orientation == ListItemsOrientation::Vertical) {
        controller->scrollDirectionType = ScrollDirectionType::Vertical;
        // An empty range across the list's direction leaves the controller nothing to scroll
        // there.
        controller->scrollAmountXMin = controller->scrollAmountXMax = 0;
    } else {
        controller->scrollDirectionType = ScrollDirectionType::Horizontal;
        controller->scrollAmountYMin = controller->scrollAmountYMax = 0;
    }
}

void ItemList::update() {
    if (getListItemsCount() == 0) return;
    if (scrollingController) scrollAmount = scrollingController->scrollAmount[axis()];
    updateSnapping();
    arrangeItems(false);
    updateScrollingControllerBounds();
    // Marks a snap as due while the player drags, so that landing after the release raises the
    // completed event even if no step is needed.
    if (isDragged()) isSnapping = true;
}

int ItemList::getListItemsCount() const {
    // Drops references whose item is gone, even though the method is const. Indices may shift by
    // this, so the list is counted before it is indexed.
    std::erase_if(listItems, [](auto& item) { return !item; });
    return static_cast<int>(listItems.size());
}

ListItem* ItemList::getListItemAt(int index) const {
    return index >= 0 && index < getListItemsCount() ? listItems[index].get() : nullptr;
}

int ItemList::indexOf(const Object& item) const {
    for (int i = 0, count = getListItemsCount(); i < count; ++i)
        if (&listItems[i]->object() == &item) return i;
    return -1;
}

void ItemList::add(Object& item) {
    if (auto* listItem = item.get<ListItem>()) return add(*listItem);
    report("The list item must implements the IListItem interface.");
}

void ItemList::insertAt(int index, ListItem& item) {
    // An index equal to the count appends. An item that is in the list already stays where it is.
    if (contains(item.object()) || index < 0 || index > getListItemsCount()) return;
    listItems.insert(listItems.begin() + index, item);
    if (item.object().parent() != itemsContainer.get()) {
        // Read before the parent changes and set again afterwards, so the item doesn't jump when
        // it joins the container.
        Vec3 place = item.center();
        item.object().setParent(itemsContainer.get());
        setWorldPosition(item.object(), place);
    }
    item.list = this;
}

void ItemList::insertAtScreenPoint(Vec2 screen, Object& item) {
    auto& camera = scrollingController ? scrollingController->scrollAreaCamera : renderCamera;
    if (auto* listItem = item.get<ListItem>(); listItem && camera)
        insertAt(indexForPlace(camera->screenToWorldPoint(screen)[axis()]), *listItem);
}

// Finds the index at which an item dropped at this place belongs. With centres at 0, 2 and 4 and
// direction 1, place 3 gives 2, place -1 gives 0 and place 5 gives 3. Multiplying by direction()
// lets the same tests serve a reversed list.
int ItemList::indexForPlace(float along) const {
    int count = getListItemsCount();
    auto placeOf = [&](int index) { return listItems[index]->center()[axis()]; };
    if (count == 0 || (along - placeOf(0)) * direction() < 0) return 0;
    if ((along - placeOf(count - 1)) * direction() > 0) return count;
    // The product is zero or negative just when the place lies between two neighbours, whichever
    // way they run.
    for (int i = 1; i < count; ++i)
        if ((along - placeOf(i - 1)) * (along - placeOf(i)) <= 0) return i;
    return 0;
}

void ItemList::removeAt(int index) {
    // Only the reference goes: the object lives on and keeps its parent.
    if (getListItemAt(index)) listItems.erase(listItems.begin() + index);
}

void ItemList::place(int index, float along, float across, bool immediately) {
    Vec3 local{};
    local[axis()] = along;
    // axis() is 0 for x and 1 for y, so this is the other one of the two.
    local[1 - axis()] = across;
    Object& item = listItems[index]->object();
    Vec3 world = transformPoint(*itemsContainer, local);
    // Unless placed at once, an item covers a fixed share of the remaining way in each call: at
    // 0.25 a gap of 8 shrinks to 6, then to 4.5.
    setWorldPosition(item, immediately ? world : ::mix(worldPosition(item), world, itemPositioningDampingSpeed));
}

void ItemList::scrollTo(float amount) {
    scrollAmount = amount;
    if (!scrollingController) return;
    scrollingController->scrollAmount = {};
    // The controller must get the amount too, for update reads it back in the next frame and would
    // undo a snapping step.
    scrollingController->scrollAmount[axis()] = amount;
}

void ItemList::setControllerRange(float min, float max) {
    auto* controller = scrollingController.get();
    if (!controller) return;
    (axis() ? controller->scrollAmountYMin : controller->scrollAmountXMin) = min;
    (axis() ? controller->scrollAmountYMax : controller->scrollAmountXMax) = max;
}

void ItemList::reset() {
    scrollAmount = 0;
    if (scrollingController) scrollingController->reset();
}

bool ItemList::isTouched() const {
    return isDragged() || (scrollingController && scrollingController->isStartDragOnScrollArea);
}

float ItemList::contentAreaSize() const {
    return contentAreaCollider ? contentAreaCollider->bounds().size()[axis()] : 0;
}

bool ItemList::isWithinContentArea(Vec2 screen) const {
    return renderCamera && contentAreaCollider && contentAreaCollider->raycast(renderCamera->screenPointToRay(screen));
}

void ItemList::updateSnapping() {
    if (!snapToNearestItem || isTouched()) return;
    if (scrollingController) {
        // A list that still rolls fast is left to slow down by itself before snapping takes over.
        if (std::abs(scrollingController->scrollVelocity()[axis()]) > scrollVelocityToStartSnapping) return;
        // Otherwise the rest of its speed would work against the snap.
        scrollingController->stop();
    }
    float desired = getDesiredSnapScrollAmount();
    scrollTo(stepTowards(desired, snapSpeed * Time::delta()));
    // Close enough counts as there: land sets the exact amount, so no small remainder is left.
    if (distanceTo(desired) < scrollAmountEpsilonToFinishSnapping)
        land(desired);
    else
        isSnapping = true;
}

void ItemList::completeSnap() { land(getDesiredSnapScrollAmount()); }

void ItemList::land(float amount) {
    scrollTo(amount);
    // The flag is cleared before the event, so a list at rest doesn't raise it again in each
    // frame, and a handler may start a new snap.
    if (std::exchange(isSnapping, false)) raiseSnapCompletedEvent();
}

void ItemListViewController::created() {
    if (!renderCamera) renderCamera = CameraHelper::findCameraByTag(renderCameraTag);
}

ListItem* ItemListViewController::itemUnderPointer() const {
    auto* box = pointer::hit(renderCamera.get());
    return box && itemList->contains(box->object()) ? box->object().get<ListItem>() : nullptr;
}

void ItemListViewController::dropPress() {
    if (clickedListItem) clickedListItem->isPressed = false;
    clickedListItem = nullptr;
}

void ItemListViewController::update() {
    if (!itemList) return;
    // Dragging the list means scrolling, so the item under the pointer must not be selected on
    // release.
    if (itemList->isDragged()) dropPress();
    if (pointer::wentDown()) {
        if (auto* item = itemUnderPointer()) clickedListItem = item;
    } else if (clickedListItem && pointer::isHeld()) {
        // Sliding off the item takes the pressed look away, and sliding back restores it; the
        // press itself is kept.
        clickedListItem->isPressed = clickedListItem == itemUnderPointer();
    } else if (clickedListItem && pointer::cameUp() && clickedListItem == itemUnderPointer()) {
        selectItem(*clickedListItem);
        dropPress();
    }
}

void ItemListViewController::selectItem(ListItem& item) {
    if (!item.canSelect) {
        // An item that can't be selected leaves the selection as it is. The refusal is told only
        // if something is selected.
        if (selectedListItem) itemSelectedEvent(item, false);
        return;
    }
    if (!itemList || !itemList->contains(item.object())) return;
    // Cleared before the new mark is set, so selecting the same item again leaves it selected and
    // raises the event once more.
    if (selectedListItem) selectedListItem->isSelected = false;
    selectedListItem = item;
    item.isSelected = true;
    itemSelectedEvent(item, true);
}

void ItemListViewController::selectItem(int index) {
    // An index outside the list gives null and is ignored.
    if (auto* item = itemList ? itemList->getListItemAt(index) : nullptr) selectItem(*item);
}

void ListItem::describe(Type<ListItem>& type) {
    type.field("width", &ListItem::width)
        .field("height", &ListItem::height)
        .field("canSnap", &ListItem::canSnap)
        .field("canSelect", &ListItem::canSelect)
        .field("pressedColor", &ListItem::pressedColor)
        .field("selectedColor", &ListItem::selectedColor);
}

void ItemInformation::describe(Type<ItemInformation>& type) {
    type.field("name", &ItemInformation::name)
        .field("itemSprite", &ItemInformation::itemSprite)
        .field("price", &ItemInformation::price);
}

void ItemList::describe(Type<ItemList>& type) {
    // The field items is just the starting set, which started() adds to listItems; later changes
    // to it don't reach the list.
    type.field("renderCameraTag", &ItemList::renderCameraTag)
        .field("renderCamera", &ItemList::renderCamera)
        .field("itemsContainer", &ItemList::itemsContainer)
        .field("contentAreaCollider", &ItemList::contentAreaCollider)
        .field("items", &ItemList::items)
        .field("orientation", &ItemList::orientation)
        .field("scrollingController", &ItemList::scrollingController)
        .field("snapToNearestItem", &ItemList::snapToNearestItem)
        .field("snapSpeed", &ItemList::snapSpeed)
        .field("scrollVelocityToStartSnapping", &ItemList::scrollVelocityToStartSnapping)
        .field("scrollAmountEpsilonToFinishSnapping", &ItemList::scrollAmountEpsilonToFinishSnapping)
        .field("itemPositioningDampingSpeed", &ItemList::itemPositioningDampingSpeed)
        .field("reversePositioningDirection", &ItemList::reversePositioningDirection);
}

void ItemListViewController::describe(Type<ItemListViewController>& type) {
    // The pressed and the selected item aren't described, as they arise in play.
    type.field("renderCameraTag", &ItemListViewController::renderCameraTag)
        .field("renderCamera", &ItemListViewController::renderCamera)
        .field("itemList", &ItemListViewController::itemList);
}

}  // namespace colliderui
