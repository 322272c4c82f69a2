/*
 * Turns XML scenes and templates into objects of the World. The functions in scenes run a Builder
 * inside a World build, so no component wakes before the whole tree stands. The Builder makes an
 * object, applies its template first and the element's own attributes, components and parts on
 * top, and collects references by name as it reads. finish() must come last and still inside the
 * build: it looks the names up, fills the slots and then has the components checked. Parsed
 * templates are shared between builds until the next scene is opened.
 */
#include "engine/scene/scene_file.h"

#include "engine/core/log.h"
#include "engine/core/suggest.h"
#include "engine/data/files.h"
#include "engine/data/xml.h"
#include "engine/scene/world.h"

#include <sstream>

namespace {
using File = std::shared_ptr<const XmlFile>;

// Kept by name until open() empties it, so a template used many times is read once.
std::map<std::string, File>& templates() {
    static std::map<std::string, File> read;
    return read;
}

File templateFile(const std::string& name) {
    auto& file = templates()[name];
    if (!file) file = std::make_shared<XmlFile>("templates/" + name + ".xml");
    return file;
}

// From the pixels of the reference screen to the units of whatever the object is part of.
Vec2 placed(const Object& object, Vec2 pixel) {
    // The outermost object of a canvas: its parent is not on one.
    auto isCanvas = [](const Object& one) { return one.isOnCanvas() && !(one.parent() && one.parent()->isOnCanvas()); };
    // From the top left corner with y down to the middle with y up: "1306 716" becomes (346,
    // -176), or about (3.2, -1.63) world units when no canvas is above.
    Vec2 fromMiddle = {pixel.x - 960, 540 - pixel.y};
    Matrix outside;
    const Object* above = object.parent();
    // Walks outwards, so each further matrix goes on the left. The canvas's own matrix is left
    // out, as its parts are placed in pixels from its middle. The parents need their places
    // already, which holds because attributes are read before children.
    for (; above && !isCanvas(*above); above = above->parent())
        outside = Matrix::of(above->position, above->rotation, above->scale) * outside;
    return outside.back(above ? fromMiddle : fromMiddle / pixelsPerUnit);
}

// Depth first: the path is tried from this object, then from each part in turn, so a find deep in
// the first part beats a shallower one in the second.
Object* below(const Object& object, const std::string& path) {
    if (auto* found = object.child(path)) return found;
    for (auto& part : object.children())
        if (auto* found = below(*part, path)) return found;
    return nullptr;
}

// The nearest object of that name or path: among its own parts, then beside it, then further and further out.
Object* nearest(Object& from, const std::string& path) {
    if (path == ".") return &from;
    for (auto* around = &from; around; around = around->parent()) {
        if (around->name() == path) return around;
        if (auto* found = below(*around, path)) return found;
    }
    for (auto& root : World::the().roots()) {
        if (root->name() == path) return root.get();
        // A path may start with a root's own name, which below() doesn't look at: for
        // "Canvas/Water" and the root "Canvas", the first 7 letters match and "Water" is looked up
        // in it.
        if (root->name() + "/" == path.substr(0, root->name().size() + 1))
            if (auto* found = root->child(path.substr(root->name().size() + 1))) return found;
        if (auto* found = below(*root, path)) return found;
    }
    return nullptr;
}

std::string written(pugi::xml_node node) {
    std::ostringstream text;
    node.print(text);
    return text.str();
}

// Serves one build. Plain values are written at once, references are put aside with the address
// they belong at, and each component made is remembered with its element, for finish() and so that
// the user of a template can find it again.
class Builder {
public:
    void scene(const File& file, Object* parent) {
        for (auto child : file->root().children())
            if (std::string_view(child.name()) == "object")
                object(file, child, parent);
            else if (child.type() == pugi::node_element)
                file->complain(child, "a scene holds objects, not \"" + std::string(child.name()) + "\"");
    }

    Object& object(const File& file, pugi::xml_node node, Object* parent) {
        Object& made = World::the().add(node.attribute("name").value(), parent);
        apply(file, node, made);
        return made;
    }

    // References are followed last, since their objects may stand further down.
    void finish() {
        // An empty name points the reference at nothing; an unknown one is reported and its slot
        // left as it was.
        for (auto& one : references) {
            Object* target = one.name.empty() ? nullptr : nearest(*one.from, one.name);
            if (!target && !one.name.empty())
                one.file->complain(one.node, "there is no object \"" + one.name + "\"");
            else if (!one.type->point(one.value, target))
                one.file->complain(one.node, "\"" + one.name + "\" is not " + one.type->name);
        }
        for (auto& one : components)
            findProblems(one.component->type(), one.component->type().self(one.component),
                         [&](const std::string& what) { one.file->complain(one.node, what); });
    }

private:
    void apply(const File& file, pugi::xml_node node, Object& object) {
        if (auto name = std::string(node.attribute("template").value()); !name.empty()) {
            File inner = templateFile(name);
            // ownKind() looks here while the template is read, so the entry goes again right
            // afterwards.
            users.push_back({&object, node});
            // Ends a template that uses itself, directly or by way of others: the 21st inside one
            // another is refused. The element's own contents are still applied.
            if (++depth > 20 || !inner->root())
                file->complain(node, "template \"" + name + "\" can't be used");
            else
                apply(inner, inner->root(), object);
            --depth;
            users.pop_back();
        }
        attributes(file, node, object);
        // Components come before the objects within: a canvas component decides whether "at" is
        // counted in pixels or world units for everything below it.
        for (auto child : node.children()) {
            std::string_view kind = child.name();
            if (child.type() == pugi::node_element && kind != "object" && kind != "part")
                component(file, child, object);
        }
        for (auto child : node.children()) {
            std::string_view kind = child.name();
            if (kind == "object") this->object(file, child, &object);
            if (kind != "part") continue;
            if (auto* part = object.child(child.attribute("name").value()))
                apply(file, child, *part);
            else
                file->complain(child,
                               "\"" + object.name() + "\" has no part \"" + child.attribute("name").value() + "\"");
        }
    }

    template <class T>
    static void read(const File& file, pugi::xml_node node, pugi::xml_attribute attribute, T& value) {
        auto& type = valueType<T>();
        if (!type.parse(attribute.value(), &value))
            file->complain(
                node, std::string(attribute.name()) + " must be " + type.name + ", not \"" + attribute.value() + "\"");
    }

    void attributes(const File& file, pugi::xml_node node, Object& object) {
        auto read = [&](pugi::xml_attribute attribute, auto& value) { Builder::read(file, node, attribute, value); };
        for (auto attribute : node.attributes()) {
            std::string_view name = attribute.name();
            if (name == "name") {
                // On a part the name is the path that found it, not a new name.
                if (std::string_view(node.name()) != "part") object.rename(attribute.value());
            } else if (name == "at") {
                Vec2 pixel;
                read(attribute, pixel);
                object.position = placed(object, pixel);
            } else if (name == "position") {
                read(attribute, object.position);
            } else if (name == "scale") {
                read(attribute, object.scale);
            } else if (name == "rotation") {
                read(attribute, object.rotation);
            } else if (name == "tag") {
                object.tag = attribute.value();
            } else if (name == "layer") {
                read(attribute, object.layer);
            } else if (name == "active") {
                bool on = true;
                read(attribute, on);
                // Sets just the flag during a build; wake() works out afterwards who is active.
                object.setActive(on);
            } else if (name == "survives") {
                bool survives = true;
                read(attribute, survives);
                if (survives) World::the().keep(object);
            } else if (name != "template") {
                file->complain(node, "an object has no \"" + std::string(name) + "\"" +
                                         didYouMean(name, {"name", "at", "position", "scale", "rotation", "tag",
                                                           "layer", "active", "survives", "template"}));
            }
        }
    }

    void component(const File& file, pugi::xml_node node, Object& object) {
        auto* type = Types::find(node.name());
        if (!type) {
            file->complain(node, "there is no component \"" + std::string(node.name()) + "\"" +
                                     didYouMean(node.name(), Types::names()));
            return;
        }
        if (auto twin = node.previous_sibling(node.name()); twin && written(twin) == written(node))
            file->complain(node, "the same " + type->name + " is there already");
        // First the kind, then the search: the template's component was made as the derived kind,
        // and fromTemplate() asks for exactly that type.
        type = &ownKind(object, *type);
        Component* made = fromTemplate(object, *type, node);
        bool isNew = !made;
        if (isNew) made = &object.add(*type);
        if (auto attribute = node.attribute("enabled")) {
            bool on = true;
            read(file, node, attribute, on);
            made->setEnabled(on);
        }
        auto refer = [&](pugi::xml_node where, const ValueType& kind, void* value, std::string name) {
            references.push_back({file, where, &kind, value, std::move(name), &object});
        };
        // All these lists are emptied before a field is read: records of one list are several
        // elements of the same name, and emptying between them would lose the earlier ones.
        if (!isNew) {
            for (auto again : node.attributes()) emptyList(*type, *made, again.name());
            for (auto again : node.children()) emptyList(*type, *made, again.name());
        }
        XmlReader{*file, refer}.fields(node, *type, type->self(made), {"enabled"});
        if (isNew) components.push_back({file, node, made});
    }

    // What a template put into a list goes when the list is given again, together with the references still to be
    // filled in.
    void emptyList(const TypeInfo& type, Component& component, std::string_view name) {
        auto* field = type.field(name);
        if (!field || field->type->kind != Kind::List) return;
        void* list = field->in(type.self(&component));
        // These slots lie inside the list; if their references stayed, finish() would write to
        // places that are no longer part of it.
        eachReference(*field->type, list, [&](auto&, void* slot) {
            std::erase_if(references, [slot](auto& one) { return one.value == slot; });
        });
        field->type->resize(list, 0);
    }

    // What uses the template may have its own kind of this component, based on it.
    const TypeInfo& ownKind(const Object& object, const TypeInfo& type) const {
        const TypeInfo* kind = &type;
        auto search = [&](pugi::xml_node node) {
            for (auto child : node.children())
                if (auto* own = Types::find(child.name()); own && own->is(*kind)) kind = own;
        };
        for (auto& [made, node] : users) {
            if (made == &object) search(node);
            for (auto part : node.children("part"))
                if (made->child(part.attribute("name").value()) == &object) search(part);
        }
        return *kind;
    }

    // The component that a template gave this object, to be changed; two in one element are two components.
    Component* fromTemplate(const Object& object, const TypeInfo& type, pugi::xml_node node) const {
        for (auto& one : components)
            if (&one.component->object() == &object && &one.component->type() == &type &&
                one.node.parent() != node.parent())
                return one.component;
        return nullptr;
    }

    struct Reference {
        // Keeps the document alive that node points into.
        File file;
        pugi::xml_node node;
        const ValueType* type;
        void* value;
        std::string name;
        Object* from;
    };
    struct Made {
        File file;
        pugi::xml_node node;
        Component* component;
    };
    std::vector<Reference> references;
    std::vector<Made> components;
    std::vector<std::pair<const Object*, pugi::xml_node>> users;  // of the templates being read
    int depth = 0;
};
}  // namespace

namespace scenes {
bool exists(const std::string& name) { return std::filesystem::exists(assets::folder() / "scenes" / (name + ".xml")); }

bool open(const std::string& name) {
    templates().clear();
    auto file = std::make_shared<XmlFile>("scenes/" + name + ".xml");
    // Tested before anything is replaced: a scene that can't be read leaves the running one alone.
    if (!file->root()) return false;
    World::the().replaceScene(name, [&] {
        Builder builder;
        builder.scene(file, nullptr);
        builder.finish();
    });
    return true;
}

// Gives an object in either case: without a usable template, a bare one with the template's name.
// Inside another build() it wakes when the outermost one ends.
Object& make(const std::string& templateName, Object* parent) {
    Object* made = nullptr;
    World::the().build([&] {
        Builder builder;
        File file = templateFile(templateName);
        if (file->root())
            made = &builder.object(file, file->root(), parent);
        else
            made = &World::the().add(templateName, parent);
        builder.finish();
    });
    return *made;
}

void proofread(const std::string& path) {
    auto file = std::make_shared<XmlFile>(path + ".xml");
    World::the().build([&] {
        Builder builder;
        Object& all = World::the().add(path);
        if (path.starts_with("templates/"))
            builder.object(file, file->root(), &all);
        else
            builder.scene(file, &all);
        builder.finish();
        // Gone before the build ends, so wake() finds no component to call. The memory is freed
        // after the build, since wake() still goes through these objects by plain pointer.
        all.destroy();
    });
    World::the().sweep();
}
}  // namespace scenes
