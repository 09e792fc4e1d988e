#include "engine/ui/Widgets.h"

#include <algorithm>

#include "engine/input/Input.h"
#include "engine/objects/Search.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/RectTransform.h"

namespace engine {

Widgets::Widgets(Input& input) : input(input) { input.SetListener(&widgetInput); }

Widgets::~Widgets() { input.SetListener(nullptr); }

void Widgets::SetScreenSize(Vec2 pixels) {
    screenSize = pixels;
    for (size_t i = 0; i < canvases.size(); ++i) canvases[i]->FitToScreen();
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

Object* HitIn(Object& object, Vec3 point) {
    const RectTransform* const rect = FindComponent<RectTransform>(object);
    bool isInside = false;
    if (rect) {
        if (rect->Group() && !rect->Group()->BlocksPointer()) return nullptr;
        const Vec3 local = object.Pose().PointToLocal(point);
        isInside = rect->Local().Contains({local.x, local.y});
        if (rect->IsMask() && !isInside) return nullptr;
    }
    const std::vector<Object*>& children = object.Children();
    for (auto child = children.rbegin(); child != children.rend(); ++child) {
        if (!(*child)->IsActive() || FindComponent<Canvas>(**child)) continue;
        if (Object* const hit = HitIn(**child, point)) return hit;
    }
    if (!isInside) return nullptr;
    const auto takesPointer = [](const Graphic* graphic) { return graphic->TakesPointer(); };
    return std::any_of(rect->Graphics().begin(), rect->Graphics().end(), takesPointer) ? &object : nullptr;
}

/// Whether what lies above a canvas lets pointers through to it.
bool IsReached(const Canvas& canvas, Vec3 point) {
    for (const Object* each = canvas.Owner().Parent(); each; each = each->Parent()) {
        const RectTransform* const rect = FindComponent<RectTransform>(*each);
        if (rect && rect->Group() && !rect->Group()->BlocksPointer()) return false;
        if (rect && rect->IsMask()) {
            const Vec3 local = each->Pose().PointToLocal(point);
            if (!rect->Local().Contains({local.x, local.y})) return false;
        }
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

void Widgets::Draw() { layout.Settle(); }

}  // namespace engine
