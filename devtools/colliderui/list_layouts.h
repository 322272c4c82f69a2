#pragma once

#include "devtools/colliderui/item_list.h"

namespace colliderui {

// Items in a row. The scroll amount is the place in the row that lies at the container's origin; 0 is the first item.
class SlideItemList : public ItemList {
public:
    float itemsGap = 1;
    bool enableQuickSlideSnap = false;  // a flick moves on by one item that can snap
    float minDragPositionDeltaForSlideSnap = 0.2f;

    int currentItemIndex = 0;

    void snapToItem(int index);  // holds until the list is touched; needs snapToNearestItem
    ListItem* getCurrentItem() const { return getListItemAt(currentItemIndex); }
    virtual float convertItemIndexToScrollAmount(int index) const;
    // These three answer -1 if there is no such item.
    virtual int convertScrollAmountToItemIndex(float amount) const;
    virtual int getNearestSnappableItemIndex(float amount) const;
    virtual int tryFindSnappableItemIndex(int start, int step) const;

    void arrangeItems(bool immediately) override;
    float calculateListContentSize() const override;
    float getAvailableScrollAmount() const override;
    float getDesiredSnapScrollAmount() const override;
    void removeAt(int index) override;

    void enabled() override;
    void update() override;
    void disabled() override;
    static void describe(Type<SlideItemList>& type);

protected:
    virtual float wrapped(float place) const { return place; }
    void raiseSnapCompletedEvent() override;

private:
    void onScrollingControllerDragEnded(Vec3 lastMove);

    std::optional<int> targetItemIndex;
};

// A slide list without an end: the first item follows the last. Places run from -length / 2 to length / 2.
class WrapItemList : public SlideItemList {
public:
    int convertScrollAmountToItemIndex(float amount) const override;
    int getNearestSnappableItemIndex(float amount) const override;
    int tryFindSnappableItemIndex(int start, int step) const override;
    float calculateListContentSize() const override;
    float getAvailableScrollAmount() const override { return calculateListContentSize(); }

    void started() override;

protected:
    float wrapped(float place) const override { return wrapOrKeep(place, -half(), half()); }
    float stepTowards(float amount, float part) const override;
    float distanceTo(float amount) const override;
    void updateScrollingControllerBounds() override { setControllerRange(-half(), half()); }

private:
    float half() const { return calculateListContentSize() / 2; }
    float fromFirstItem(float amount) const { return amount < 0 ? amount + 2 * half() : amount; }
};

// Items of their own sizes, packed from the leading edge of the content area.
class StackItemList : public ItemList {
public:
    float itemsGap = 1;

    void arrangeItems(bool immediately) override;
    float calculateListContentSize() const override;
    float getAvailableScrollAmount() const override;
    float getDesiredSnapScrollAmount() const override;
    void setScrollAmountAt(int itemIndex) override;
    static void describe(Type<StackItemList>& type);
};

// Items in cells of one size. A line is a row of a vertical grid, or a column of a horizontal one.
class GridItemList : public ItemList {
public:
    float columnWidth = 1, rowHeight = 1;
    float itemsGapHorizonatal = 1, itemsGapVertical = 1;
    int columnsOrRowsCount = 3;  // cells in a line

    void arrangeItems(bool immediately) override;
    float calculateListContentSize() const override;
    float getAvailableScrollAmount() const override;
    float getDesiredSnapScrollAmount() const override;
    void insertAtScreenPoint(Vec2, Object&) override {}  // a grid takes items by their index only
    static void describe(Type<GridItemList>& type);

private:
    Vec3 cell() const { return {columnWidth, rowHeight, 0}; }
    Vec3 pitch() const { return cell() + Vec3{itemsGapHorizonatal, itemsGapVertical, 0}; }
    int perLine() const { return std::max(columnsOrRowsCount, 1); }
    int lines() const { return (getListItemsCount() + perLine() - 1) / perLine(); }
};

}  // namespace colliderui
