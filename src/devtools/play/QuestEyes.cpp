#include "devtools/play/QuestEyes.h"

#include <algorithm>
#include <cmath>

#include "devtools/walk/TurnView.h"
#include "engine/objects/FindShown.h"
#include "engine/objects/Search.h"
#include "engine/objects/World.h"
#include "engine/physics/Physics.h"
#include "engine/render/surfaces/SpriteView.h"
#include "world/jumper/SimpleJumper.h"

namespace Vontra::Zan::Mission::Duel {

std::optional<Vec3> QuestEyes::Nearest(const std::vector<Vec3>& places) const {
    const Vec3 me = around.player->GetPlayerPosition();
    const auto nearest = std::ranges::min_element(places, {}, [&](Vec3 each) { return Distance(each, me); });
    return nearest == places.end() ? std::nullopt : std::optional(*nearest);
}

std::vector<Vec3> QuestEyes::AllMarked(const std::string& type) const {
    std::vector<Vec3> places;
    for (const ShownMark& each : around.marks->GetShownMarks()) {
        if (each.Type == type) places.push_back(each.Position);
    }
    return places;
}

/// Those in which the police look for him are fainter.
Object* QuestEyes::FindDisc() const {
    constexpr float Faint = 0.25f;
    const Object* const first = FindShown(world, "Circle(Clone)");
    if (!first) return nullptr;
    for (SpriteView* const each : ComponentsBelow<SpriteView>(*first->Parent())) {
        if (each->Owner().Name() == first->Name() && each->Shade().a > Faint) return &each->Owner();
    }
    return nullptr;
}

/// One that holds all of a job says nothing about where he should stand.
std::optional<FightingHands::Circle> QuestEyes::Zone() {
    constexpr float WholeJob = 58;  // m
    if (IsDue(nextZoneLook)) disc = FindDisc();
    const float radius = disc ? disc->Pose().LocalScale().x : 0;
    if (!disc || radius > WholeJob) return {};
    return FightingHands::Circle{disc->Pose().Position(), radius};
}

/// He looks round a few times a second: that takes long in a whole city.
bool QuestEyes::IsDue(double& next) const {
    constexpr double Between = 0.3;  // s
    const double now = world.GetTime().UnscaledNow();
    if (now < next) return false;
    next = now + Between;
    return true;
}

std::optional<Vec3> QuestEyes::JumpPad() {
    constexpr float Sight = 80, Step = 2;  // m
    if (!IsDue(nextPadLook)) return jumpPad;
    const Vec3 me = around.player->GetPlayerPosition();
    std::vector<Vec3> places;
    for (const Object* const root : AllRoots(world)) {
        ForEachComponent<SimpleJumper>(*root, Inactive::Skipped, [&](auto& each) {
            const Vec3 place = each.Pose().Position();
            if (std::fabs(place.y - me.y) < Step && Distance(place, me) < Sight) places.push_back(place);
        });
    }
    return jumpPad = Nearest(places);
}

Vec3 QuestEyes::PartInSight(Vec3 thing) const {
    for (const float height : {0.4f, 1.5f, 3.0f}) {  // m
        const Vec3 part = thing + Vec3::Up() * height;
        if (!IsCovered(part)) return part;
    }
    return thing + Vec3::Up() * 0.4f;
}

bool QuestEyes::IsCovered(Vec3 part) const {
    const Vec3 eye = around.camera->GetShootRay().origin, way = part - eye;
    const auto hit = world.Get<Physics>().Raycast({eye, way.Normalized()}, way.Length(), covers);
    return hit && Distance(hit->point, part) >= 1;
}

float QuestEyes::AimError(Vec3 thing) const {
    const Ray sight = around.camera->GetShootRay();
    const Vec2 wanted = AnglesOf(thing - sight.origin), seen = AnglesOf(sight.direction);
    const Vec2 error(DeltaAngle(seen.x, wanted.x), wanted.y - seen.y);
    TurnView(world.Get<Input>(), error);
    return error.Length();
}

}  // namespace Vontra::Zan::Mission::Duel
