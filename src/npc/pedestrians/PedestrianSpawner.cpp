#include <algorithm>
#include <iterator>

#include "combat/camera/IGameCamera.h"
#include "core/Manager.h"
#include "core/chance/Ranged.h"
#include "core/collections/OrderedMap.h"
#include "engine/physics/Queries.h"
#include "npc/NPCInfo.h"
#include "npc/pedestrians/IPedestrianHolder.h"
#include "npc/pedestrians/IPedestrianManager.h"
#include "player/manager/ArrivalWatch.h"
#include "player/manager/IPlayerManager.h"
#include "services/loadscene/ILoadSceneManager.h"
#include "world/district/IDistrictManager.h"
#include "world/roads/IRoadManager.h"
#include "world/sectormanager/ISectorManager.h"

namespace Vontra::Zan::Mission::Pedestrian {

/// Fills the pavements round the player, and the posts of guards. Those he leaves behind go.
class PedestrianSpawner final : public Component, public virtual IPostResolved {
    COMPONENT()

    LayerMask FIELD(checkSpawnLayer);                  // makes a place taken
    RangedFloat FIELD(spawnNPCRange, {30, 150}, "m");  // from the player
    float FIELD(minDistanceBetweenNPCSpawn, 15, "m");  // of one who walks
    float FIELD(checkSpawnCollisionRadius, 2, "m");
    int FIELD(maxTrySpawnCount, 5);  // places looked at in one frame
    float FIELD(spawnPause, 1, "s");
    int FIELD(maxTrySpawnGuardCount, 3);
    int FIELD(maxPedestrianCount, 25);  // with all who fight
    int FIELD(maxGuardsCount, 10);      // in one area, with all who fight
    float FIELD(sightRange, 90, "m");   // within which nobody appears before his eyes

    Inject<IPedestrianHolder> holder;
    Inject<INPCManager> npcManager;
    Inject<IPlayerManager> playerManager;
    Inject<IGameCamera> gameCamera;
    Inject<IRoadManager> roadManager;
    Inject<ISectorManager> sectorManager;
    Inject<IDistrictManager> districtManager;
    Inject<ILoadSceneManager> loadSceneManager;
    Inject<Queries> queries;
    InjectAll<IPedestrianSender> senders;

    struct GuardPost {
        const RoadPoint* point;
        int sector;
        int attempts = 0;
    };
    static constexpr uint64_t Seed = 1002;
    Random random{Seed};
    OrderedMap<int, std::vector<const RoadPoint*>> walkersPoints, guardsPoints;  // by sector
    std::vector<GuardPost> guardPosts;                                           // that wait for their guard
    size_t nextPost = 0;
    std::vector<const RoadPoint*> near;  // of the walkers' points, those where one may come now
    float pause = 0;                     // s, until the next walker is looked for
    bool isPrepared = false;
    ArrivalWatch arrivalWatch;
    float arrival = 0;  // s, for which the place fills that he has just come to

    void PostResolved() override {
        sectorManager->AddListener<SectorActivateEvent>(On<&PedestrianSpawner::OnSectorsActive>(this));
        if (loadSceneManager->IsAnyLocationSceneLoaded()) return Prepare();
        loadSceneManager->AddListener<LoadSceneEvent>(On<&PedestrianSpawner::OnSceneLoaded>(this));
    }
    void OnSceneLoaded(const SceneEventParametrs& parameters) {
        if (isPrepared || !parameters.sceneContainer || parameters.sceneContainer->sceneType != SceneType::Location)
            return;
        Prepare();
    }
    void Prepare() {
        isPrepared = true;
        const int count = roadManager->GetCountRoadPoints(RoadMapType::Pedestrian);
        for (int i = 0; i < count; ++i) {
            const RoadPoint& point = roadManager->GetRoadPoint(i, RoadMapType::Pedestrian);
            if (!point.Spawner) continue;
            (point.IsGuard ? guardsPoints : walkersPoints)[sectorManager->FindSector(point.Point)].push_back(&point);
        }
        OnSectorsActive({sectorManager->GetAllActiveSectors()});  // these were never announced
    }
    void OnSectorsActive(const SectorEventParametrs& parameters) {
        for (const int sector : parameters.Sectors) {
            const auto* const points = guardsPoints.Find(sector);
            if (!points) continue;
            std::erase_if(guardPosts, [&](const GuardPost& each) { return each.sector == sector; });
            for (const RoadPoint* const point : *points) guardPosts.push_back({point, sector});
        }
    }

    void OnFrame() override {
        if (!isPrepared) return;
        NoticeArrival();
        FillNextPost();
        pause -= GetTime().Delta();
        if (pause > 0) return;
        pause = arrival > 0 ? 0 : spawnPause;
        if (HasRoom()) SpawnWalker();
        RemoveOneLeftBehind();
    }
    /// Whoever gets out of the metro or wakes up somewhere finds people there.
    void NoticeArrival() {
        constexpr float FillsFor = 4;  // s
        arrival -= GetTime().Delta();
        if (arrivalWatch.HasArrived(playerManager->GetPlayerPosition())) arrival = FillsFor;
    }
    bool IsBeforeHisEyes(Vec3 place) const { return arrival <= 0 && gameCamera->IsInSight(place, sightRange); }

    int Count(bool guards, const std::string* area = nullptr) const {
        return static_cast<int>(std::ranges::count_if(holder->All(), [&](const auto& each) {
            return each->IsGuard == guards && (!area || each->SpawnArea == *area);
        }));
    }
    bool HasRoom() const { return Count(false) + npcManager->GetManagedNPCCount() < maxPedestrianCount; }

    void SpawnWalker() {
        near.clear();
        for (const int sector : sectorManager->GetAllActiveSectors()) {
            const auto* const points = walkersPoints.Find(sector);
            if (points)
                std::ranges::copy_if(*points, std::back_inserter(near),
                                     [&](const RoadPoint* point) { return IsRightDistance(*point); });
        }
        for (int i = 0; i < maxTrySpawnCount && !near.empty(); ++i) {
            const RoadPoint& from = *near[random.Range(0, static_cast<int>(near.size()))];
            const std::vector<int>& links = from.LinkedPointIndexes;
            if (links.empty()) continue;
            const int link = links[random.Range(0, static_cast<int>(links.size()))];
            const RoadPoint& next = roadManager->GetRoadPoint(link, RoadMapType::Pedestrian);
            const Vec3 place =
                Lerp(from.Point, next.Point, random.Range(0.0f, 0.9f));  // there is pavement between them
            if (!CanWalkerCome(place)) continue;
            return holder->SpawnWalker(ChooseWalker(sectorManager->FindSector(place), place), place, next);
        }
    }
    bool CanWalkerCome(Vec3 place) const {
        const auto isBeside = [&](const auto& each) {
            return Distance(each->Position(), place) < minDistanceBetweenNPCSpawn;
        };
        return std::ranges::none_of(holder->All(), isBeside) && !IsTaken(place) && !IsBeforeHisEyes(place);
    }
    std::string ChooseWalker(int sector, Vec3 position) const {
        std::vector<IPedestrianSender*> inOrder;
        for (IPedestrianSender& each : senders) inOrder.push_back(&each);
        std::ranges::stable_sort(inOrder, {}, [](const IPedestrianSender* each) { return each->Order(); });
        for (IPedestrianSender* const each : inOrder) {
            if (std::string name = each->NeedSpawnPedestrian(sector, position); !name.empty()) return name;
        }
        std::string name = districtManager->GetPedestrianForSector(sector);
        for (int i = 0; i < 3 && HasTwinNear(name, position); ++i)
            name = districtManager->GetPedestrianForSector(sector);
        return name;
    }
    bool HasTwinNear(const std::string& name, Vec3 place) const {
        constexpr float Near = 20;  // m
        return std::ranges::any_of(holder->All(), [&](const auto& each) {
            return each->Status->Info->GetName() == name && Distance(each->Position(), place) < Near;
        });
    }
    float DistanceTo(const RoadPoint& point) const { return Distance(playerManager->GetPlayerPosition(), point.Point); }
    bool IsRightDistance(const RoadPoint& point) const {
        constexpr float Nearest = 4;  // m, where he has just arrived
        const float distance = DistanceTo(point);
        return spawnNPCRange.InRange(distance) ||
               (arrival > 0 && distance > Nearest && distance < spawnNPCRange.maxValue);
    }
    bool IsTaken(Vec3 place) const {
        return queries->TouchesAny(Sphere{place, checkSpawnCollisionRadius}, {checkSpawnLayer, Triggers::Ignored});
    }

    /// Also who has walked far away or into a corner: the streets round the player are to be full.
    void RemoveOneLeftBehind() {
        for (const auto& each : holder->All()) {
            const bool isLost = !each->IsGuard && IsLost(*each);
            if (!each->RemovableInActiveSector || (!isLost && sectorManager->IsInActiveSector(each->Position())))
                continue;
            return holder->Remove(each->Status->NPCID);
        }
    }

    bool IsLost(const PedestrianContainer& walker) const {
        const Vec3 place = walker.Position();
        return Distance(place, playerManager->GetPlayerPosition()) > spawnNPCRange.maxValue * 1.25f ||
               (walker.Controller->IsStuck() && !gameCamera->IsInSight(place, sightRange));
    }

    /// One post a frame. One that is too far away, too near or in sight is asked again until its sector sleeps; all
    /// others have some attempts.
    void FillNextPost() {
        if (guardPosts.empty()) return;
        if (nextPost >= guardPosts.size()) nextPost = 0;
        GuardPost& post = guardPosts[nextPost];
        const bool isActive = sectorManager->IsInActiveSector(post.point->Point);
        if (isActive && (!IsRightDistance(*post.point) || IsBeforeHisEyes(post.point->Point))) {
            ++nextPost;
            return;
        }
        if (!isActive || TryGuard(post) || ++post.attempts > maxTrySpawnGuardCount) {
            guardPosts.erase(guardPosts.begin() + static_cast<long>(nextPost));
        } else {
            ++nextPost;
        }
    }
    /// Whether the post needs nobody any more.
    bool TryGuard(const GuardPost& post) {
        const std::vector<std::string>& types = post.point->NPCsTypes;
        if (types.empty()) return true;
        const std::string area = districtManager->GetAreaForSector(post.sector, {});
        int limit = maxGuardsCount;
        for (IPedestrianSender& each : senders) limit = std::min(limit, each.MaxGuardsCount(area, maxGuardsCount));
        if (Count(true, &area) + npcManager->GetManagedNPCCount() >= limit) return true;
        if (IsTaken(post.point->Point + Vec3::Up())) return false;  // what he sits on is lower
        holder->SpawnGuard(types[random.Range(0, static_cast<int>(types.size()))], *post.point);
        return true;
    }
};

}  // namespace Vontra::Zan::Mission::Pedestrian
