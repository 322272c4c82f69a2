#pragma once

#include "engine/draw/text.h"
#include "engine/ui/toggle.h"
#include "foundation/views/view_controller.h"

// Goes to a page. Shows the page's number, from 1 on.
class PageToggle : public Toggle {
public:
    Ref<Text> pageText, highlightPageText;

    int pageIndex() const { return index; }
    void setPageIndex(int page);
    static void describe(Type<PageToggle>& type);

private:
    int index = 0;
};

// A panel of several pages with a toggle for each. Pages count from 0.
class PagingPanelController : public ViewController {
public:
    Event<int> pageChangedEvent;
    Ref<PageToggle> pageToggleTemplate;
    Ref<ToggleGroup> pageToggleGroup;  // the toggles become parts of it

    void initialize(int pageTotal);
    void goToPage(int page);
    void goToNextPage() { goToPage(current + 1); }
    void goToPreviousPage() { goToPage(current - 1); }
    int currentPageIndex() const { return current; }
    int previousPageIndex() const { return previous; }
    static void describe(Type<PagingPanelController>& type);

private:
    std::vector<Ref<PageToggle>> pageToggles;
    int current = 0, previous = 0;
};
