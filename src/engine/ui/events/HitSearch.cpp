#include "engine/ui/events/HitSearch.h"

#include <algorithm>
#include <array>

#include "engine/objects/Search.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/graphics/Graphic.h"

namespace engine {

namespace {

bool TakesPointer(const RectTransform& rect) {
    const auto takesPointer = [](const Graphic* graphic) { return graphic->TakesPointer(); };
    return std::any_of(rect.Parts().graphics.begin(), rect.Parts().graphics.end(), takesPointer);
}

Object* HitIn(Object& object, Vec3 point) {
    const RectTransform* const rect = FindComponent<RectTransform>(object);
    bool isInside = false;
    if (rect) {
        if (rect->Parts().group && !rect->Parts().group->BlocksPointer()) return nullptr;
        const Vec3 place = object.Pose().PointToLocal(point);
        isInside = rect->Local().Contains({place.x, place.y});
        if (rect->Parts().mask && !isInside) return nullptr;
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
        if (rect && rect->Parts().group && !rect->Parts().group->BlocksPointer()) return false;
        if (rect && rect->Parts().mask && !rect->Contains(point)) return false;
    }
    return true;
}

}  // namespace

Object* FindHit(const std::vector<Canvas*>& canvases, Vec2 pixels) {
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
        if (isOver || (rect && rect->Parts().group && !rect->Parts().group->BlocksPointer())) return;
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

bool FindReachable(const std::vector<Canvas*>& canvases, Vec2 screenSize, const Action<bool(const Object&)>& visit) {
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

}  // namespace engine
