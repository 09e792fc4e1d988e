#include <set>

#include "combat/camera/CameraFocusParameters.h"
#include "combat/camera/ICameraManager.h"
#include "combat/statuseffects/IStatusEffectManager.h"
#include "combat/universaldialing/EntityId.h"
#include "combat/weaponmodifications/IWeaponModsManager.h"
#include "core/ScriptCommands.h"
#include "engine/base/Log.h"
#include "engine/data/Class.h"
#include "engine/physics/Physics.h"
#include "npc/INPCManager.h"
#include "player/actors/ICurrentActorProcessor.h"
#include "player/exp/IExpManager.h"
#include "player/inventory/IInventoryManager.h"
#include "player/manager/IPlayerManager.h"
#include "player/shoot/IPlayerShootManager.h"
#include "player/slots/ISlotsManager.h"
#include "services/storage/IStorageManager.h"

namespace Vontra::Zan::Mission::Player {

/// What scripts can do with the player, besides pressing keys:
///     stand 12 0 -60 90 10                  puts him there, looking that way as the camera does, 10 degrees down
///     get Weapon/Pistol/Pistol1             gives him something
///     take | unequip Weapon/Pistol/Pistol1  puts it in his hand, or away
///     wear Clothes/Hat/samurai               puts on what he owns
///     bullets Weapon/Pistol/Pistol1 20 | upgrade Weapon/Pistol/Pistol1
///     hurt 30 90                            takes health by a blow that goes that way
///     unhurt                                nothing does that any more
///     above 8                               fails when he is lower
///     near 168 -61 5                        fails when he is farther than 5 m from there, on the map
///     learn 400                             gives him experience
///     level 2                               fails before he has reached it
///     does SkateBoardPlayerActor            fails when he does something else; alone it tells what he does
///     person NPC/Home/Lvl-1 3 0 5           lets somebody fight
///     burn 5 20                             sets all within 5 m on fire, 20 times over
class PlayerCommands final : public ScriptCommands {
    COMPONENT()

    Inject<IPlayerManager> playerManager;
    Inject<ICurrentActorProcessor> currentActorProcessor;
    Inject<IExpManager> expManager;
    Inject<ICameraManager> cameraManager;
    Inject<IStorageManager> storageManager;
    Inject<INPCManager> npcManager;
    Inject<INPCSettings> npcSettings;
    Inject<IInventoryManager> inventoryManager;
    Inject<ISlotsManager> slotsManager;
    Inject<IWeaponModsManager> weaponModsManager;
    Inject<IStatusEffectManager> statusEffectManager;
    Inject<IShootParametrs> shootParametrs;
    Inject<Physics> physics;

    void PostResolved() override {
        AddPlaces();
        AddBelongings();
        AddExperience();
        AddFights();
    }
    void AddPlaces() {
        Add("stand", [this](ScriptWords& words) {
            const Vec3 place = words.Place();
            const float heading = words.Any() ? words.Number() : 0, down = words.Any() ? words.Number() : 0;
            playerManager->TeleportPlayer(place, Quat::Euler(0, heading, 0), true);
            cameraManager->FocusOnTarget({.TargetDirection = Quat::Euler(down, heading, 0) * Vec3::Forward()});
        });
        Add("above", [this](ScriptWords& words) {
            const float height = playerManager->GetPlayerPosition().y;
            if (height < words.Number()) throw ScriptError("he is at " + std::to_string(height) + " m");
        });
        Add("near", [this](ScriptWords& words) {
            const float x = words.Number(), z = words.Number();
            const float distance = Distance(playerManager->GetPlayerPosition().Flat(), Vec3(x, 0, z));
            if (distance > words.Number()) throw ScriptError("he is " + std::to_string(distance) + " m away");
        });
        Add("does", [this](ScriptWords& words) {
            const auto& mode = dynamic_cast<const Described&>(*currentActorProcessor->GetCurrentActor());
            const std::string name(mode.GetClass().Name());
            const Vec3 place = playerManager->GetPlayerPosition();
            const std::string told = "he is a " + name + " at " + std::to_string(place.x) + " " +
                                     std::to_string(place.y) + " " + std::to_string(place.z);
            if (!words.Any()) return LogInfo(told);
            if (words.Text() != name) throw ScriptError(told);
        });
    }
    void AddBelongings() {
        Add("get", [this](ScriptWords& words) {
            const std::string item = words.Text();
            storageManager->GiveReward({item, words.Any() ? static_cast<int>(words.Number()) : 1});
        });
        Add("take", [this](ScriptWords& words) {
            const std::string weapon = words.Text();
            const auto equipped = inventoryManager->GetAllEquippedWeaponsStuffs();
            for (size_t i = 0; i < equipped.size(); ++i) {
                if (equipped[i].WeaponName == weapon) return inventoryManager->ReplaceWeapon(static_cast<int>(i));
            }
            throw ScriptError("he has no \"" + weapon + "\"");
        });
        Add("unequip", [this](ScriptWords& words) { slotsManager->UnequipItem(words.Text()); });
        Add("wear", [this](ScriptWords& words) { slotsManager->EquipItem(words.Text()); });
        Add("bullets", [this](ScriptWords& words) {
            const std::string gun = words.Text();
            storageManager->ChangeItemCount(gun, static_cast<int>(words.Number()));
        });
        Add("upgrade", [this](ScriptWords& words) { weaponModsManager->UpgradeWeapon(words.Text()); });
    }
    void AddExperience() {
        Add("learn", [this](ScriptWords& words) { expManager->AddExperience(words.Number()); });
        Add("level", [this](ScriptWords& words) {
            const int level = expManager->GetCurrentLevel();
            if (static_cast<float>(level) < words.Number())
                throw ScriptError("he has reached " + std::to_string(level));
        });
    }
    void AddFights() {
        Add("person", [this](ScriptWords& words) {
            const std::string npc = words.Text();
            const Vec3 place = words.Place();
            const Vec3 way = playerManager->GetPlayerPosition() - place;
            const int id = npcManager->SpawnSmartNPC(npc, place, Quat::Look(way.Flat()), 0);
            if (words.TakeIf("angry")) npcSettings->AddAttackerIDtoNPC(id, playerManager->GetPlayerID());
        });
        Add("burn", [this](ScriptWords& words) {
            const Sphere near{playerManager->GetPlayerPosition(), words.Number()};
            std::set<int> ids;
            for (const Collider* const each :
                 physics->Overlap(near, shootParametrs->GetShootLayerMask(), Queries::ManyHits)) {
                ids.insert(EntityIdOf(*each));
            }
            const int times = words.Any() ? static_cast<int>(words.Number()) : 1, own = playerManager->GetPlayerID();
            for (const int id : ids) {
                for (int i = 0; i < times && id != -1 && id != own; ++i)
                    statusEffectManager->AddStatus("Flame", id, own);
            }
        });
        Add("unhurt", [this](ScriptWords&) { playerManager->FreezeHp(true); });
        Add("hurt", [this](ScriptWords& words) {
            const Vec3 place = playerManager->GetPlayerPosition();
            const float damage = words.Number();
            const Vec3 way = Quat::Euler(0, words.Any() ? words.Number() : 0, 0) * Vec3::Forward();
            playerManager->Hit(playerManager->GetPlayerID(), -1, damage, DamageType::Blunt, place + Vec3::Up(), way,
                               BodyPartType::Body);
        });
    }
};

}  // namespace Vontra::Zan::Mission::Player
