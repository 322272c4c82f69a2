#pragma once

#include "foundation/singleton.h"
#include "foundation/views/ui_view_controller.h"

// A panel of which there is one at a time: of several, the one that was opened first.
template <class T>
class UIViewSingleton : public Singleton<T, UIViewController> {
protected:
    void activateView() override {
        UIViewController::activateView();
        this->becomeTheOneIfNone();
    }
};
