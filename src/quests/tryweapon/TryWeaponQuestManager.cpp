#include <map>

#include "combat/weapon/WeaponInfo.h"
#include "core/Manager.h"
#include "core/slowupdate/SlowUpdateProc.h"
#include "engine/base/Log.h"
#include "engine/math/Random.h"
#include "market/mechanics/IMechanicsManager.h"
#include "quests/questmanager/IQuestManager.h"
#include "quests/questmanager/TryWeaponQuestInfo.h"
#include "services/content/IDatabaseManager.h"
#include "services/preferences/IPreferenceManager.h"
#include "services/storage/IStorageManager.h"
#include "services/timemanager/ITimeManager.h"
#include "world/area/AreaInfo.h"
#include "world/area/IAreaManager.h"

namespace Vontra::Zan::Mission::TryWeapon {

namespace {

/// The quests of an area that can be offered, each in its turn.
class RandomOrderQuestLoop {
public:
    /// The first one stays the last.
    void Add(TryWeaponQuestInfo& quest, Random& random) {
        questList.insert(questList.begin() + random.Range(0, static_cast<int>(questList.size())), &quest);
    }
    TryWeaponQuestInfo* Next() {
        if (questList.empty()) return nullptr;
        TryWeaponQuestInfo* const quest = questList[next];
        next = (next + 1) % questList.size();
        return quest;
    }

private:
    std::vector<TryWeaponQuestInfo*> questList;
    size_t next = 0;
};

}  // namespace

/// Lends the player weapons that he could buy: one at a time in each area, for a while.
class TryWeaponQuestManager final : public Component, public virtual IBean, public virtual IPostResolved {
    COMPONENT()

    float FIELD(slowUpdateDeltaTime, 30, "s", {0.1, 1e6});
    float FIELD(questActiveTime, 1200, "s", {1, 1e6});

    Inject<IDatabaseManager> databaseManager;
    Inject<IPreferenceManager> preferenceManager;
    Inject<IStorageManager> storageManager;
    Inject<IMechanicsManager> mechanicsManager;
    Inject<IAreaManager> areaManager;
    Inject<IQuestManager> questManager;
    Inject<ITimeManager> timeManager;
    Inject<Random> random;

    static constexpr const char* Armory = "Mechanics/Armory";
    static constexpr const char* Military = "Mechanics/Military";

    std::vector<const AreaInfo*> areaList;
    std::vector<TryWeaponQuestInfo> questInfoList;
    std::map<std::string, RandomOrderQuestLoop> candidatesByArea;
    std::map<std::string, TryWeaponQuestInfo*> activeQuestsByArea;
    SlowUpdateProc slowUpdateProc{[this] { CheckAreas(); }, 0};

    static std::string KeyOf(const TryWeaponQuestInfo& quest) { return "TryWeaponQuest" + quest.QuestId; }
    bool IsOver(const TryWeaponQuestInfo& quest) const {
        const DateTime now = timeManager->GetCurrentDateTime();
        return (now - quest.LastActivateTime).TotalSeconds() > questActiveTime ||
               WasClockAhead(quest.LastActivateTime, now) || storageManager->IsItemBought(quest.WeaponId);
    }

    void PostResolved() override {
        areaList = databaseManager->GetAllInfoByType<AreaInfo>();
        questInfoList = questManager->GetTryWeaponQuestInformation();
        std::erase_if(questInfoList, [this](const TryWeaponQuestInfo& quest) { return !HasWeapon(quest); });
        for (TryWeaponQuestInfo& quest : questInfoList) {
            quest.LastActivateTime = preferenceManager->LoadValue<DateTime>(KeyOf(quest)).value_or(DateTime::Min());
            if (!IsOver(quest) && !activeQuestsByArea.contains(quest.AreaId)) Activate(quest);
        }
        mechanicsManager->AddListener<MechanicIncreasedEvent>(On<&TryWeaponQuestManager::MechanicIncreased>(this));
        areaManager->AddListener<AreaStateChangedEvent>(On<&TryWeaponQuestManager::AreaStateChanged>(this));
        storageManager->AddListener<StorageItemBoughtEvent>(On<&TryWeaponQuestManager::ItemBought>(this));
        FindCandidates();
        slowUpdateProc.SetUpdateTime(slowUpdateDeltaTime);
    }

    bool HasWeapon(const TryWeaponQuestInfo& quest) const {
        if (databaseManager->FindInfo<WeaponInfo>(quest.WeaponId)) return true;
        LogError("the quest " + quest.QuestId + " lends the weapon \"" + quest.WeaponId + "\", which doesn't exist");
        return false;
    }

    void FindCandidates() {
        candidatesByArea.clear();
        const int level = mechanicsManager->GetMechanicLevel(Armory);
        for (TryWeaponQuestInfo& quest : questInfoList) {
            const auto& weapon = databaseManager->GetInfo<WeaponInfo>(quest.WeaponId);
            const bool isSold = weapon.mascotOwnerMechanicLevelRequired <= level;
            if (isSold && !storageManager->IsItemBought(quest.WeaponId) &&
                areaManager->GetAreaState(quest.AreaId) > AreaState::Red) {
                candidatesByArea[quest.AreaId].Add(quest, *random);
            }
        }
    }
    void Activate(TryWeaponQuestInfo& quest) {
        questManager->ActivateQuestManually(quest.QuestId);
        activeQuestsByArea[quest.AreaId] = &quest;
    }

    void OnFrame() override { slowUpdateProc.ProceedOnFixedUpdate(GetTime().UnscaledDelta()); }
    /// Where one has just ended, the next one waits for the next check.
    void CheckAreas() {
        for (const AreaInfo* const area : areaList) {
            const std::string& name = area->GetName();
            if (const auto active = activeQuestsByArea.find(name); active != activeQuestsByArea.end()) {
                if (!IsOver(*active->second)) continue;
                questManager->DeactivateManuallyQuest(active->second->QuestId);
                activeQuestsByArea.erase(active);
            } else if (TryWeaponQuestInfo* const next = candidatesByArea[name].Next()) {
                Activate(*next);
                next->LastActivateTime = timeManager->GetCurrentDateTime();
                preferenceManager->SaveValue(KeyOf(*next), next->LastActivateTime);
            }
        }
    }

    void Refresh() {
        FindCandidates();
        CheckAreas();
    }
    void MechanicIncreased(const MechanicEventParametrs& mechanic) {
        if (mechanic.MechanicName == Armory || mechanic.MechanicName == Military) Refresh();
    }
    void AreaStateChanged(const AreaManagerEventParams& area) {
        if (area.State != AreaState::Green) Refresh();
    }
    void ItemBought(const StorageEventParametrs& item) {
        const bool isLent = std::ranges::count(questInfoList, item.ItemId, &TryWeaponQuestInfo::WeaponId) > 0;
        if (isLent) Refresh();
    }
};

}  // namespace Vontra::Zan::Mission::TryWeapon
