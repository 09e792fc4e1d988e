#include <algorithm>
#include <ranges>

#include "combat/camera/IGameCamera.h"
#include "core/Manager.h"
#include "core/extensions/Formatted.h"
#include "core/runtimeid/RuntimeID.h"
#include "npc/camp/CampMembers.h"
#include "npc/camp/ICampManager.h"
#include "player/manager/IPlayerManager.h"
#include "quests/questmanager/IQuestManager.h"
#include "services/content/IDatabaseManager.h"
#include "services/factmanager/Fact.h"
#include "services/loadscene/ILoadSceneManager.h"
#include "services/localization/ILocalizationManager.h"
#include "services/notifications/IGameNotificationsManager.h"
#include "services/preferences/IPreferenceManager.h"
#include "services/sound/ISoundManager.h"
#include "services/timemanager/ITimeManager.h"
#include "ui/map/CampMapInfo.h"
#include "ui/map/IMapUIController.h"
#include "world/area/AreaInfo.h"
#include "world/area/IAreaManager.h"
#include "world/map/IMapMarkOwner.h"
#include "world/map/IMapMarks.h"
#include "world/pickups/IPickupManager.h"
#include "world/pickups/PickupInfo.h"
#include "world/sectormanager/ISectorManager.h"

namespace Vontra::Zan::Mission::Camp {

namespace {

/// How long a camp stays cleared, by who holds the area.
struct CampCooldown {
    AreaState FIELD_AS(State, "AreaState");
    int FIELD(MinMinCooldown, 0, "min", {0, 1e5});
    int FIELD(MaxMinCooldown, 0, "min", {0, 1e5});
};

struct DifficultTitle {
    CampDifficult FIELD(Difficult);
    std::string FIELD(TitleKey, "", "Text");
};

}  // namespace

class CampManager final : public Component,
                          public virtual ICampManager,
                          public Map::IMapMarkOwner,
                          public virtual IPostResolved {
    COMPONENT()

    static constexpr double MarkerLifeTime = 0.2;  // s
    static constexpr int Nobody = -1, NoCamp = -1;

    std::vector<CampCooldown> FIELD(cooldowns);
    std::vector<DifficultTitle> FIELD(difficultTitles);
    Template FIELD(campMarker);
    float FIELD(distanceForMarkCamp, 60, "m");
    float FIELD(lifetimeWithoutTarget, 5, "s");
    std::string FIELD(notificationIcon, "", "Drawing");
    Color FIELD(notificationIconColor, Color(0, 0, 0, 0));

    Inject<IDatabaseManager> databaseManager;
    Inject<ILoadSceneManager> loadSceneManager;
    Inject<IPreferenceManager> preferenceManager;
    Inject<ILocalizationManager> localizationManager;
    Inject<ITimeManager> timeManager;
    Inject<ISectorManager> sectorManager;
    Inject<IRuntimeGeneratorID> runtimeGeneratorID;
    Inject<IPoolManager> poolManager;
    Inject<IAreaManager> areaManager;
    Inject<IPlayerManager> playerManager;
    Inject<IPickupManager> pickupManager;
    Inject<ITargetMarkManager> targetMarkManager;
    Inject<Zan::Mission::Camera::IGameCamera> gameCamera;
    Inject<Map::IMapMarks> mapMarks;
    Inject<IMapUIController> mapUIController;
    Inject<IGameNotificationsManager> gameNotificationsManager;
    Inject<IQuestManager> questManager;
    Inject<ISoundManager> soundManager;
    Inject<Random> random;
    CampMembers members;

    std::vector<CampContainer> containers;  // in the order of the catalogue
    int notificationID = GameNotificationParametrs::NewId;
    int notificatedCampID = NoCamp;
    bool isQuestActive = false;

    void PostResolved() override {
        notificationID = runtimeGeneratorID->GetUniqueID();
        for (const CampInfo* const info : databaseManager->GetAllInfoByType<CampInfo>()) {
            const auto saved = preferenceManager->LoadValue<DateTime>(KeyOf(*info));
            containers.push_back({info, runtimeGeneratorID->GetUniqueID(), Plausible(saved.value_or(DateTime::Min()))});
        }
        loadSceneManager->AddListener<LoadSceneEvent>(On<&CampManager::OnSceneLoaded>(this));
        sectorManager->AddListener<SectorActivateEvent>(On<&CampManager::OnSectorsActive>(this));
        sectorManager->AddListener<SectorDeactivateEvent>(On<&CampManager::OnSectorsAsleep>(this));
        areaManager->AddListener<AreaStateChangedEvent>(On<&CampManager::OnAreaChanged>(this));
        playerManager->AddListener<PlayerRessurectEvent>(On<&CampManager::EndFights>(this));
        questManager->AddListener<QuestStartedEvent>(On<&CampManager::OnQuestStarted>(this));
        questManager->AddListener<QuestFinishedEvent>(On<&CampManager::OnQuestFinished>(this));
    }
    static std::string KeyOf(const CampInfo& info) { return info.GetName() + "CampNextActivateTime"; }
    DateTime Now() const { return timeManager->GetCurrentDateTime(); }
    /// The clock may have been wrong when it was saved.
    DateTime Plausible(DateTime saved) const {
        int longest = 0;
        for (const CampCooldown& each : cooldowns) longest = std::max(longest, each.MaxMinCooldown);
        return saved > Now() + TimeSpan::FromMinutes(longest) ? DateTime::Min() : saved;
    }

    // -- When they come and go

    void OnSceneLoaded(const SceneEventParametrs& parameters) {
        if (!parameters.sceneContainer || parameters.sceneContainer->sceneType != SceneType::Location) return;
        const auto* const helper = FindComponentAnywhere<CampHelper>(GetWorld());
        if (!helper) return;
        for (const CampObject& object :
             helper->Camps() | std::views::reverse) {  // he hears of the last one: an easy one
            const auto camp = std::ranges::find(containers, object.CampName,
                                                [](const CampContainer& each) { return each.Info->GetName(); });
            if (camp == containers.end()) continue;
            camp->Object = object;
            camp->State = GetStartCampState(*camp);
            if (camp->State == CampState::WaitActivate) Notify(*camp);
        }
        Activate(sectorManager->GetAllActiveSectors());
    }
    CampState GetStartCampState(const CampContainer& camp) const {
        if (StateOfArea(camp) == AreaState::Red) return CampState::InRedArea;
        return Now() >= camp.NextActivateTime ? CampState::WaitActivate : CampState::Cleared;
    }
    AreaState StateOfArea(const CampContainer& camp) const {
        return camp.Info->HasArea() ? areaManager->GetAreaState(camp.Info->area) : AreaState::Green;
    }

    template <class Do>
    void ForCampsIn(const std::vector<int>& sectors, Do act) {
        for (CampContainer& camp : containers) {
            if (!camp.Object.Place) continue;
            if (std::ranges::find(sectors, sectorManager->FindSector(camp.Place())) != sectors.end()) act(camp);
        }
    }
    void OnSectorsActive(const SectorEventParametrs& parameters) { Activate(parameters.Sectors); }
    void OnSectorsAsleep(const SectorEventParametrs& parameters) {
        ForCampsIn(parameters.Sectors, [this](CampContainer& camp) { DeactivateCamp(camp); });
    }
    void Activate(const std::vector<int>& sectors) {
        ForCampsIn(sectors, [this](CampContainer& camp) {
            if (camp.State != CampState::WaitActivate) return;
            members.Spawn(camp);
            camp.PlayerWasInAction = false;
            camp.LostTargetTime = CampContainer::NotLost;
            camp.State = CampState::Active;
        });
    }
    void DeactivateCamp(CampContainer& camp) {
        if (camp.State != CampState::Active && camp.State != CampState::InAction) return;
        members.Release(camp);
        camp.State = CampState::WaitActivate;
    }
    void EndFights() {
        for (CampContainer& camp : containers) {
            if (camp.State == CampState::InAction) DeactivateCamp(camp);
        }
    }
    void OnAreaChanged(const AreaManagerEventParams& parameters) {
        if (parameters.State == AreaState::Red) return;
        for (CampContainer& camp : containers | std::views::reverse) {
            if (camp.State != CampState::InRedArea || camp.Info->area != parameters.Area) continue;
            camp.State = CampState::WaitActivate;
            Notify(camp);
        }
        Activate(sectorManager->GetAllActiveSectors());
    }

    // -- Each frame

    void OnFrame() override {
        for (CampContainer& camp : containers) {
            Process(camp);
            KeepMarker(camp);
        }
    }
    void Process(CampContainer& camp) {
        switch (camp.State) {
            case CampState::WaitActivate:
                return ShowOnMap(camp);
            case CampState::Active:
                if (camp.CampNPCs.empty()) {
                    camp.State = CampState::WaitActivate;
                } else if (Distance(playerManager->GetPlayerPosition(), camp.Place()) < camp.Object.DangerRadius) {
                    StartFight(camp, playerManager->GetPlayerID(), camp.CampNPCs.front().ID);
                    camp.PlayerWasInAction = true;
                }
                return ShowOnMap(camp);
            case CampState::InAction:
                return ProcessFight(camp);
            case CampState::Cleared:
                if (Now() < camp.NextActivateTime) return;
                Notify(camp);
                camp.State = CampState::WaitActivate;
                return;
            default:
                return;
        }
    }
    void StartFight(CampContainer& camp, int attackID, int triggeredNPC) {
        camp.State = CampState::InAction;
        camp.ReputationBefore = areaManager->GetAreaReputation(camp.Info->area);
        members.Fight(camp, attackID, triggeredNPC);
    }
    void ProcessFight(CampContainer& camp) {
        members.DropMissing(camp);
        if (camp.CampNPCs.empty() || members.HaveLostAllTargets(camp, GetTime().Now(), lifetimeWithoutTarget)) {
            DeactivateCamp(camp);
        }
        ShowOnMap(camp);
        if (camp.PlayerWasInAction && !isQuestActive) members.Mark(camp);
    }

    // -- The fight

    void NPCBecameSmart(int npcID) override {
        for (CampContainer& camp : containers) {
            if (camp.State == CampState::Active && Has(camp, npcID)) return StartFight(camp, Nobody, npcID);
        }
    }
    static bool Has(const CampContainer& camp, int npcID) {
        return std::ranges::find(camp.CampNPCs, npcID, &CampNPCInstance::ID) != camp.CampNPCs.end();
    }
    void SendNPCHitFact(const HitNPCContainer& hit) override {
        const auto camp = std::ranges::find_if(containers, [&](const CampContainer& each) {
            return each.State == CampState::InAction && Has(each, hit.ownerID);
        });
        if (camp == containers.end()) return;
        const bool isPlayer =
            hit.otherID == playerManager->GetPlayerID() || playerManager->IsCarIDPlayer(hit.otherID, false);
        camp->PlayerWasInAction = camp->PlayerWasInAction || isPlayer;
        if (!hit.npcWasDie) return;
        std::erase_if(camp->CampNPCs, [&](const CampNPCInstance& each) { return each.ID == hit.ownerID; });
        targetMarkManager->RemoveTargetMark(hit.ownerID);
        if (!camp->CampNPCs.empty()) return;
        camp->State = CampState::WaitActivate;
        if (!camp->PlayerWasInAction) return;
        const std::vector<Loot::Drop> loot = camp->Info->finalNPCAdditionalLoot.GetDropLoot(*random);
        pickupManager->DropLoot(loot, hit.position, Vec3::Up());
        Clear(*camp);
        soundManager->Play("Quest/Camp");
        constexpr float Breath = 0.5f;  // s, in which the last one counts for his name, too
        After(Breath, [this, &camp = *camp, money = MoneyIn(loot)] { TellWhatItBrought(camp, money); });
    }
    int MoneyIn(const std::vector<Loot::Drop>& loot) const {
        int money = 0;
        for (const Loot::Drop& each : loot) {
            const auto* const currency = databaseManager->FindInfo<CurrencyPickup>(each.LootType);
            if (currency && currency->currencyName == Currencies::Money) money += each.Amount;
        }
        return money;
    }
    void Clear(CampContainer& camp) {
        const auto cooldown = std::ranges::find(cooldowns, StateOfArea(camp), &CampCooldown::State);
        const int minutes =
            cooldown == cooldowns.end() ? 0 : random->Range(cooldown->MinMinCooldown, cooldown->MaxMinCooldown);
        camp.NextActivateTime = Now() + TimeSpan::FromMinutes(minutes);
        preferenceManager->SaveValue(KeyOf(*camp.Info), camp.NextActivateTime);
        if (notificatedCampID == camp.ID) {
            notificatedCampID = NoCamp;
            gameNotificationsManager->RemoveGameNotification(notificationID);
        }
        camp.State = CampState::Cleared;
    }
    bool IsPlayerFightInCamp() const override {
        return std::ranges::any_of(containers, [](const CampContainer& each) {
            return each.State == CampState::InAction && each.PlayerWasInAction;
        });
    }

    // -- Quests: camps leave him alone meanwhile

    void OnQuestStarted() {
        isQuestActive = true;
        const int kept = notificatedCampID;
        if (kept != NoCamp) gameNotificationsManager->RemoveGameNotification(notificationID);
        notificatedCampID = kept;
        EndFights();
    }
    void OnQuestFinished() {
        isQuestActive = false;
        for (const CampContainer& camp : containers) {
            if (camp.ID == notificatedCampID) return Notify(camp);
        }
    }

    // -- What the player is told

    void Notify(const CampContainer& camp) {
        constexpr int Priority = 70;
        const std::string title = localizationManager->Translate(camp.Info->titleKey);
        std::string text = camp.Info->HasArea()
                               ? Formatted(localizationManager->Translate("CampWithAreaNotificationKey"),
                                           {title, localizationManager->Translate(
                                                       areaManager->GetAreaInfoByName(camp.Info->area).titleNameKey)})
                               : Formatted(localizationManager->Translate("CampWithoutAreaNotificationKey"), {title});
        const auto show = [this, id = camp.ID] { mapUIController->SelectMark(id); };
        GameNotificationParametrs notice(
            notificationIcon, std::move(text), show, EventContextType::Scene, [this] { notificatedCampID = NoCamp; },
            Priority);
        notice.ID = notificationID;
        notice.ViewParams.IconColor = notificationIconColor;
        notice.ViewParams.ButtonText = "VIEW";
        notice.ViewParams.CanSwipeRemove = true;
        notice.NeedTranslateText = false;
        notice.RemoveAfterLostFocus = true;
        gameNotificationsManager->RegisterGameNotification(std::move(notice));
        notificatedCampID = camp.ID;
    }
    void TellWhatItBrought(const CampContainer& camp, int money) const {
        std::string text =
            Formatted(localizationManager->Translate("CampClearedNotificationKey"), {std::to_string(money)});
        const int reputation = areaManager->GetAreaReputation(camp.Info->area);
        if (reputation > camp.ReputationBefore) {
            const AreaInfo& area = areaManager->GetAreaInfoByName(camp.Info->area);
            text += " " + Formatted(localizationManager->Translate("CampReputationNotificationKey"),
                                    {std::to_string(reputation - camp.ReputationBefore),
                                     localizationManager->Translate(area.titleNameKey),
                                     std::to_string(reputation * 100 / area.maxReputationValue)});
        }
        constexpr int Priority = 125;
        GameNotificationParametrs notice(notificationIcon, std::move(text), EventContextType::Scene, Priority);
        notice.ViewParams.IconColor = notificationIconColor;
        notice.NeedTranslateText = false;
        notice.RemoveAfterLostFocus = true;
        gameNotificationsManager->RegisterGameNotification(std::move(notice));
    }
    void ShowOnMap(CampContainer& camp) {
        if (isQuestActive) return;
        const Transform& place = camp.Object.Place->Pose();
        mapMarks->SetMapIcon(camp.ID, Map::MapIconType::EnemyCamp, place.Position(), place.Rotation(),
                             Map::MapIconTemplateType::Camp, this);
        if (Distance(playerManager->GetPlayerPosition(), place.Position()) > distanceForMarkCamp) return;
        if (!camp.CampMarkerInstance) {
            constexpr float Height = 4;  // m
            camp.CampMarkerInstance =
                poolManager->GetFromPool<CampMarker>(campMarker, place.Position() + Vec3::Up() * Height);
            camp.CampMarkerInstance->Repaint(camp.Info->difficult);
        }
        camp.LastCampMarkerActualTime = GetTime().Now();
    }
    void KeepMarker(CampContainer& camp) {
        if (!camp.CampMarkerInstance) return;
        if (GetTime().Now() - camp.LastCampMarkerActualTime > MarkerLifeTime) {
            poolManager->ReturnToPool(camp.CampMarkerInstance.Get());
            camp.CampMarkerInstance = {};
        } else {
            camp.CampMarkerInstance->LookOnCamera(gameCamera->GetGameCameraPosition());
        }
    }
    Map::SpecialMapIconInfo GetSpecialMapIconInfo(int id) const override {
        const auto camp = std::ranges::find(containers, id, &CampContainer::ID);
        Map::SpecialMapIconInfo info;
        if (camp != containers.end()) info.Stars = static_cast<int>(camp->Info->difficult);
        return info;
    }
    std::unique_ptr<IBaseMapInfo> GetMapInfo(int id) override {
        const auto camp = std::ranges::find(containers, id, &CampContainer::ID);
        if (camp == containers.end()) throw std::runtime_error("There is no camp with the id " + std::to_string(id));
        const auto title = std::ranges::find(difficultTitles, camp->Info->difficult, &DifficultTitle::Difficult);
        auto map = std::make_unique<CampMapInfo>();
        map->Name = localizationManager->Translate(camp->Info->titleKey);
        map->IconSprite = notificationIcon;
        map->DifficultValue = static_cast<int>(camp->Info->difficult);
        if (title != difficultTitles.end()) map->DifficultName = localizationManager->Translate(title->TitleKey);
        return map;
    }
};

}  // namespace Vontra::Zan::Mission::Camp
