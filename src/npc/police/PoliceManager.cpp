#include <algorithm>
#include <cmath>

#include "combat/battlefield/IBattlefieldManager.h"
#include "core/Manager.h"
#include "engine/math/Curve.h"
#include "engine/math/Scalar.h"
#include "engine/physics/Queries.h"
#include "npc/brawl/IBrawlScoreManager.h"
#include "npc/pedestrians/IPedestrianManager.h"
#include "npc/police/CopSpawner.h"
#include "npc/police/CriminalAction.h"
#include "npc/police/GhostCops.h"
#include "npc/police/IPoliceManager.h"
#include "player/manager/IPlayerManager.h"
#include "services/achievements/IAchievementManager.h"
#include "services/content/IDatabaseManager.h"
#include "services/factmanager/IFactManager.h"
#include "services/loadscene/ILoadSceneManager.h"
#include "services/timetracking/IGameplayTrackingManager.h"
#include "world/map/IMapMarks.h"

namespace Vontra::Zan::Mission::Police {

class PoliceManager final : public Component,
                            public virtual IPoliceManager,
                            public virtual IPedestrianSender,
                            public virtual IPostResolved {
    COMPONENT()

    Curve FIELD(criminalCurve, Curve::Linear({{0, 0}, {1000, 5}}));  ///< stars by points; the second key is the first
    Curve FIELD(battlefieldRangeCurve, Curve::Linear({{0, 0}, {5, 15}}));  ///< m by stars
    float FIELD(nearCopsRadius, 40, "m");
    float FIELD(searchPlayerRadius, 125, "m");
    Color FIELD(searchPlayerColor, Color::Hex(0x4db3ff).WithAlpha(0.2f));
    float FIELD(circlesDrawDelay, 0.1f, "s");
    float FIELD(updateSearchDelay, 0.5f, "s");
    float FIELD(sendCopsActivationDelay, 1, "s");
    float FIELD(resetCriminalPointsDelay, 30, "s");  ///< out of their sight, until they give up
    float FIELD(zeroStarsCriminalPointDecreaseSpeed, 0.2f, "1/s");
    LayerMask FIELD(coverLayers);  ///< what he can hide behind

    InjectAll<IPolicemanHolder> policemansHolders;
    Inject<IPlayerManager> playerManager;
    Inject<IBattlefieldManager> battlefieldManager;
    Inject<IDatabaseManager> databaseManager;
    Inject<IFactManager> factManager;
    Inject<IBrawlScoreManager> brawlScoreManager;
    Inject<IGameplayTrackingManager> gameplayTrackingManager;
    Inject<IAchievementManager> achievementManager;
    Inject<ILoadSceneManager> loadSceneManager;
    Inject<IGameCamera> gameCamera;
    Inject<Map::IMapMarks> mapMarks;
    Inject<Queries> queries;

    static constexpr uint64_t Seed = 777;
    Random random{Seed};  // its own: how many of them are on their way must not change all the rest
    std::vector<const CriminalAction*> criminalActions;
    CopSpawner spawner;
    GhostCops ghostCops;
    int currentCriminalPoints = 0;
    bool isFreezeCriminalPoints = false;
    bool playerInSearchRadius = false;  // as last told
    Vec3 searchCriminalPosition;
    float zeroStarsCriminalPointDecreaseTimer = 0;                                                   // points
    double lastSeenTime = 0, resetCriminalTime = 0, nextSearchTime = 0, nextCopsActivationTime = 0;  // s
    double nextDrawCirclesTime = 0, nextPatrolTime = 0;                                              // s
    int nextActivateManager = 0;
    std::vector<Policeman> copsTemp;

    void PostResolved() override {
        criminalActions = databaseManager->GetAllInfoByType<CriminalAction>();
        spawner.Start(databaseManager->GetAllInfoByType<CopSpawnSetInfo>(), MaxCriminalStars());
        loadSceneManager->AddListener<LoadSceneEvent>(On<&PoliceManager::OnSceneLoaded>(this));
    }
    void OnSceneLoaded(const SceneEventParametrs& parameters) {
        const bool isLocation =
            parameters.sceneContainer && parameters.sceneContainer->sceneType == SceneType::Location;
        if (isLocation) ghostCops.Start();
    }

    void OnFrame() override {
        const int stars = CurrentCriminalStars();
        if (currentCriminalPoints > 0 && !IsStillWanted(stars)) return;
        if (stars > 0) Pursue(stars);
    }

    // -- What he has done.

    /// Rounding may leave a value below the star that it is: by less than a point is worth.
    int CurrentCriminalStars() const override {
        constexpr float Rounding = 1e-4f;
        return static_cast<int>(
            std::floor(criminalCurve.Evaluate(static_cast<float>(currentCriminalPoints)) + Rounding));
    }
    int MaxCriminalStars() const override { return static_cast<int>(criminalCurve.Keys().back().value); }
    int CurrentCriminalPoints() const override { return currentCriminalPoints; }
    int MaxCriminalPoints() const override { return static_cast<int>(criminalCurve.Keys().back().time); }
    int FirstStarPoints() const { return static_cast<int>(criminalCurve.Keys()[1].time); }

    void PlayerCreateCriminal(Criminal criminalType, int injuredID, Vec3 positionCriminal) override {
        static const CriminalAction unknown;
        const auto found = std::ranges::find(criminalActions, criminalType, &CriminalAction::CriminalType);
        const CriminalAction& action = found != criminalActions.end() ? **found : unknown;
        if (action.CriminalPoints > 0) SearchAt(positionCriminal);
        ChangeCriminalPoints(PointsFor(action, injuredID, positionCriminal));
    }
    int PointsFor(const CriminalAction& action, int injuredID, Vec3 position) {
        if (IsIDCop(injuredID)) {
            const bool isWanted = CurrentCriminalStars() > 0;
            return isWanted ? action.CriminalPoints * action.PolicemanMultiplier
                            : FirstStarPoints() - currentCriminalPoints + 1;
        }
        return action.CriminalPoints * (IsSeenByCop(position) ? action.NearPolicemanMultiplier : 1);
    }
    bool IsSeenByCop(Vec3 position) {
        for (const IPolicemanHolder& holder : policemansHolders) {
            if (IsCopNear(holder, position)) return true;
        }
        return false;
    }
    bool IsCopNear(const IPolicemanHolder& holder, Vec3 position) {
        holder.GetAlivePolicemansPositions(copsTemp);
        return std::ranges::any_of(
            copsTemp, [&](const Policeman& each) { return Distance(each.IdPosition.pos, position) < nearCopsRadius; });
    }
    bool IsIDCop(int ID) const override {
        for (const IPolicemanHolder& holder : policemansHolders) {
            if (holder.IsIDPoliceman(ID)) return true;
        }
        return false;
    }

    void ChangeCriminalPoints(int amount) override {
        if (isFreezeCriminalPoints) return;
        const int before = CurrentCriminalStars();
        currentCriminalPoints = std::clamp(currentCriminalPoints + amount, 0, MaxCriminalPoints());
        const int stars = CurrentCriminalStars();
        if (stars != before) TellStars(stars, stars - before);
    }
    void TellStars(int stars, int rise) {
        constexpr TrackingId StarsTrackingIds[] = {TrackingId::PoliceStar1, TrackingId::PoliceStar2,
                                                   TrackingId::PoliceStar3, TrackingId::PoliceStar4,
                                                   TrackingId::PoliceStar5};
        StarsChanged();
        factManager->SendEvent(CopStarsReached{stars});
        if (stars >= 1 && stars <= 5) gameplayTrackingManager->TrackEvent(StarsTrackingIds[stars - 1], 1);
        if (rise > 0) achievementManager->SendEvent(AchievementType::GetPoliceStars, static_cast<float>(rise));
        if (rise < 0) brawlScoreManager->StopBrawl();
    }
    void StarsChanged() {
        spawner.SetStars(CurrentCriminalStars());
        RaiseEvent<PoliceStarsChangeEvent>({CurrentCriminalStars(), false});
    }

    void ResetCriminalPoints() override {
        achievementManager->SendEvent(AchievementType::ResetPoliceRate, static_cast<float>(CurrentCriminalStars()));
        zeroStarsCriminalPointDecreaseTimer = 0;
        currentCriminalPoints = 0;
        brawlScoreManager->StopBrawl();
        StarsChanged();
    }
    void ToggleFreezeCriminalPoints(bool status) override {
        if (status) ResetCriminalPoints();
        isFreezeCriminalPoints = status;
    }
    bool IsCriminalPointsFreezed() const override { return isFreezeCriminalPoints; }

    // -- Where they look for him.

    Vec3 SearchCriminalPosition() const override { return searchCriminalPosition; }
    bool PlayerInSearchRadius() const override {
        return Distance(playerManager->GetPlayerPosition(), searchCriminalPosition) < searchPlayerRadius;
    }
    void SearchAt(Vec3 position) {
        searchCriminalPosition = position;
        lastSeenTime = GetTime().Now();
        resetCriminalTime = lastSeenTime + resetCriminalPointsDelay;
    }

    /// He ran or hides, and was lost from sight: those who come next don't know where. If he stays in the circle, they
    /// soon look there, too.
    bool HasRunAway() const {
        constexpr float Corners = 20, Runs = 9, LookElsewhere = 30;  // m, m/s, s
        return playerManager->GetPlayerVelocity().Length() < Runs &&
               Distance(playerManager->GetPlayerPosition(), searchCriminalPosition) > Corners &&
               (!PlayerInSearchRadius() || GetTime().Now() < lastSeenTime + LookElsewhere);
    }

    /// False when all is forgotten: he has died, or they have lost him.
    bool IsStillWanted(int stars) {
        if (!playerManager->IsAlive()) {
            ghostCops.Clear();
            ResetCriminalPoints();
            return false;
        }
        ForgetSlowly(stars);
        const bool isInside = PlayerInSearchRadius();
        if (isInside != playerInSearchRadius) RaiseEvent<PolicePlayerInSearchRadiusEvent>({0, isInside});
        playerInSearchRadius = isInside;
        if (isInside) {
            resetCriminalTime = GetTime().Now() + resetCriminalPointsDelay;
        } else if (GetTime().Now() > resetCriminalTime) {
            ghostCops.Clear();
            ResetCriminalPoints();
            factManager->SendEvent(LeftTheCops{});
            return false;
        }
        return true;
    }
    void ForgetSlowly(int stars) {
        float& timer = zeroStarsCriminalPointDecreaseTimer;
        timer = stars != 0 ? 0 : timer + GetTime().Delta() * zeroStarsCriminalPointDecreaseSpeed;
        if (timer < 1) return;
        timer = 0;
        --currentCriminalPoints;
    }

    void Pursue(int stars) {
        const double now = GetTime().Now();
        if (now > nextSearchTime) {
            nextSearchTime = now + updateSearchDelay;
            LookAround();
        }
        const bool mayPursue = spawner.MayPursue(CountPolicemen()) && !HasRunAway();
        ghostCops.Process(spawner.Current(), mayPursue, now, GetTime().Delta(), random);
        if (mayPursue && now > nextCopsActivationTime) {
            nextCopsActivationTime = now + sendCopsActivationDelay;
            ActivateCop();
        }
        if (now > nextDrawCirclesTime) {
            nextDrawCirclesTime = now + circlesDrawDelay;
            DrawCircles();
        }
        battlefieldManager->RegisterSource(playerManager->GetPlayerID(), BfSourceType::PlayerPoliceAttention,
                                           playerManager->GetPlayerPosition(),
                                           battlefieldRangeCurve.Evaluate(static_cast<float>(stars)));
    }
    /// Where they look for him, and how far each of them sees.
    void DrawCircles() {
        mapMarks->SetMapIconCircle(playerManager->GetPlayerID(), searchCriminalPosition, searchPlayerRadius,
                                   searchPlayerColor);
        for (const IPolicemanHolder& holder : policemansHolders) {
            if (holder.GetPursuit() == PursuitType::None) continue;
            holder.GetAlivePolicemansPositions(copsTemp);
            for (const Policeman& cop : copsTemp) {
                if (cop.Entity == PolicemanType::NpcInVehicle || cop.Entity == PolicemanType::Aircraft) continue;
                mapMarks->SetMapIconCircle(cop.IdPosition.ID, cop.IdPosition.pos, nearCopsRadius, searchPlayerColor);
            }
        }
        ghostCops.DrawCircles(nearCopsRadius, searchPlayerColor);
    }
    void LookAround() {
        const Vec3 position = playerManager->GetPlayerPosition();
        for (const IPolicemanHolder& holder : policemansHolders) {
            if (Finds(holder, position)) return SearchAt(position);
        }
    }
    /// Who is after him notices him behind a corner, too. The worst are also known to those who are on their beat.
    bool Finds(const IPolicemanHolder& holder, Vec3 position) {
        const float farthest = spawner.Current().sightRadius;
        switch (holder.GetPursuit()) {
            case PursuitType::OnGround:
                return IsCopNear(holder, position) || IsInView(holder, position, farthest);
            case PursuitType::None:
                return IsInView(holder, position, Min(farthest, nearCopsRadius));
            default:
                return false;
        }
    }
    bool IsInView(const IPolicemanHolder& holder, Vec3 position, float farthest) {
        constexpr Vec3 head(0, 1.4f, 0);  // m
        holder.GetAlivePolicemansPositions(copsTemp);
        return std::ranges::any_of(copsTemp, [&](const Policeman& each) {
            const Vec3 way = position - each.IdPosition.pos;
            return way.Length() < farthest && !queries->Raycast({each.IdPosition.pos + head, way.Normalized()},
                                                                way.Length(), {coverLayers, Triggers::Ignored});
        });
    }
    /// One at a time: the managers take turns.
    void ActivateCop() {
        IPolicemanHolder& holder = policemansHolders[nextActivateManager];
        nextActivateManager = (nextActivateManager + 1) % policemansHolders.Count();
        holder.GetAlivePolicemansPositions(copsTemp);
        for (const Policeman& cop : copsTemp) {
            const bool isNear = Distance(cop.IdPosition.pos, searchCriminalPosition) < searchPlayerRadius;
            if (isNear && holder.MakePolicemanActive(cop.IdPosition.ID)) return;
        }
    }

    // -- Who comes.

    PolicemenCount CountPolicemen() {
        PolicemenCount count;
        for (const IPolicemanHolder& holder : policemansHolders) {
            const PursuitType pursuit = holder.GetPursuit();
            if (pursuit == PursuitType::None) continue;
            holder.GetAlivePolicemansPositions(copsTemp);
            for (const Policeman& cop : copsTemp) {
                const PolicemanType type = cop.Entity;
                count.Pursuers += pursuit == PursuitType::OnGround &&
                                  (type == PolicemanType::Npc || type == PolicemanType::NpcInVehicle);
                count.Helicopters += type == PolicemanType::Helicopter;
                count.Tanks += type == PolicemanType::Tank;
            }
        }
        return count;
    }
    const CarForSpawn* NeedSpawnPoliceCar() override {
        return HasEnough() ? nullptr : spawner.Car(CountPolicemen(), random);
    }
    const std::string* NeedSpawnPolicePedestrian() override { return spawner.Pedestrian(CountPolicemen(), random); }
    int Order() const override { return 10; }
    std::string NeedSpawnPedestrian(int, Vec3 position) override {
        constexpr double Pause = 1;  // s: their chances are meant for one walker a second
        const double now = GetTime().Now();
        if (now < nextPatrolTime || HasEnough() || gameCamera->IsInSight(position, NoticedWithin)) return {};
        nextPatrolTime = now + Pause;
        const std::string* const name = NeedSpawnPolicePedestrian();
        return name ? *name : std::string();
    }
    /// Those who are on their beat count too: in a fight they all come.
    bool HasEnough() {
        if (HasRunAway()) return true;
        constexpr int MorePatrols = 2;
        int onGround = 0;
        for (const IPolicemanHolder& holder : policemansHolders) {
            if (holder.GetPursuit() == PursuitType::FromAbove) continue;
            holder.GetAlivePolicemansPositions(copsTemp);
            onGround += static_cast<int>(std::ranges::count_if(copsTemp, [](const Policeman& each) {
                return each.Entity == PolicemanType::Npc || each.Entity == PolicemanType::NpcInVehicle;
            }));
        }
        return onGround >= spawner.Current().smartCopMaxCount + MorePatrols;
    }
    const CarForSpawn* NeedSpawnPoliceHelicopter() override {
        return spawner.Helicopter(CountPolicemen(), GetTime().Now(), random);
    }
    const CarForSpawn* NeedSpawnPoliceTank() override {
        return spawner.Tank(CountPolicemen(), GetTime().Now(), random);
    }
};

}  // namespace Vontra::Zan::Mission::Police
