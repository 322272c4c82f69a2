/*
 * Turns pages by sliding the whole content sideways under a fixed place. initializeVariables
 * counts the pages, switches the parts that depend on their number and goes to the first page.
 * After that next() and previous() reach goTo, which refuses a page out of range.
 */
#include "foundation/views/custom_side_scroll_rect.h"

#include "engine/ui/layout.h"

int CustomSideScrollRect::pageCount() const {
    return std::ranges::count_if(content->children(), [](auto& page) { return page->isOn() && !page->isGone(); });
}

void CustomSideScrollRect::initializeVariables(const std::function<void()>& nothingThere) {
    if (!content) return;
    int pages = pageCount();
    if (emptyContent) emptyContent->setActive(pages == 0);
    content->setActive(pages > 0);
    for (auto& button : {nextButton, previousButton})
        if (button) button->object().setActive(pages > 1);
    if (pages)
        goTo(0);
    else if (nothingThere)
        nothingThere();
}

void CustomSideScrollRect::goTo(int page) {
    // The count is taken anew each time, so next() on the last page and previous() on the first do
    // nothing.
    if (!content || page < 0 || page >= pageCount()) return;
    selectedChild = page;
    auto* layout = content->get<Layout>();
    // To the left by one step of the Layout for each page: with a step of 100 and a pixel() of 1,
    // page 2 puts the content at -200. Without a Layout it stays at 0.
    content->position = {layout ? -layout->every.x * content->pixel() * page : 0, 0};
    if (nextButton) nextButton->interactable = page + 1 < pageCount();
    if (previousButton) previousButton->interactable = page > 0;
}

void CustomSideScrollRect::describe(Type<CustomSideScrollRect>& type) {
    type.field("emptyContent", &CustomSideScrollRect::emptyContent, "seen when there is no page", {.optional = true})
        .field("content", &CustomSideScrollRect::content, "its active parts are the pages; needs a Layout")
        .field("nextButton", &CustomSideScrollRect::nextButton)
        .field("previousButton", &CustomSideScrollRect::previousButton)
        .method("Next", &CustomSideScrollRect::next)
        .method("Previous", &CustomSideScrollRect::previous);
}
