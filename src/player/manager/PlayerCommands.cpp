#include "combat/inventory/IInventoryManager.h"
#include "combat/weaponmodifications/IWeaponModsManager.h"
#include "core/Manager.h"
#include "engine/app/ScriptPlayer.h"
#include "engine/objects/World.h"
#include "market/slots/ISlotsManager.h"
#include "npc/INPCManager.h"
#include "player/manager/IPlayerManager.h"
#include "services/storage/IStorageManager.h"

namespace Vontra::Zan::Mission::Player {

/// What scripts can do with the player, besides pressing keys: `stand 12 0 -60 90` puts him there, looking that way,
/// `get Weapon/Pistol/Pistol1` gives him something, `take` puts a weapon of his in his hand, `unequip` puts something
/// away, `bullets Weapon/Pistol/Pistol1 20` and `upgrade Weapon/Pistol/Pistol1` make more of a gun, `hurt 30` takes
/// health, `unhurt` lets nothing do that any more, `above 8` fails when he is lower, `person NPC/Home/Lvl-1 3 0 5` lets
/// somebody fight.
class PlayerCommands final : public Component, public virtual IPostResolved {
    COMPONENT()

    Inject<IPlayerManager> playerManager;
    Inject<IStorageManager> storageManager;
    Inject<INPCManager> npcManager;
    Inject<INPCSettings> npcSettings;
    Inject<IInventoryManager> inventoryManager;
    Inject<ISlotsManager> slotsManager;
    Inject<IWeaponModsManager> weaponModsManager;

    void PostResolved() override {
        Add("stand", [this](ScriptWords& words) {
            const Vec3 place{words.Number(), words.Number(), words.Number()};
            playerManager->TeleportPlayer(place, Quat::Euler(0, words.Any() ? words.Number() : 0, 0), true);
        });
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
        Add("bullets", [this](ScriptWords& words) {
            const std::string gun = words.Text();
            storageManager->ChangeItemCount(gun, static_cast<int>(words.Number()));
        });
        Add("upgrade", [this](ScriptWords& words) { weaponModsManager->UpgradeWeapon(words.Text()); });
        Add("person", [this](ScriptWords& words) {
            const std::string npc = words.Text();
            const Vec3 place{words.Number(), words.Number(), words.Number()};
            const Vec3 way = playerManager->GetPlayerPosition() - place;
            const int id = npcManager->SpawnSmartNPC(npc, place, Quat::Look(way.Flat()), 0);
            if (words.TakeIf("angry")) npcSettings->AddAttackerIDtoNPC(id, playerManager->GetPlayerID());
        });
        Add("above", [this](ScriptWords& words) {
            const float height = playerManager->GetPlayerPosition().y;
            if (height < words.Number()) throw ScriptError("he is at " + std::to_string(height) + " m");
        });
        Add("unhurt", [this](ScriptWords&) { playerManager->FreezeHp(true); });
        Add("hurt", [this](ScriptWords& words) {
            const Vec3 place = playerManager->GetPlayerPosition();
            playerManager->Hit(playerManager->GetPlayerID(), -1, words.Number(), DamageType::Blunt, place + Vec3::Up(),
                               Vec3::Forward(), BodyPartType::Body);
        });
    }
    template <class Use>
    void Add(const char* name, Use use) {
        ScriptPlayer* const player = GetWorld().Find<ScriptPlayer>();
        if (!player) return;
        player->Add(name, [self = Ref<PlayerCommands>(this), use](ScriptWords words) {
            if (!self) throw ScriptError("there is no player");
            use(words);
            return CommandState::Done;
        });
    }
};

}  // namespace Vontra::Zan::Mission::Player
