#pragma once

#include "engine/ui/button.h"

// Shows one page at a time; its buttons go to the next one and back. Pages are the active parts of `content`,
// side by side by its Layout.
class CustomSideScrollRect : public Component {
public:
    Ref<Object> emptyContent;  // seen when there is no page
    Ref<Object> content;
    Ref<Button> nextButton, previousButton;

    // Begins at the first page. To be called whenever pages have come or gone.
    void initializeVariables(const std::function<void()>& nothingThere = {});
    void next() { goTo(selectedChild + 1); }
    void previous() { goTo(selectedChild - 1); }
    int page() const { return selectedChild; }

    void started() override { initializeVariables(); }
    static void describe(Type<CustomSideScrollRect>& type);

private:
    int pageCount() const;
    void goTo(int page);

    int selectedChild = 0;
};
