/*
 * Turns a scroll amount into item positions, and back into the amount a snap should come to rest
 * at. The slide and wrap lists measure from the middle of the first item, the stack and grid lists
 * from the leading edge of the content area. All but the grid build a Row afresh for each
 * question, so a changed width, height or canSnap counts at once. A flick or snapToItem sets a
 * target in a slide list, which getDesiredSnapScrollAmount prefers to the nearest item until a
 * touch drops it.
 */
#include "devtools/colliderui/list_layouts.h"

#include "engine/core/log.h"
#include "foundation/spare/helpers/circle.h"

namespace colliderui {

namespace {
// Where the items of a list lie along its axis, measured from the middle of the first one.
struct Row {
    struct Place {
        float centre, size;
        float nearEdge() const { return centre - size / 2; }
        float farEdge() const { return centre + size / 2; }
    };
    std::vector<Place> items;
    std::vector<int> snappable;
    float gap;

    Row(const ItemList& list, float gap) : gap(gap) {
        for (int i = 0; auto* item = list.getListItemAt(i); ++i) {
            float size = list.orientation == ListItemsOrientation::Vertical ? item->height : item->width;
            // Sizes 2 and 4 with a gap of 1 give centres 0 and 1 + 1 + 2 = 4, so the row reaches
            // from -1 to 6 and its length is 7.
            items.push_back({items.empty() ? 0 : items.back().farEdge() + gap + size / 2, size});
            if (item->canSnap) snappable.push_back(i);
        }
    }

    int count() const { return static_cast<int>(items.size()); }
    float length() const { return items.empty() ? 0 : items.back().farEdge() - items.front().nearEdge(); }
    // Shifts the origin from the first item's middle to its leading edge; items must not be empty.
    float leadingOffset(int index) const { return items[index].nearEdge() - items.front().nearEdge(); }

    // An item reaches to the middle of the gap behind it. Beyond the last one the answer is count().
    int itemAt(float place) const {
        int index = 0;
        while (index < count() && place > items[index].farEdge() + gap / 2) ++index;
        return index;
    }

    // The border between two snappable neighbours is the middle between their facing edges, so
    // items between them that can't snap are passed over. A lone item is the answer whatever its
    // canSnap says; otherwise -1 means that none can snap.
    int nearestSnappable(float place) const {
        if (count() == 1) return 0;
        for (std::size_t i = 1; i < snappable.size(); ++i)
            if (place <= (items[snappable[i - 1]].farEdge() + items[snappable[i]].nearEdge()) / 2)
                return snappable[i - 1];
        return snappable.empty() ? -1 : snappable.back();
    }
};
}  // namespace

void SlideItemList::enabled() {
    ItemList::enabled();
    if (scrollingController)
        scrollingController->dragEndedEvent.add(this, &SlideItemList::onScrollingControllerDragEnded);
}

void SlideItemList::disabled() {
    ItemList::disabled();
    if (scrollingController) scrollingController->dragEndedEvent.removeAllOf(this);
}

void SlideItemList::update() {
    // Dropped before the base update, so that a snap worked out from there goes by the nearest
    // item again.
    if (isTouched()) targetItemIndex.reset();
    ItemList::update();
}

void SlideItemList::arrangeItems(bool immediately) {
    Row row(*this, itemsGap);
    if (row.items.empty()) return;
    // The item whose centre equals scrollAmount lands at the origin. wrapped() changes nothing
    // here, but lets the wrap list bring far items round to the other side.
    for (int i = 0; i < row.count(); ++i)
        place(i, wrapped(direction() * (row.items[i].centre - scrollAmount)), 0, immediately);
    currentItemIndex = convertScrollAmountToItemIndex(scrollAmount);
}

float SlideItemList::calculateListContentSize() const { return Row(*this, itemsGap).length(); }

float SlideItemList::getAvailableScrollAmount() const {
    // The last item's centre is the furthest amount. An empty list asks for index -1 and gets 0.
    return std::max(convertItemIndexToScrollAmount(getListItemsCount() - 1), 0.f);
}

float SlideItemList::convertItemIndexToScrollAmount(int index) const {
    return getListItemAt(index) ? wrapped(Row(*this, itemsGap).items[index].centre) : 0;
}

int SlideItemList::convertScrollAmountToItemIndex(float amount) const {
    // Past the last item the row answers count(), which is cut to the last index; for an empty
    // list the same cut gives -1.
    return std::min(Row(*this, itemsGap).itemAt(amount), getListItemsCount() - 1);
}

int SlideItemList::getNearestSnappableItemIndex(float amount) const {
    return Row(*this, itemsGap).nearestSnappable(amount);
}

float SlideItemList::getDesiredSnapScrollAmount() const {
    if (targetItemIndex) return convertItemIndexToScrollAmount(*targetItemIndex);
    int nearest = getNearestSnappableItemIndex(scrollAmount);
    // With nothing to snap to, the current amount is its own goal, so the list stays put.
    return nearest < 0 ? scrollAmount : convertItemIndexToScrollAmount(nearest);
}

// The start itself is tried first, and only the sign of step matters. The search ends where
// getListItemAt runs out of items.
int SlideItemList::tryFindSnappableItemIndex(int start, int step) const {
    for (int i = start; auto* item = getListItemAt(i); i += step < 0 ? -1 : 1)
        if (item->canSnap) return i;
    return -1;
}

void SlideItemList::snapToItem(int index) {
    // Also swallows the -1 of a search that found nothing, so callers needn't check for it.
    if (!getListItemAt(index)) return;
    isSnapping = true;
    targetItemIndex = index;
    if (scrollingController) scrollingController->stop();
}

void SlideItemList::onScrollingControllerDragEnded(Vec3 lastMove) {
    // The move must exceed the threshold: at 0.2, a last move of 0.2 is ignored, while -0.3 gives
    // a step of -1.
    if (!enableQuickSlideSnap || std::abs(lastMove[axis()]) <= minDragPositionDeltaForSlideSnap) return;
    int step = lastMove[axis()] > 0 ? 1 : -1;
    snapToItem(tryFindSnappableItemIndex(currentItemIndex + step, step));
}

void SlideItemList::removeAt(int index) {
    // Must come before the removal, while the indices still hold. If the item is the only one, the
    // target is -1 and snapToItem ignores it.
    if (index == getListItemsCount() - 1 && index == currentItemIndex) snapToItem(index - 1);
    ItemList::removeAt(index);
}

void SlideItemList::raiseSnapCompletedEvent() {
    // Brought up to date first, so that listeners who ask for getCurrentItem() get the item the
    // list has landed on.
    currentItemIndex = convertScrollAmountToItemIndex(scrollAmount);
    ItemList::raiseSnapCompletedEvent();
}

void WrapItemList::started() {
    // Overrides whatever behaviour the controller was set to.
    if (scrollingController) scrollingController->boundsExceedingBehaviour = BoundsExceedingBehaviour::Wrap;
    ItemList::started();
}

// There is a gap behind the last item too.
float WrapItemList::calculateListContentSize() const {
    // This is the period of the loop. Sizes 2 and 4 with a gap of 1 give 7 + 1 = 8, so amounts run
    // from -4 to 4.
    return getListItemsCount() == 0 ? 0 : Row(*this, itemsGap).length() + itemsGap;
}

int WrapItemList::convertScrollAmountToItemIndex(float amount) const {
    Row row(*this, itemsGap);
    // With that period of 8, an amount of -1 becomes place 7. This is past the last item's reach
    // of 6.5, so itemAt gives 2, and 2 % 2 is the first item again.
    return row.items.empty() ? -1 : row.itemAt(fromFirstItem(amount)) % row.count();
}

int WrapItemList::getNearestSnappableItemIndex(float amount) const {
    Row row(*this, itemsGap);
    int nearest = row.nearestSnappable(fromFirstItem(amount));
    // Covers both the -1 and the lone item that can't snap; front() and back() need at least one
    // entry.
    if (row.snappable.empty()) return nearest;
    int first = row.snappable.front(), last = row.snappable.back();
    if (nearest != first && nearest != last) return nearest;

    // The last and the first are neighbours too: the middle between their facing edges divides them.
    float period = 2 * half(), place = fromFirstItem(amount);
    // The first item's near edge is taken one period on. Four items of size 1 with gaps of 1 have
    // a period of 8; if only the last two can snap, the seam is (6.5 + 3.5 + 8) / 2 = 9. Place 0
    // counts as 8 there and goes to the last, place 2 counts as 10 and goes to the first.
    float seam = (row.items[last].farEdge() + row.items[first].nearEdge() + period) / 2;
    if (nearest == last) return place > seam ? first : last;
    return place + period > seam ? first : last;
}

int WrapItemList::tryFindSnappableItemIndex(int start, int step) const {
    for (int tried = 0, count = getListItemsCount(); tried < count; ++tried) {
        // The second % count lifts negative remainders: -1 of 3 items becomes 2. Each index is
        // tried once at most, and an empty list doesn't enter the loop, so count isn't zero here.
        int index = ((start + (step < 0 ? -tried : tried)) % count + count) % count;
        if (!getListItemAt(index)->canSnap) continue;
        inform(std::to_string(index));
        return index;
    }
    return -1;
}

float WrapItemList::stepTowards(float amount, float part) const {
    // An empty list has no range to wrap in, so the amount stays as it is.
    return half() == 0 ? scrollAmount : wrapLerp(scrollAmount, amount, -half(), half(), part);
}

// The base would measure 6 between 3 and -3, though with a period of 8 they lie only 2 apart
// across the seam.
float WrapItemList::distanceTo(float amount) const { return getWrapDistance(scrollAmount, amount, -half(), half()); }

void StackItemList::arrangeItems(bool immediately) {
    Row row(*this, itemsGap);
    for (int i = 0; i < row.count(); ++i) {
        // Subtracting half the area moves the origin from its edge to its middle. In an area of
        // 10, sizes 2 and 4 with a gap of 1 lie at -4 and 0 when the scroll amount is 0.
        float fromEdge = row.leadingOffset(i) + row.items[i].size / 2;
        place(i, direction() * (fromEdge - contentAreaSize() / 2 - scrollAmount), 0, immediately);
    }
}

float StackItemList::calculateListContentSize() const { return Row(*this, itemsGap).length(); }

float StackItemList::getAvailableScrollAmount() const {
    return std::max(calculateListContentSize() - contentAreaSize(), 0.f);
}

float StackItemList::getDesiredSnapScrollAmount() const {
    Row row(*this, itemsGap);
    for (int i = 0; i < row.count(); ++i)
        if (i == row.count() - 1 || scrollAmount <= row.leadingOffset(i) + (row.items[i].size + itemsGap) / 2)
            return row.leadingOffset(i);
    return 0;
}

void StackItemList::setScrollAmountAt(int itemIndex) {
    // The clamp keeps late items from pulling the end of the content into the area: with length 7
    // and area 5, an offset of 3 becomes 2.
    if (getListItemAt(itemIndex))
        scrollTo(std::clamp(Row(*this, itemsGap).leadingOffset(itemIndex), 0.f, getAvailableScrollAmount()));
}

void GridItemList::arrangeItems(bool immediately) {
    float firstLine = cell()[axis()] / 2 - contentAreaSize() / 2 - scrollAmount;
    float acrossPitch = axis() ? pitch().x : -pitch().y;  // from the left, or from the top
    for (int i = 0, count = getListItemsCount(); i < count; ++i) {
        int line = i / perLine(), inLine = i % perLine();
        // Slots are centred on the full line, so three cells lie at -1, 0 and 1 pitches, and a
        // part-filled last line keeps the same slots.
        place(i, direction() * (firstLine + line * pitch()[axis()]), (inLine - (perLine() - 1) / 2.f) * acrossPitch,
              immediately);
    }
}

float GridItemList::calculateListContentSize() const {
    // The last line has no gap behind it: 7 items in threes make 3 lines, and with cell and gap of
    // 1 that is 2 * 2 + 1 = 5.
    return lines() == 0 ? 0 : (lines() - 1) * pitch()[axis()] + cell()[axis()];
}

float GridItemList::getAvailableScrollAmount() const {
    return std::max(calculateListContentSize() - contentAreaSize(), 0.f);
}

float GridItemList::getDesiredSnapScrollAmount() const {
    int line = 0;
    while (line < lines() - 1 && scrollAmount > (line + 0.5f) * pitch()[axis()]) ++line;
    return line * pitch()[axis()];
}

// currentItemIndex is left out, since arranging the items works it out again.
void SlideItemList::describe(Type<SlideItemList>& type) {
    type.base<ItemList>()
        .field("itemsGap", &SlideItemList::itemsGap)
        .field("enableQuickSlideSnap", &SlideItemList::enableQuickSlideSnap)
        .field("minDragPositionDeltaForSlideSnap", &SlideItemList::minDragPositionDeltaForSlideSnap);
}

void StackItemList::describe(Type<StackItemList>& type) {
    type.base<ItemList>().field("itemsGap", &StackItemList::itemsGap);
}

void GridItemList::describe(Type<GridItemList>& type) {
    using This = GridItemList;
    type.base<ItemList>()
        .field("columnWidth", &This::columnWidth)
        .field("rowHeight", &This::rowHeight)
        .field("itemsGapHorizonatal", &This::itemsGapHorizonatal)
        .field("itemsGapVertical", &This::itemsGapVertical)
        .field("columnsOrRowsCount", &This::columnsOrRowsCount);
}

}  // namespace colliderui
