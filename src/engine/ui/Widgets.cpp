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
#include "engine/ui/Panel.h"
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
    for (size_t i = 0; i < canvases.size(); ++i) canvases[i]->Fit();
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

Rect Grown(const Rect& rect, float by) { return {rect.x - by, rect.y - by, rect.width + 2 * by, rect.height + 2 * by}; }

Object* HitIn(Object& object, Vec3 point) {
    const RectTransform* const rect = FindComponent<RectTransform>(object);
    bool isInside = false;
    if (rect) {
        if (rect->Group() && !rect->Group()->BlocksPointer()) return nullptr;
        const Vec3 place = object.Pose().PointToLocal(point);
        const Rect area = rect->Local();
        isInside = area.Contains({place.x, place.y});
        if (rect->GetPanel() && !isInside && !Grown(area, Panel::Reach).Contains({place.x, place.y})) return nullptr;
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

/// Goes through what is drawn from the top down, until `visit` answers true or something hides all that follows.
class ReachSearch {
public:
    using Visit = Action<bool(const Object&)>;
    ReachSearch(const Visit& visit, const std::array<Vec3, 4>& screen) : visit(visit), screen(screen) {}

    bool IsOver() const { return isOver; }
    bool HasFound() const { return found; }

    void Search(const Object& object) {
        found = visit(object);
        isOver |= found;
        const RectTransform* const rect = FindComponent<RectTransform>(object);
        if (isOver || (rect && rect->Group() && !rect->Group()->BlocksPointer())) return;
        const std::vector<Object*>& children = object.Children();
        for (auto child = children.rbegin(); child != children.rend() && !isOver; ++child) {
            if ((*child)->IsActive() && !FindComponent<Canvas>(**child)) Search(**child);
        }
        isOver |= rect && TakesPointer(*rect) && FillsScreen(*rect);
    }

private:
    bool FillsScreen(const RectTransform& rect) const {
        return std::all_of(screen.begin(), screen.end(), [&](Vec3 corner) { return rect.Contains(corner); });
    }

    const Visit& visit;
    const std::array<Vec3, 4>& screen;
    bool isOver = false, found = false;
};

}  // namespace

bool Widgets::FindReachable(const Action<bool(const Object&)>& visit) const {
    for (auto canvas = canvases.rbegin(); canvas != canvases.rend(); ++canvas) {
        const Vec2 inner(1, 1), outer = screenSize - inner;
        const std::array<Vec3, 4> screen{(*canvas)->ScreenToWorld(inner), (*canvas)->ScreenToWorld({inner.x, outer.y}),
                                         (*canvas)->ScreenToWorld(outer), (*canvas)->ScreenToWorld({outer.x, inner.y})};
        ReachSearch search(visit, screen);
        search.Search((*canvas)->Owner());
        if (search.IsOver()) return search.HasFound();
    }
    return false;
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
    focus.Set(nullptr);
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
    } else if (!shortcuts.KeyPressed(key)) {
        focus.KeyPressed(key);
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

void Widgets::Draw() {
    for (Canvas* canvas : canvases) {
        if (canvas->GetCamera()) canvas->Fit();
    }
    layout.Settle();
}

}  // namespace engine
