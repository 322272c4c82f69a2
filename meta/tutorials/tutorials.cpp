#include "meta/tutorials/tutorials.h"

#include "engine/core/named.h"
#include "engine/data/xml.h"

namespace {
struct Tutorials {
    std::vector<Tutorial> tutorial;
    static void describe(Type<Tutorials>& type) { type.field("tutorial", &Tutorials::tutorial); }
};
}  // namespace

void TutorialLine::describe(Type<TutorialLine>& type) {
    type.field("speaker", &TutorialLine::speaker)
        .field("dockAnchor", &TutorialLine::dockAnchor)
        .field("touch", &TutorialLine::touch)
        .field("to", &TutorialLine::to)
        .field("cooks", &TutorialLine::cooks)
        .field("show", &TutorialLine::show);
}

void Tutorial::describe(Type<Tutorial>& type) {
    type.field("name", &Tutorial::name)
        .field("key", &Tutorial::key)
        .field("leaving", &Tutorial::leaving)
        .field("speaker", &Tutorial::speaker)
        .field("line", &Tutorial::line);
}

const std::vector<Tutorial>& Tutorial::all() {
    static const Tutorials tutorials = [] {
        Tutorials read;
        readXml("tutorials.xml", read);
        return read;
    }();
    return tutorials.tutorial;
}

const Tutorial* Tutorial::find(const std::string& name) { return findNamed(all(), name); }
