#include <algorithm>

#include "engine/math/Scalar.h"
#include "engine/objects/Time.h"
#include "engine/objects/World.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "vehicles/vehicle/IVehiclePresenter.h"
#include "world/pdo/HittablePseudoDynamicObject.h"

namespace Vontra::Zan::Mission::PDOManager {

namespace {

struct Coordinates {
    Vec3 FIELD(Position, {}, "m");
    Vec3 FIELD(Rotation, {}, "degrees");
};

struct MovablePart {
    Ref<Object> FIELD(TargetTransform);
    Coordinates FIELD(OpenCoordinates);
    Coordinates FIELD(CloseCoordinates);
};

struct CheckArea {
    Vec3 FIELD(Position, {}, "m");  ///< seen from the gate
    Vec3 FIELD(Size, Vec3::One(), "m");
};

}  // namespace

/// Opens for vehicles, and closes behind them. In motion it breaks at the slightest touch.
class GatePseudoDynamicObject final : public HittablePseudoDynamicObject {
    COMPONENT()

    float FIELD(moveTime, 2, "s", {0.01, 100});
    std::vector<MovablePart> FIELD(movableParts);
    float FIELD(checkPeriod, 2, "s", {0, 100});
    std::vector<CheckArea> FIELD(checkAreas);
    LayerMask FIELD(checkMask);

    enum class GateState { Open, OpenProcess, Close, CloseProcess };
    GateState currentState = GateState::Close;
    double changeStateTime = -1, lastCheckTime = 0;  // s
    bool lastCheckResult = false;
    float checkPeriodOffset = 0;  // s: gates look at different times

    void SetUpPDO(const PDONeighbours& newNeighbours) override {
        HittablePseudoDynamicObject::SetUpPDO(newNeighbours);
        checkPeriodOffset = Neighbours().random.Range(-0.15f, 0.15f);
    }
    float GetStayImpulseAtMoment() const override {
        const bool moves = currentState == GateState::OpenProcess || currentState == GateState::CloseProcess;
        return moves ? 0 : HittablePseudoDynamicObject::GetStayImpulseAtMoment();
    }
    void ResetPDO() override {
        HittablePseudoDynamicObject::ResetPDO();
        MoveParts(1, false);
        currentState = GateState::Close;
        changeStateTime = GetTime().Now();
    }

    void OnStep() override {
        if (IsAlreadyDynamic() || !IsShown()) return;
        const double now = GetTime().Now();
        if (now - lastCheckTime >= checkPeriod + checkPeriodOffset) {
            lastCheckResult = std::ranges::any_of(checkAreas, [this](const CheckArea& area) { return HasVehicle(area); });
            lastCheckTime = now;
        }
        const float progress = static_cast<float>(now - changeStateTime) / moveTime;
        switch (currentState) {
            case GateState::Close:
                if (lastCheckResult) Change(GateState::OpenProcess, now);
                break;
            case GateState::Open:
                if (!lastCheckResult) Change(GateState::CloseProcess, now);
                break;
            case GateState::OpenProcess:
                MoveParts(progress, true);
                if (progress > 1) currentState = GateState::Open;
                break;
            case GateState::CloseProcess:
                MoveParts(progress, false);
                if (progress > 1) currentState = GateState::Close;
                if (lastCheckResult) Change(GateState::OpenProcess, now - (1 - Min(progress, 1)) * moveTime);
                break;
        }
    }
    void Change(GateState state, double since) {
        currentState = state;
        changeStateTime = since;
    }
    bool HasVehicle(const CheckArea& area) const {
        const Box box{Pose().ToWorld().Point(area.Position), area.Size / 2, Pose().Rotation()};
        const auto found = GetWorld().Get<Physics>().Overlap(box, {checkMask, Triggers::Ignored}, 5);
        return std::ranges::any_of(found, [](const Collider* each) {
            return FindComponent<IVehiclePresenter>(each->Owner().Root()) != nullptr;
        });
    }
    void MoveParts(float share, bool opens) {
        for (const MovablePart& part : movableParts) {
            if (!part.TargetTransform) continue;
            const Coordinates& to = opens ? part.OpenCoordinates : part.CloseCoordinates;
            const Coordinates& from = opens ? part.CloseCoordinates : part.OpenCoordinates;
            Transform& pose = part.TargetTransform->Pose();
            pose.SetLocal(Lerp(from.Position, to.Position, Clamp01(share)),
                          Nlerp(Quat::Euler(from.Rotation), Quat::Euler(to.Rotation), Clamp01(share)),
                          pose.LocalScale());
        }
    }
};

}  // namespace Vontra::Zan::Mission::PDOManager
