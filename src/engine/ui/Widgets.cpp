#include "engine/ui/Widgets.h"

#include <algorithm>
#include <array>
#include <utility>

#include "engine/input/Input.h"
#include "engine/objects/Search.h"
#include "engine/objects/Time.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Typing.h"

namespace engine {

Widgets::Widgets(const Time& time, Input& input, const Files& files)
    : time(time), input(input), bindings(Bindings::Read(files)), styles(files) {
    input.SetListener(this);
}

Widgets::~Widgets() { input.SetListener(nullptr); }

void Widgets::SetScreenSize(Vec2 pixels) {
    screenSize = pixels;
    for (size_t i = 0; i < canvases.size(); ++i) canvases[i]->FitToScreen();
}

float Widgets::ScaleFactor() const {
    return std::min(screenSize.x / Canvas::designSize.x, screenSize.y / Canvas::designSize.y);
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

namespace {

bool TakesPointer(const RectTransform& rect) {
    const auto takesPointer = [](const Graphic* graphic) { return graphic->TakesPointer(); };
    return std::any_of(rect.Graphics().begin(), rect.Graphics().end(), takesPointer);
}

Object* HitIn(Object& object, Vec3 point) {
    const RectTransform* const rect = FindComponent<RectTransform>(object);
    bool isInside = false;
    if (rect) {
        if (rect->Group() && !rect->Group()->BlocksPointer()) return nullptr;
        isInside = rect->Contains(point);
        if (rect->IsMask() && !isInside) return nullptr;
    }
    const std::vector<Object*>& children = object.Children();
    for (auto child = children.rbegin(); child != children.rend(); ++child) {
        if (!(*child)->IsActive() || FindComponent<Canvas>(**child)) continue;
        if (Object* const hit = HitIn(**child, point)) return hit;
    }
    if (!isInside) return nullptr;
    return TakesPointer(*rect) ? &object : nullptr;
}

/// Whether what lies above a canvas lets pointers through to it.
bool IsReached(const Canvas& canvas, Vec3 point) {
    for (const Object* each = canvas.Owner().Parent(); each; each = each->Parent()) {
        const RectTransform* const rect = FindComponent<RectTransform>(*each);
        if (rect && rect->Group() && !rect->Group()->BlocksPointer()) return false;
        if (rect && rect->IsMask() && !rect->Contains(point)) return false;
    }
    return true;
}

}  // namespace

Object* Widgets::Hit(Vec2 pixels) const {
    for (auto canvas = canvases.rbegin(); canvas != canvases.rend(); ++canvas) {
        const Vec3 point = (*canvas)->ScreenToWorld(pixels);
        if (!IsReached(**canvas, point)) continue;
        if (Object* const hit = HitIn((*canvas)->Owner(), point)) return hit;
    }
    return nullptr;
}

namespace {

/// Goes through what is drawn from the top down until it meets the target or something that hides it.
class CoverSearch {
public:
    CoverSearch(const Object& target, const std::array<Vec3, 4>& screen) : target(target), screen(screen) {}

    bool IsOver() const { return isOver; }
    bool HasFound() const { return found; }

    void Visit(const Object& object) {
        if (&object == &target) return End(true);
        const RectTransform* const rect = FindComponent<RectTransform>(object);
        if (rect && rect->Group() && !rect->Group()->BlocksPointer()) return;
        const std::vector<Object*>& children = object.Children();
        for (auto child = children.rbegin(); child != children.rend() && !isOver; ++child) {
            if ((*child)->IsActive() && !FindComponent<Canvas>(**child)) Visit(**child);
        }
        if (!isOver && rect && TakesPointer(*rect) && FillsScreen(*rect)) End(false);
    }

private:
    void End(bool value) {
        isOver = true;
        found = value;
    }
    bool FillsScreen(const RectTransform& rect) const {
        return std::all_of(screen.begin(), screen.end(), [&](Vec3 corner) { return rect.Contains(corner); });
    }

    const Object& target;
    const std::array<Vec3, 4>& screen;
    bool isOver = false, found = false;
};

}  // namespace

bool Widgets::IsReachable(const Object& object) const {
    for (auto canvas = canvases.rbegin(); canvas != canvases.rend(); ++canvas) {
        const Vec2 inner(1, 1), outer = screenSize - inner;
        const std::array<Vec3, 4> screen{(*canvas)->ScreenToWorld(inner), (*canvas)->ScreenToWorld({inner.x, outer.y}),
                                         (*canvas)->ScreenToWorld(outer), (*canvas)->ScreenToWorld({outer.x, inner.y})};
        CoverSearch search(object, screen);
        search.Visit((*canvas)->Owner());
        if (search.IsOver()) return search.HasFound();
    }
    return false;
}

void Widgets::SetTyping(TypingHandler* handler) {
    keepsTyping = handler;
    const Ref<TypingHandler> before = std::exchange(typing, Ref<TypingHandler>(handler));
    if (before && before != typing) before->OnTypingEnded();
}

void Widgets::Pressed(Pointer& pointer) {
    keepsTyping = false;
    pointerEvents.Press(pointer);
    if (!keepsTyping) SetTyping(nullptr);
}

void Widgets::Released(Pointer& pointer) { pointerEvents.Release(pointer); }

void Widgets::Scrolled(Vec2 notches) {
    if (!input.IsMouseCaptured()) pointerEvents.Scroll(input.Primary().position, notches.y);
}

void Widgets::KeyPressed(Key key) {
    if (typing) {
        typing->OnTypingKey(key);
    } else {
        shortcuts.KeyPressed(key);
    }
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
    for (Ref<WidgetPart>& part : std::exchange(moving, {})) {
        if (part && part->IsRunning() && part->Advance(delta)) moving.push_back(std::move(part));
    }
    shortcuts.Frame(delta);
    if (input.IsMouseCaptured()) {
        pointerEvents.Hover(nullptr);
    } else if (hoveredChanges != changes || input.MouseMovement() != Vec2()) {
        hoveredChanges = changes;
        pointerEvents.Hover(Hit(input.Primary().position));
    }
}

void Widgets::Draw() { layout.Settle(); }

}  // namespace engine
