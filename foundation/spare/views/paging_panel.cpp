/*
 * Builds a toggle for each page and keeps the current page in step with them. A toggle that goes
 * on calls goToPage, which raises pageChangedEvent; calls from code take the same way. initialize
 * has to come first, since without toggles goToPage refuses every page.
 */
#include "foundation/spare/views/paging_panel.h"

#include "engine/scene/world.h"

void PageToggle::setPageIndex(int page) {
    index = page;
    for (auto& text : {pageText, highlightPageText})
        if (text) text->words = std::to_string(page + 1);
}

void PageToggle::describe(Type<PageToggle>& type) {
    type.base<Toggle>()
        .field("pageText", &PageToggle::pageText)
        .field("highlightPageText", &PageToggle::highlightPageText);
}

void PagingPanelController::initialize(int pageTotal) {
    for (auto& toggle : pageToggles)
        if (toggle) toggle->object().destroy();
    pageToggles.clear();
    // Page 0 is current without a pageChangedEvent, so a listener has to show the first page by
    // other means.
    current = previous = 0;
    for (int i = 0; i < pageTotal && pageToggleTemplate && pageToggleGroup; ++i) {
        Object& copy = World::the().copy(pageToggleTemplate->object(), &pageToggleGroup->object());
        copy.setActive(true);
        PageToggle& toggle = *copy.get<PageToggle>();
        toggle.setPageIndex(i);
        // Set before onChange gets its listener, so building the panel doesn't call goToPage.
        toggle.set(i == 0);
        toggle.onChange.add(this, [this, i](bool on) {
            if (on) goToPage(i);
        });
        pageToggles.emplace_back(toggle);
    }
}

void PagingPanelController::goToPage(int page) {
    if (page < 0 || page >= static_cast<int>(pageToggles.size()) || page == current) return;
    // current has to change before set(true): if the toggle's onChange then calls goToPage(page)
    // again, the test above finds page == current and returns, so the event is raised once. Going
    // from page 1 to 3 leaves 1 in previous.
    previous = std::exchange(current, page);
    if (pageToggles[page]) pageToggles[page]->set(true);
    pageChangedEvent(page);
}

void PagingPanelController::describe(Type<PagingPanelController>& type) {
    type.base<ViewController>()
        .field("pageToggleTemplate", &PagingPanelController::pageToggleTemplate)
        .field("pageToggleGroup", &PagingPanelController::pageToggleGroup, "the toggles become parts of it")
        .method("GoToNextPage", &PagingPanelController::goToNextPage)
        .method("GoToPreviousPage", &PagingPanelController::goToPreviousPage);
}
