#include "engine/ui/Widgets.h"

#include <algorithm>
#include <utility>

#include "engine/input/Input.h"
#include "engine/objects/Time.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/events/HitSearch.h"
#include "engine/ui/events/Typing.h"

namespace engine {

Widgets::Widgets(const Time& time, Input& input, const Files& files)
    : time(time), input(input), bindings(Bindings::Read(files)), styles(files) {
    input.SetListener(this);
}

Widgets::~Widgets() { input.SetListener(nullptr); }

void Widgets::SetScreenSize(Vec2 pixels) {
    if (screenSize.x == pixels.x && screenSize.y == pixels.y) return;
    screenSize = pixels;
    for (size_t i = 0; i < canvases.size(); ++i) canvases[i]->Fit();
}

float Widgets::ScaleFactor() const {
    return std::min(screenSize.x / Canvas::DesignSize.x, screenSize.y / Canvas::DesignSize.y);
}

void Widgets::Add(Canvas& canvas) {
    const auto isBelow = [](const Canvas* a, const Canvas* b) {
        return a->SortingOrder() != b->SortingOrder() ? a->SortingOrder() < b->SortingOrder()
                                                      : a->Owner().Id() < b->Owner().Id();
    };
    canvases.insert(std::upper_bound(canvases.begin(), canvases.end(), &canvas, isBelow), &canvas);
    Changed();
}

void Widgets::Remove(Canvas& canvas) {
    std::erase(canvases, &canvas);
    Changed();
}

std::vector<Canvas*> Widgets::ShownCanvases() const {
    std::vector<Canvas*> shown = canvases;
    std::erase_if(shown, [](const Canvas* canvas) { return !canvas->IsShown(); });
    return shown;
}

Object* Widgets::Hit(Vec2 pixels) const { return FindHit(ShownCanvases(), pixels); }

bool Widgets::FindReachable(const Action<bool(const Object&)>& visit) const {
    return engine::FindReachable(ShownCanvases(), screenSize, visit);
}

bool Widgets::IsReachable(const Object& object) const {
    return FindReachable([&](const Object& each) { return &each == &object; });
}

void Widgets::SetTyping(TypingHandler* handler) {
    keepsTyping = handler;
    const Ref<TypingHandler> before = std::exchange(typing, Ref<TypingHandler>(handler));
    if (before && before != typing) before->OnTypingEnded();
}

void Widgets::Pressed(Pointer& pointer) {
    focus.Pressed(Hit(pointer.position));
    keepsTyping = false;
    pointerEvents.Press(pointer);
    if (!keepsTyping) SetTyping(nullptr);
}

void Widgets::Released(Pointer& pointer) { pointerEvents.Release(pointer); }

void Widgets::Scrolled(Vec2 notches) {
    if (!input.IsMouseCaptured()) pointerEvents.Scroll(input.Mouse().position, notches.y);
}

void Widgets::KeyPressed(Key key) {
    const bool isTyped = static_cast<bool>(typing), isForRing = focus.IsForRing(key);
    if (isTyped) typing->OnTypingKey(key);
    taken[static_cast<size_t>(key)] = isTyped || focus.IsSurprised(key) || (!isForRing && shortcuts.KeyPressed(key));
    if (!taken[static_cast<size_t>(key)]) focus.KeyPressed(key);
}

bool Widgets::WasFreelyPressed(Key key) const { return input.WasPressed(key) && !taken[static_cast<size_t>(key)]; }

void Widgets::SetKeyNames(std::map<Key, std::string> names) {
    keyNames = std::move(names);
    ++keyNameChanges;
}

void Widgets::SetKeyLabels(const std::map<Key, std::string>& labels) {
    if (keyLabels == labels) return;
    keyLabels = labels;
    ++keyNameChanges;
}

std::string Widgets::NameOf(Key key) const {
    for (const auto* const names : {&keyNames, &keyLabels}) {
        if (const auto found = names->find(key); found != names->end()) return found->second;
    }
    return LabelOf(key);
}

void Widgets::KeyRepeated(Key key) {
    if (typing) typing->OnTypingKey(key);
}

void Widgets::Typed(const std::string& text) {
    if (typing) typing->OnTyped(text);
}

void Widgets::Animate(WidgetPart& part) {
    if (std::find(moving.begin(), moving.end(), Ref<WidgetPart>(&part)) == moving.end()) moving.emplace_back(&part);
}

void Widgets::Frame() {
    const float delta = time.UnscaledDelta();
    pointerEvents.Frame();
    for (Ref<WidgetPart>& part : std::exchange(moving, {})) {
        if (part && part->IsRunning() && part->Advance(delta)) Animate(*part);
    }
    shortcuts.Frame(delta);
    focus.Frame();
    if (input.IsMouseCaptured()) {
        hoveredChanges = 0;
        pointerEvents.Hover(nullptr);
    } else if (hoveredChanges != changes || hoveredPlace != input.Mouse().position) {
        hoveredChanges = changes;
        hoveredPlace = input.Mouse().position;
        pointerEvents.Hover(Hit(hoveredPlace));
    }
}

void Widgets::Draw() {
    for (Canvas* canvas : canvases) {
        if (canvas->GetCamera()) canvas->Fit();
    }
    layout.Settle();
    taken.reset();
}

}  // namespace engine
