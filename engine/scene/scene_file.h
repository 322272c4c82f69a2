#pragma once

#include "engine/scene/object.h"

#include <string>

// Scenes and templates are XML files of objects, components and values:
//
//     <scene>
//       <object name="fryer" at="1306 716">                  at: pixels of the reference screen, wherever it is part of
//         <Sprite drawing="fryer-empty" layer="counter"/>   a component with its fields
//         <object name="timer" position="0.7 1.2" active="false" template="timer"/>
//       </object>
//     </scene>
//
// An object can also have scale, rotation, tag, and survives="true" to live on in the next scene.
// "layer" has two meanings. On a component it says what hides what (engine/draw/layer.h). A Sprite or Text without one
// lies where the thing does that it is part of; if nothing above it has one either, behind all else: in a play scene,
// such a Text is never seen. On an object, layer="2" means that no finger touches it.
// With template="x" it starts as assets/templates/x.xml says; what stands in it comes on top, and
// <part name="a/b"> changes a part that the template made. A component that is based on one of the template's takes its
// place and its values; a list that is given again takes the place of the template's.
// Lists of simple values are written "1, 2, 3", lists of records as one element each. A reference is the name (or path)
// of an object, nearest first.
// Each folder's types.cpp lists its components; their fields stand in their headers, with unit and default.
// Whatever is not understood is reported with file and line, and left out.
namespace scenes {
bool open(const std::string& name);  // assets/scenes/name.xml replaces the running scene
bool exists(const std::string& name);
Object& make(const std::string& templateName, Object* parent = nullptr);  // the new object is awake
void proofread(const std::string& path);  // "templates/guest": reports what is wrong in it, and wakes nothing
}  // namespace scenes
