#include <algorithm>
#include <list>
#include <stdexcept>

#include "combat/battlefield/FightSphere.h"
#include "combat/battlefield/IBattlefieldManager.h"
#include "combat/battlefield/IBattlefieldReact.h"
#include "combat/universaldialing/EntityId.h"
#include "combat/universaldialing/IUniversalDialer.h"
#include "core/Manager.h"
#include "core/runtimeid/RuntimeID.h"
#include "core/slowupdate/SlowUpdateProc.h"
#include "engine/objects/Time.h"
#include "engine/physics/Physics.h"

namespace Vontra::Zan::Mission::Battlefield {

class BattlefieldManager final : public Component, public virtual IBattlefieldManager {
    COMPONENT()

    static constexpr float SlowUpdatePeriod = 0.25f;  // s

    std::vector<BfSourceType> FIELD(singleTypes, {BfSourceType::PlayerPoliceAttention, BfSourceType::PlayerShoot,
                                                  BfSourceType::NPCShoot, BfSourceType::PlayerInDangerArea});
    LayerMask FIELD(overlapLayerMask);

    Inject<IUniversalDialer> universalDialer;
    Inject<IRuntimeGeneratorID> runtimeGeneratorID;
    Inject<Physics> physics;

    struct Battlefield;
    struct Source {
        BattlefieldMemberInfo info;
        FightSphere sphere;
        double lastUpdateTime = 0;  // s
        Battlefield* field = nullptr;
    };
    struct Battlefield {
        int ID = 0;
        std::vector<Source*> members;
        FightSphere sphere;
    };
    std::list<Source> sources;
    std::list<Battlefield> battlefields;  // the oldest first
    int currentProcessedBfIndex = 0;
    SlowUpdateProc slowUpdateProc{[this] { Update(); }, SlowUpdatePeriod};

    void OnStep() override { slowUpdateProc.ProceedOnFixedUpdate(GetTime().Delta()); }

    void RegisterSource(int creatorID, BfSourceType sourceType, Vec3 point, float radius) override {
        Source& source = SourceOf(creatorID, sourceType);
        source.info.Position = point;
        source.sphere = {point, radius};
        source.lastUpdateTime = GetTime().Now();
        Battlefield& field = FindField(source);
        if (Battlefield* const before = std::exchange(source.field, &field); before != &field) {
            field.members.push_back(&source);
            if (before) Remove(source, *before);  // which may take the new one over
        }
        Recalculate(*source.field);
    }
    /// Of most kinds each has one, which goes along with him.
    Source& SourceOf(int creatorID, BfSourceType type) {
        if (std::ranges::find(singleTypes, type) != singleTypes.end()) {
            for (Source& source : sources) {
                if (source.info.CreatorID == creatorID && source.info.SourceType == type) return source;
            }
        }
        return sources.emplace_back(Source{{creatorID, type, {}}, {}, 0, nullptr});
    }
    Battlefield& FindField(const Source& source) {
        for (Battlefield& field : battlefields) {
            if (SphereWithout(field, source).Reaches(source.sphere)) return field;
        }
        return battlefields.emplace_back(Battlefield{runtimeGeneratorID->GetUniqueID(), {}, source.sphere});
    }
    static FightSphere SphereWithout(const Battlefield& field, const Source& source) {
        const bool isAlone = field.members.size() == 1 && field.members.front() == &source;
        return source.field == &field && !isAlone ? SphereOf(field, &source) : field.sphere;
    }
    static FightSphere SphereOf(const Battlefield& field, const Source* except) {
        std::optional<FightSphere> sphere;
        for (const Source* const member : field.members) {
            if (member != except) sphere = sphere ? sphere->With(member->sphere) : member->sphere;
        }
        return *sphere;
    }
    void Recalculate(Battlefield& field) {
        field.sphere = SphereOf(field, nullptr);
        for (auto other = battlefields.end(); other != battlefields.begin();) {
            --other;
            if (&*other == &field || !field.sphere.Reaches(other->sphere)) continue;
            field.sphere = field.sphere.With(other->sphere);
            for (Source* const member : other->members) {
                member->field = &field;
                field.members.push_back(member);
            }
            other = battlefields.erase(other);
        }
    }
    void Remove(Source& source, Battlefield& field) {
        std::erase(field.members, &source);
        if (field.members.empty()) {
            battlefields.remove_if([&](const Battlefield& each) { return &each == &field; });
        } else {
            Recalculate(field);
        }
    }

    void Update() {
        constexpr double SourceLifeTime = 1;  // s
        for (auto source = sources.begin(); source != sources.end();) {
            const bool isOver = GetTime().Now() - source->lastUpdateTime > SourceLifeTime;
            if (isOver) Remove(*source, *source->field);
            source = isOver ? sources.erase(source) : std::next(source);
        }
        if (battlefields.empty()) return;
        const int index = currentProcessedBfIndex++ % GetBattlefieldsCount();
        Tell(*std::next(battlefields.begin(), index));
    }
    void Tell(const Battlefield& field) {
        constexpr int MostColliders = 20;
        const int id = field.ID;
        const FightSphere sphere = field.sphere;
        std::vector<int> members;
        for (const Source* const member : field.members) members.push_back(member->info.CreatorID);
        for (const Collider* const collider : physics->Overlap(Sphere{sphere.Center, sphere.Radius},
                                                               {overlapLayerMask, Triggers::Ignored}, MostColliders)) {
            const int entity = EntityIdOf(*collider);
            if (entity == -1) continue;
            universalDialer->Dial<IBattlefieldReact>(entity).IDInBattlefield(
                entity, id, std::ranges::find(members, entity) != members.end(), sphere.Center, sphere.Radius);
        }
    }

    std::vector<BattlefieldMemberInfo> GetBattlefieldMembers(int battlefieldID) const override {
        for (const Battlefield& field : battlefields) {
            if (field.ID != battlefieldID) continue;
            std::vector<BattlefieldMemberInfo> members;
            for (const Source* const member : field.members) members.push_back(member->info);
            return members;
        }
        throw std::runtime_error("Not found battlefield with id '" + std::to_string(battlefieldID) + "'.");
    }
    void ResetAllBattlefields() override {
        battlefields.clear();
        sources.clear();
    }
    int GetBattlefieldsCount() const override { return static_cast<int>(battlefields.size()); }
};

}  // namespace Vontra::Zan::Mission::Battlefield
