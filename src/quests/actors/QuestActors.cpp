#include "quests/actors/QuestActors.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/objects/Search.h"
#include "quests/questmanager/StoryQuest.h"
#include "quests/startpoints/StartPoints.h"

namespace Vontra::Zan::Mission::QuestManager {

void QuestActors::Init(const std::vector<QuestActorSpawn>& spawns) {
    for (const QuestActorSpawn& spawn : spawns) actors.push_back({&spawn});
}

void QuestActors::Update(const StartPoints& offered, const StoryQuest* running) {
    constexpr float SpawnActorDistanceThreshold = 4;  // m, so that nobody appears before his nose
    constexpr float OnHisToes = 1;                    // m; once he has begun he is about to see their faces anyway
    const Vec3 player = playerManager->GetPlayerPosition();
    for (Actor& actor : actors) {
        const Vec3 place = actor.spawn->at.position;
        actor.distance = Distance(player, place);
        actor.isWanted = sectorManager->IsInActiveSector(place) && IsWanted(*actor.spawn, offered, running);
    }
    for (Actor& actor : actors) {
        if (actor.id != Nobody && BodyOf(actor) && !IsHere(actor)) Remove(actor);
    }
    const float tooNear = running ? OnHisToes : SpawnActorDistanceThreshold;
    for (Actor& actor : actors) {
        const QuestActorSpawn& spawn = *actor.spawn;
        if (IsHere(actor) && !BodyOf(actor) && actor.distance > tooNear)
            actor.id = pedestrianManager->SpawnGuardNPCOnPoint(spawn.NPCName, spawn.at.position, spawn.at.rotation);
    }
}

bool QuestActors::IsWanted(const QuestActorSpawn& spawn, const StartPoints& offered, const StoryQuest* running) const {
    return std::ranges::any_of(spawn.QuestDependencies, [&](const ActorQuestDependency& each) {
        if (!running) return offered.IsOffered(each.QuestName);
        return running->GetQuestId() == each.QuestName && each.SpawnIfQuestStarted &&
               !(each.HideInCutscenes && cutsceneView->IsActive());
    });
}

/// Nobody stands in two places: where several want him, the player meets him at the nearest.
bool QuestActors::IsHere(const Actor& actor) const {
    return actor.isWanted && std::ranges::none_of(actors, [&](const Actor& other) {
               return other.isWanted && other.distance < actor.distance && other.spawn->NPCName == actor.spawn->NPCName;
           });
}

/// Once somebody has frightened him, the other manager has him.
void QuestActors::Remove(Actor& actor) const {
    const bool isCalm = pedestrianManager->GetTargetTransform(actor.id);
    const auto person =
        isCalm ? pedestrianManager->RemovePedestrianControl(actor.id) : npcManager->RemoveNPCControl(actor.id);
    poolManager->ReturnToPool(person.model);
    actor.id = Nobody;
}

bool QuestActors::IsActor(int id) const {
    return id != Nobody && std::ranges::find(actors, id, &Actor::id) != actors.end();
}

const QuestActors::Actor& QuestActors::At(int index) const {
    if (index < 0 || index >= static_cast<int>(actors.size()))
        throw std::out_of_range("Worng npc actor index: '" + std::to_string(index) + "'.");
    return actors[index];
}

const Object* QuestActors::BodyOf(const Actor& actor) const {
    if (actor.id == Nobody) return nullptr;
    const Object* const calm = pedestrianManager->GetTargetTransform(actor.id);
    return calm ? calm : npcManager->GetTargetTransform(actor.id);
}
Vec3 QuestActors::Position(int index) const {
    const Actor& actor = At(index);
    const Object* const body = BodyOf(actor);
    return body ? body->Pose().Position() : actor.spawn->at.position;
}
Quat QuestActors::Rotation(int index) const {
    const Actor& actor = At(index);
    const Object* const body = BodyOf(actor);
    return body ? body->Pose().Rotation() : actor.spawn->at.rotation;
}
Vec3 QuestActors::Stoop(int index) const {
    constexpr Vec3 Standing(0, 1.47f, 0);  // m
    constexpr float Breathing = 0.3f;      // m, by which the head of who stands may move
    const Object* const body = BodyOf(At(index));
    auto* const animator = body ? FindComponentBelow<Animator>(*body) : nullptr;
    const Object* const head = animator ? animator->Bone(HumanBone::Head) : nullptr;
    if (!head) return {};
    const Vec3 stoop = head->Pose().Position() - body->Pose().Position() - Standing;
    return stoop.y < -Breathing ? stoop : Vec3();
}
bool QuestActors::IsAllRight(int index) const {
    const Actor& actor = At(index);
    return BodyOf(actor) && (pedestrianManager->GetTargetTransform(actor.id) || npcManager->IsNPCAllRight(actor.id));
}

}  // namespace Vontra::Zan::Mission::QuestManager
