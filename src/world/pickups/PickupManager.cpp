#include <algorithm>
#include <map>

#include "combat/weapon/WeaponInfo.h"
#include "core/Manager.h"
#include "core/chance/Ranged.h"
#include "core/pool/IPoolManager.h"
#include "engine/math/Random.h"
#include "engine/objects/Scene.h"
#include "engine/objects/Time.h"
#include "player/manager/IPlayerManager.h"
#include "progression/collections/ICollectionManager.h"
#include "quests/questmanager/IQuestAction.h"
#include "quests/questmanager/IQuestManager.h"
#include "services/content/IDatabaseManager.h"
#include "services/items/ItemInfo.h"
#include "services/loadscene/ILoadSceneManager.h"
#include "services/localization/ILocalizationManager.h"
#include "services/sound/ISoundManager.h"
#include "services/storage/IStorageManager.h"
#include "ui/hud/IGameMessages.h"
#include "world/loot/LootInfo.h"
#include "world/pickups/IPickupManager.h"
#include "world/pickups/PickupFlyOut.h"
#include "world/pickups/PickupInfo.h"
#include "world/pickups/PickupObject.h"
#include "world/pickups/PickupSpawner.h"
#include "world/sectormanager/ISectorManager.h"

namespace Vontra::Zan::Mission::Pickups {

class PickupManager final : public Component, public virtual IPickupManager, public virtual IPostResolved {
    COMPONENT()

    static constexpr float MaxFlyoutLifetime = 20;  // s
    static constexpr size_t MaxPickupsCount = 70;

    Template FIELD(flyOutTemplate);
    float FIELD(pickThreshold, 0.5f, "m");
    RangedFloat FIELD(flyOutPickupForceMultipler, {2, 4}, "m/s");

    Inject<ISectorManager> sectorManager;
    Inject<ILoadSceneManager> loadSceneManager;
    Inject<IPlayerManager> playerManager;
    Inject<IPoolManager> poolManager;
    Inject<IDatabaseManager> databaseManager;
    Inject<IStorageManager> storageManager;
    Inject<ISoundManager> soundManager;
    Inject<ILocalizationManager> localizationManager;
    Inject<IGameMessages> gameMessages;
    Inject<IQuestManager> questManager;
    Inject<ICollectionManager> collectionManager;
    Inject<IRuntimeGeneratorID> idGenerator;
    Inject<Random> random;

    struct PickupContainer {
        int id;
        int Amount;
        int Sector;  // OutOfNet: beyond the city
        const PickupInfo* info;
        bool DestroyIfOutVisible;
        PickupCallback OnPickupCallback;
        Ref<PickupObject> PickupObjectInstance;  // null: it flies
        Ref<PickupFlyOut> FlyOutInstance;        // null: it lies
    };
    std::vector<PickupContainer> pickupContainers;  // the oldest first
    std::map<int, std::vector<Ref<PickupSpawner>>> pickupSpawners;
    bool sceneLoaded = false, needToProcessPickupsState = false;

    void PostResolved() override {
        loadSceneManager->AddListener<LoadSceneEvent>(On<&PickupManager::OnSceneLoad>(this));
        sectorManager->AddListener<SectorActivateEvent>(On<&PickupManager::OnSectorActivate>(this));
    }
    void OnSceneLoad(const SceneEventParametrs& parameters) {
        if (!parameters.sceneContainer || parameters.sceneContainer->sceneType != SceneType::Location) return;
        for (Object* root : parameters.scene->Roots()) {
            auto* const helper = FindComponent<PickupSpawnerHelper>(*root);
            if (!helper) continue;
            for (const Ref<PickupSpawner>& each : helper->GetAllObjects()) {
                if (each) pickupSpawners[sectorManager->FindSector(each->Pose().Position())].push_back(each);
            }
            break;
        }
        sceneLoaded = true;
        Fill(sectorManager->GetAllActiveSectors());  // nobody has announced these
    }
    void OnSectorActivate(const SectorEventParametrs& parameters) { Fill(parameters.Sectors); }
    void Fill(const std::vector<int>& sectors) {
        if (!sceneLoaded) return;
        for (const int sector : sectors) {
            const auto found = pickupSpawners.find(sector);
            if (found == pickupSpawners.end()) continue;
            for (const Ref<PickupSpawner>& each : found->second) {
                if (each) Spawn(*each);
            }
        }
        needToProcessPickupsState = true;
    }
    void Spawn(const PickupSpawner& spawner) {
        const Vec3 position = spawner.Pose().Position();
        const auto& info = databaseManager->GetInfo<PickupInfo>(spawner.PickupName);
        if (dynamic_cast<const CollectionPickup*>(&info) && !collectionManager->IsNeedSpawnStaticPickup(position)) return;
        CreatePickupConsumable(spawner.PickupName, spawner.Amount, position, spawner.Pose().Rotation(),
                               spawner.RespawnTime, true, {});
    }

    int CreatePickupNonConsumable(const std::string& pickupName, int amount, Vec3 pos, Quat rot,
                                  bool destroyIfOutVisibleRange, PickupCallback callback) override {
        return CreatePickupConsumable(pickupName, amount, pos, rot, -1, destroyIfOutVisibleRange, std::move(callback));
    }
    int CreatePickupConsumable(const std::string& pickupName, int amount, Vec3 pos, Quat rot, float,
                               bool destroyIfOutVisibleRange, PickupCallback callback) override {
        const auto& info = databaseManager->GetInfo<PickupInfo>(pickupName);
        const auto* const piece = dynamic_cast<const CollectionPickup*>(&info);
        if (piece && !collectionManager->IsCanDropCollectionPickup(*piece)) return -1;
        PickupObject* const object = poolManager->GetFromPool<PickupObject>(info.model, pos, rot);
        return Add({idGenerator->GetUniqueID(), amount, sectorManager->FindSector(pos), &info, destroyIfOutVisibleRange,
                    std::move(callback), object, nullptr});
    }
    int CreatePickupFlyOut(const std::string& pickupName, int amount, Vec3 pos, bool destroyIfOutVisibleRange,
                           Vec3 velocity, Collider* ignoredCollider, PickupCallback callback) override {
        const auto& info = databaseManager->GetInfo<PickupInfo>(pickupName);
        PickupFlyOut* const flyOut = poolManager->GetFromPool<PickupFlyOut>(flyOutTemplate, pos);
        const int id = idGenerator->GetUniqueID();
        flyOut->Init(*this, id, velocity, ignoredCollider);
        return Add({id, amount, sectorManager->FindSector(pos), &info, destroyIfOutVisibleRange, std::move(callback),
                    nullptr, flyOut});
    }
    int CreatePickupFlyOut(const std::string& pickupName, int amount, Vec3 pos) override {
        const Vec3 way = random->Direction() * flyOutPickupForceMultipler.Random(*random);
        return CreatePickupFlyOut(pickupName, amount, pos, true, {way.x, 2 * std::fabs(way.y), way.z}, nullptr, {});
    }
    int Add(PickupContainer pickup) {
        const int id = pickup.id;
        pickupContainers.push_back(std::move(pickup));
        if (pickupContainers.size() > MaxPickupsCount) RemoveOldest();
        return id;
    }
    /// What a quest needs stays as long as there is anything else.
    void RemoveOldest() {
        const auto oldest = std::ranges::find(pickupContainers, true, &PickupContainer::DestroyIfOutVisible);
        RemovePickup(oldest == pickupContainers.end() ? pickupContainers.front().id : oldest->id);
    }

    bool IsContainsID(int id) const override {
        return std::ranges::find(pickupContainers, id, &PickupContainer::id) != pickupContainers.end();
    }
    PickupContainer* Find(int id) {
        const auto found = std::ranges::find(pickupContainers, id, &PickupContainer::id);
        return found == pickupContainers.end() ? nullptr : &*found;
    }

    bool RemovePickup(int id) override {
        PickupContainer* const pickup = Find(id);
        if (!pickup) return false;
        const Ref<PickupObject> object = pickup->PickupObjectInstance;
        const Ref<PickupFlyOut> flyOut = pickup->FlyOutInstance;
        pickupContainers.erase(pickupContainers.begin() + (pickup - pickupContainers.data()));
        if (object) poolManager->ReturnToPool(object.Get());
        if (flyOut) PutBack(*flyOut);
        return true;
    }
    void PutBack(PickupFlyOut& flyOut) {
        flyOut.Deinit();
        poolManager->ReturnToPool(&flyOut);
    }

    void FlyOutLanded(int id, Vec3 pos) override {
        PickupContainer* const pickup = Find(id);
        if (!pickup || !pickup->FlyOutInstance) return;
        PutBack(*pickup->FlyOutInstance);
        pickup->FlyOutInstance = {};
        pickup->PickupObjectInstance = poolManager->GetFromPool<PickupObject>(pickup->info->model, pos);
    }

    void DropLoot(const std::vector<Drop>& drops, Vec3 position, Vec3 flyOutOffset) override {
        for (const Drop& drop : drops) {
            if (drops.size() < 2) {
                CreatePickupNonConsumable(drop.LootType, drop.Amount, position, {}, true, {});
            } else {
                CreatePickupFlyOut(drop.LootType, drop.Amount, position + flyOutOffset);
            }
        }
    }

    void OnFrame() override {
        const Vec3 player = playerManager->GetPlayerPosition();
        std::vector<int> reached;
        for (size_t i = pickupContainers.size(); i-- > 0;) {
            const PickupContainer& pickup = pickupContainers[i];
            if (!pickup.PickupObjectInstance) continue;
            const bool isNear = Distance(player, pickup.PickupObjectInstance->Pose().Position()) < pickThreshold;
            if (isNear && IsCanPickUp(*pickup.info)) {
                reached.push_back(pickup.id);
            } else {
                pickup.PickupObjectInstance->Rotate(GetTime().Delta());
            }
        }
        for (const int id : reached) PickUp(id);  // a callback may remove this one and others
        if (std::exchange(needToProcessPickupsState, false)) ProcessPickupsState();
    }
    bool IsCanPickUp(const PickupInfo& info) const {
        return !dynamic_cast<const HealthPickup*>(&info) ||
               playerManager->GetPlayerHP() < playerManager->GetPlayerMaxHP();
    }

    void PickUp(int id) {
        PickupContainer* const pickup = Find(id);
        if (!pickup || !pickup->PickupObjectInstance) return;
        const PickupInfo& info = *pickup->info;
        const int amount = pickup->Amount;
        const Vec3 position = pickup->PickupObjectInstance->Pose().Position();
        const PickupCallback callback = std::move(pickup->OnPickupCallback);
        RemovePickup(id);  // first of all: nobody can take it twice
        soundManager->Play(info.soundType, position);
        if (callback) callback(info, id);
        Grant(info, id, amount, position);
    }
    void Grant(const PickupInfo& info, int id, int amount, Vec3 position) {
        if (const auto* currency = dynamic_cast<const CurrencyPickup*>(&info)) {
            GrantCurrency(currency->currencyName, amount);
        } else if (const auto* weapon = dynamic_cast<const WeaponPickup*>(&info)) {
            GrantOne<WeaponInfo>(weapon->weaponName, MessageType::Weapon);
        } else if (const auto* consumable = dynamic_cast<const ConsumablePickup*>(&info)) {
            GrantOne<ItemInfo>(consumable->consumableName, MessageType::Item);
        } else if (const auto* quest = dynamic_cast<const QuestPickup*>(&info)) {
            IQuestAction& receiver = questManager->GetActionReceiver();
            receiver.PickUpTaskItemAction(info.GetName(), amount);
            receiver.RemoveItemById(id);
            gameMessages->CreateInGameMessage(localizationManager->Translate(quest->titleKey), MessageType::QuestItem,
                                              quest->icon);
        } else if (const auto* piece = dynamic_cast<const CollectionPickup*>(&info)) {
            collectionManager->CollectionPickupTaked(*piece, position);
        } else if (const auto* health = dynamic_cast<const HealthPickup*>(&info)) {
            playerManager->HealPlayer(health->healthAmount);
        }
    }
    void GrantCurrency(const std::string& currency, int amount) {
        storageManager->ChangeItemCount(currency, amount);
        const std::string icon = databaseManager->GetInfo<IInfo>(currency).GetIcon();
        gameMessages->CreateInGameMessage(std::to_string(amount), MessageType::Money, icon);
        gameMessages->ShowNumericalValues(static_cast<float>(storageManager->Money()), static_cast<float>(amount),
                                          MessageType::Money, icon, -1);
    }
    template <class Info>
    void GrantOne(const std::string& name, MessageType type) {
        storageManager->ChangeItemCount(name, 1);
        const auto& item = databaseManager->GetInfo<Info>(name);
        gameMessages->CreateInGameMessage(localizationManager->Translate(item.titleKey), type, item.GetIcon());
    }

    void ProcessPickupsState() {
        const std::vector<int> active = sectorManager->GetAllActiveSectors();
        std::vector<int> gone;
        for (const PickupContainer& pickup : pickupContainers) {
            const bool isOutside = pickup.Sector == ISectorManager::OutOfNet;
            const bool isActive = std::ranges::find(active, pickup.Sector) != active.end();
            const bool isLost = pickup.FlyOutInstance && pickup.FlyOutInstance->GetLifeTime() > MaxFlyoutLifetime;
            if ((!isActive && pickup.DestroyIfOutVisible) || isLost) {
                gone.push_back(pickup.id);
            } else if (pickup.PickupObjectInstance) {
                pickup.PickupObjectInstance->Owner().SetActive(isActive || isOutside);
            }
        }
        for (const int id : gone) RemovePickup(id);
    }
};

}  // namespace Vontra::Zan::Mission::Pickups
