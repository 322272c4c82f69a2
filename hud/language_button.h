#pragma once

#include "engine/draw/sprite.h"

// Beside a Button: the language that it chooses, also for the next start. The chosen one is golden and has a tick.
class LanguageButton : public Component {
public:
    std::string language;
    Ref<Object> tick;

    void created() override;
    void enabled() override { show(); }
    static void describe(Type<LanguageButton>& type);

private:
    void choose();
    void show();
};
