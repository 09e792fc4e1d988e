#include "devtools/play/GameHands.h"

#include <cmath>

#include "core/Names.h"
#include "engine/input/Input.h"
#include "engine/objects/FindShown.h"
#include "engine/objects/Search.h"
#include "engine/objects/Time.h"
#include "engine/objects/World.h"
#include "engine/ui/RectTransform.h"

namespace Vontra::Zan::Mission::Duel {

namespace {

constexpr const char *CashMachine = "SchemeContainer/DrawnScheme", *Treadmill = "TreadmillControls";

}  // namespace

bool GameHands::IsPlaying() {
    constexpr double Between = 0.2;  // s
    const double now = world.GetTime().UnscaledNow();
    const bool isHalted = world.GetTime().Scale() == 0;  // whoever looks too late closes what has just opened
    if (isHalted || now >= nextLook) {
        nextLook = now + Between;
        isPlaying = FindShown(world, CashMachine) || FindShown(world, Treadmill);
    }
    return isPlaying;
}

void GameHands::Frame() { FindShown(world, CashMachine) ? Hack() : Run(); }

void GameHands::Run() {
    constexpr double Step = 0.2;  // s
    Hold(std::fmod(world.GetTime().UnscaledNow(), Step) < Step / 2 ? std::vector{Key::Space} : std::vector<Key>());
}

void GameHands::Hack() {
    constexpr float Ahead = 15, Exact = 3;  // canvas units
    const std::vector<Vec2> line = Line();
    const Vec2 handle = FindComponent<RectTransform>(*FindShown(world, "MovableHandle"))->AnchoredPosition();
    if (Distance(handle, line.front()) < Exact) next = 1;  // it has slipped out of his hand
    if (next + 1 < line.size() && Distance(handle, line[next]) < 2 * Exact) ++next;
    const Vec2 from = line[next - 1], way = line[next] - from;
    const float along = std::min(Dot(handle - from, way.Normalized()) + Ahead, way.Length());
    const Vec2 error = from + way.Normalized() * along - handle;
    std::vector<Key> keys;
    if (std::fabs(error.x) > Exact) keys.push_back(error.x > 0 ? Key::D : Key::A);
    if (std::fabs(error.y) > Exact) keys.push_back(error.y > 0 ? Key::W : Key::S);
    Hold(keys);
}

/// Its corners, from the start.
std::vector<Vec2> GameHands::Line() const {
    std::vector<Vec2> corners;
    for (const Object* const each : FindShown(world, CashMachine)->Children()) {
        const bool isCorner = each->IsActive() && each->Name().starts_with("AtmPoint");
        if (isCorner) corners.push_back(FindComponent<RectTransform>(*each)->AnchoredPosition());
    }
    return corners;
}

void GameHands::Hold(const std::vector<Key>& keys) { held.HoldOnly(world.Get<engine::Input>(), keys); }

}  // namespace Vontra::Zan::Mission::Duel
