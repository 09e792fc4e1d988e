/*
 * Finds widgets by path and either reads them or acts on them. Find and Get turn a missing object
 * or component into an exception, so the other methods can work with references. Press, Move,
 * Release, Click and Type only push events into Input, while SetSlider and SetDropdown change the
 * control directly and skip the hit test. Nothing is kept between calls: each one searches again,
 * so paths stay usable when screens are rebuilt.
 */
#include "engine/ui/testing/ScreenProbe.h"

#include <stdexcept>

#include "engine/input/Input.h"
#include "engine/objects/FindShown.h"
#include "engine/objects/Search.h"
#include "engine/objects/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Widgets.h"
#include "engine/ui/controls/Dropdown.h"
#include "engine/ui/controls/Slider.h"
#include "engine/ui/controls/TextInput.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"

namespace engine {

Object& ScreenProbe::Find(const std::string& path) const {
    Object* const object = FindShown(world, path);
    if (!object) throw std::runtime_error(path + " isn't there");
    return *object;
}

template <class T>
T& ScreenProbe::Get(const std::string& path) const {
    // Takes the component from the object or from below it, so the path of a button also serves to
    // read its label.
    T* const component = FindComponentBelow<T>(Find(path));
    if (!component) throw std::runtime_error(path + " has no " + TypeName<T>());
    return *component;
}

void ScreenProbe::Press(int finger, Vec2 place) {
    world.Get<Input>().Push({.kind = InputEvent::Kind::FingerDown, .finger = finger, .position = place});
}

void ScreenProbe::Move(int finger, Vec2 place) {
    world.Get<Input>().Push({.kind = InputEvent::Kind::FingerMove, .finger = finger, .position = place});
}

void ScreenProbe::Release(int finger, Vec2 place) {
    world.Get<Input>().Push({.kind = InputEvent::Kind::FingerUp, .finger = finger, .position = place});
}

void ScreenProbe::Click(const std::string& path) {
    const Object& object = Find(path);
    // The test uses the same point that is pressed, so it tells what the click would really meet.
    const Vec2 middle = Pixels(path).Center();
    const Object* const hit = world.Get<Widgets>().Hit(middle);
    if (!hit) throw std::runtime_error("nothing can be pressed at " + path);
    // Either may lie within the other: a click on "Play/Label" may meet the button around it, and
    // one on "Play" may meet something inside it. Only a hit in another branch counts as covered.
    if (!hit->IsUnder(object) && !object.IsUnder(*hit)) throw std::runtime_error(hit->Path() + " lies over " + path);
    Press(0, middle);
    Release(0, middle);
}

void ScreenProbe::Type(const std::string& text) {
    world.Get<Input>().Push({.kind = InputEvent::Kind::Text, .text = text});
}

void ScreenProbe::SetSlider(const std::string& path, float value) { Get<Slider>(path).SetValue(value); }
void ScreenProbe::SetDropdown(const std::string& path, int index) { Get<Dropdown>(path).SetValue(index); }

// A missing widget gives false here instead of an exception.
bool ScreenProbe::IsShown(const std::string& path) const { return FindShown(world, path); }

std::string ScreenProbe::Text(const std::string& path) const {
    const TextInput* const input = FindComponentBelow<TextInput>(Find(path));
    // An input goes before a text, even if both lie below the path. The type needs its namespace
    // because the method's name hides it.
    return input ? input->GetText() : Get<engine::Text>(path).GetText();
}

std::string ScreenProbe::Drawing(const std::string& path) const {
    const Image* const image = FindComponentBelow<Image>(Find(path));
    return image ? image->DrawingName() : Get<engine::Text>(path).Icon();
}

const Graphic& ScreenProbe::GraphicOf(const std::string& path) const {
    // Looks only at the object itself first. Otherwise a graphic that comes earlier in the search
    // could win over the object's own text.
    const Graphic* const text = FindComponent<engine::Text>(Find(path));
    return text ? *text : Get<Graphic>(path);
}

Color ScreenProbe::GetColor(const std::string& path) const { return GraphicOf(path).GetColor(); }

float ScreenProbe::Alpha(const std::string& path) const {
    const Graphic& graphic = GraphicOf(path);
    float alpha = graphic.GetColor().a;
    // Starts at the graphic's own rectangle and goes up to the root. A colour with alpha 0.5 under
    // groups of 0.5 and 0.8 gives 0.2.
    for (const RectTransform* each = &graphic.GetRect(); each; each = each->Above()) {
        if (each->Parts().group) alpha *= each->Parts().group->Alpha();
    }
    return alpha;
}

float ScreenProbe::Fill(const std::string& path) const {
    // A level's share goes before the fill of a picture, which is asked for only when there is no
    // level at or below the path.
    const Level* const level = FindComponentBelow<Level>(Find(path));
    return level ? level->Share() : Get<Image>(path).FillAmount();
}

bool ScreenProbe::TakesInput(const std::string& path) const { return Get<Selectable>(path).TakesInput(); }

Rect ScreenProbe::Pixels(const std::string& path) const {
    const RectTransform& rect = Get<RectTransform>(path);
    const Canvas* const canvas = rect.GetCanvas();
    if (!canvas) throw std::runtime_error(path + " isn't on a screen");
    const auto corners = rect.WorldCorners();
    // Corners 0 and 2 are the lower left and the upper right one, so width and height come out as
    // their difference.
    const Vec2 low = canvas->WorldToScreen(corners[0]), high = canvas->WorldToScreen(corners[2]);
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

std::vector<std::string> ScreenProbe::Children(const std::string& path) const {
    std::vector<std::string> names;
    for (const Object* child : Find(path).Children()) {
        // Only direct children are listed; what lies deeper needs its own call.
        if (child->IsActive()) names.push_back(child->Name());
    }
    return names;
}

}  // namespace engine
