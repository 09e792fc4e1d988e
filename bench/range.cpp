// What each gun does to somebody at 5, 25 and 50 m, beside what it should do: bench/run range [PART OF ITS KEY]
// [STAT=LEVEL ...]. A player who has trained, say, Pistol/Damage=3 is as good as that; else he is new to all of it.
// "damage" is what arrives in a second of shooting, "hits" the share of bullets that do, "clip" how long one lasts.
// The same guns give the same table.
#include <cmath>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <map>
#include <stdexcept>
#include <string>

#include "combat/battlefield/IBattlefieldManager.h"
#include "combat/explosion/IExplosionManager.h"
#include "combat/shoot/Hittable.h"
#include "combat/statuseffects/IStatusEffectManager.h"
#include "combat/universaldialing/IUniversalDialer.h"
#include "combat/voidzone/IVoidZoneManager.h"
#include "devtools/range/ShootingRangeManager.h"
#include "devtools/range/ShootingRangeTarget.h"
#include "engine/data/TypeName.h"
#include "engine/data/Value.h"
#include "engine/math/Random.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/Physics.h"
#include "engine/render/Graphics.h"
#include "npc/camp/ICampManager.h"
#include "player/input/IInputManager.h"
#include "player/shoot/IPlayerShootManager.h"
#include "services/achievements/IAchievementManager.h"
#include "services/content/IDatabaseManager.h"
#include "services/stats/StatTypeInfo.h"
#include "services/vfx/IVFXManager.h"
#include "tests/TestContext.h"
#include "tests/combat/FakeCameraManager.h"
#include "tests/npc/FakePoliceManager.h"
#include "tests/player/FakeCurrentActorProcessor.h"
#include "tests/player/FakeInventoryManager.h"
#include "tests/player/FakePlayerManager.h"
#include "tests/player/FakePlayerPresenter.h"
#include "tests/services/FakeSoundManager.h"
#include "ui/hud/IDefaultUIController.h"
#include "world/water/IWaterManager.h"

using namespace Vontra;
using namespace Zan::Common::Weapon::ShootingRange;

namespace {

// Who plays the player: his hands, his eyes and his luck.

struct Trigger final : IInputManager {
    std::vector<ListenerOf<float>> listeners;

    void SubscribeToInputEvent(InputType type, const ListenerOf<float>& action, LastInput) override {
        if (type == InputType::Shoot) listeners.push_back(action);
    }
    void Pull(float value) {
        for (const auto& each : listeners) each.Call(&value);
    }
    bool GetStandaloneInputsStatus() const override { return true; }
    void SetStandaloneInputsStatus(bool) override {}
    void UnsubscribeFromInputEvent(InputType, const ListenerOf<float>&) override {}
    void RaiseInputEvent(InputType, float) override {}
    void RaiseLogicalInputEvent(InputType, bool) override {}
};
struct Pockets final : FakeInventoryManager {
    const IWeapon* held = nullptr;
    const IWeapon* GetCurrentWeapon() const override { return held; }
    bool IsAvailableToShoot() override { return true; }
    void Hold(const IWeapon& weapon) {
        held = &weapon;
        RaiseEvent<ChangeCurrentWeaponEvent>({{held}, {}});
    }
};
struct Eyes final : FakeCameraManager {
    const ShootingRangeManager* range = nullptr;
    Ray GetShootRay() const override {
        const Vec3 place = range->GetMuzzle().Pose().Position();
        return {place, (-place).Normalized()};
    }
    Vec3 GetGameCameraForward() const override { return GetShootRay().direction; }
};
struct Mode final : Tracked, FakeCurrentActorProcessor {};
/// As good at everything as his levels make him, and with new guns.
struct Skills final : Tracked, IStatsManager, IWeaponModsManager {
    const IDatabaseManager* database = nullptr;
    std::map<std::string, float> levels;  // 0 where none is told
    float GetStatValue(const std::string& stat) const override {
        const auto level = levels.find(stat);
        return database->GetInfo<Zan::Common::Stats::StatTypeInfo>(stat).valueCurve.Evaluate(
            level == levels.end() ? 0 : level->second);
    }
    void SetInventoryManager(IInventoryManager&) override {}
    float GetStatValueWithAddModifier(const std::string& stat, float) const override { return GetStatValue(stat); }
    float GetStatModifiers(const std::string&, const std::string&) const override { return 0; }
    float GetStatMaxValue(const std::string&) const override { return 0; }
    void GetModedVersion(ResultingWeapon&) override {}
    void GetModedVersion(int, ResultingWeapon&) const override {}
    void UpgradeWeapon(const std::string&) override {}
    int GetWeaponLevel(const std::string&) override { return -1; }
    float GetModedValueForWeapon(const WeaponInfo&, const std::string&, float value) override { return value; }
    std::string GetModeDescriptionKey(const std::string&) const override { return {}; }
    std::string GetModeIcon(const std::string&, bool) const override { return {}; }
    std::string GetDefaultModeIcon() const override { return {}; }
    bool IsAttackModificationMode(const std::string&) const override { return false; }
};

/// The rest of the world, which doesn't mind.
struct Nobody final : FakePoliceManager,
                      IWaterManager,
                      IVoidZoneManager,
                      IStatusEffectManager,
                      IBattlefieldManager,
                      ICampManager,
                      IAchievementManager,
                      IVFXManager {
    WaterInteraction GetWaterInteraction(Vec3) const override { return {}; }
    bool IsInWater(Vec3) const override { return false; }
    void AddBounds(const Bounds&) override {}
    float GetWorldOceanLevel() const override { return -1000; }
    float GetOutOffset() const override { return 0; }
    void ToggleUnderwaterEffect(bool) override {}
    void CreateRoundVoidZone(int, VoidZoneType, Vec3, float) override {}
    void CreateBoxVoidZone(int, VoidZoneType, Vec3, Quat, Vec3) override {}
    void ProcessBoxZone(int, VoidZoneType, Vec3, Quat, Vec3) override {}
    void AddStatus(const std::string&, int, int) override {}
    void RemoveStatusEffect(int) override {}
    void RemoveAllTargetStatusEffects(int) override {}
    const StatusEffectInfo* GetInfo(const std::string&) const override { return nullptr; }
    void RegisterSource(int, BfSourceType, Vec3, float) override {}
    std::vector<BattlefieldMemberInfo> GetBattlefieldMembers(int) const override { return {}; }
    void ResetAllBattlefields() override {}
    int GetBattlefieldsCount() const override { return 0; }
    bool IsPlayerFightInCamp() const override { return true; }
    void SendNPCHitFact(const Zan::Common::FactManager::HitNPCContainer&) override {}
    void NPCBecameSmart(int) override {}
    void SendEvent(AchievementType, float) override {}
    void EmitEffect(const VFXParameters&) override {}
    void PlayEffect(const VFXParameters&) override {}
    void StopEffect(const VFXParameters&) override {}
};
struct Screen final : IDefaultUIController {
    void OnOpen() override {}
    void OnClose() override {}
    void OnFocus() override {}
    void OnFocusLost() override {}
    void OnClosedByBackButton() override {}
    void ToggleInteractButton(bool) override {}
    void ChangeInteractButtonType(InteractButtonType) override {}
    void ToggleAerostatButton(AerostatButtonType) override {}
    void ToggleParachuteButton(bool) override {}
    void ToggleSelfieStickButton(bool) override {}
    void SetCrosshairScatter(float) override {}
    void ActivateHitMark(bool) override {}
    void OnScreenClick(Vec3) override {}
};
/// Each shot of a gun is heard once.
struct Ears final : FakeSoundManager {
    using FakeSoundManager::Play;
    std::string awaited;
    std::vector<double> shots;  // s
    const Time* time = nullptr;
    int Play(const std::string& sound, Vec3, const Object*, float) override {
        if (sound == awaited) shots.push_back(time->Now());
        return NoPlayback;
    }
};
/// Whatever is hit, the range notes it.
struct Dialer final : IUniversalDialer {
    ShootingRangeManager* range = nullptr;
    void* Dial(const std::type_info& capability, int) const override {
        for (const TypedPointer& each : AsEachType(dynamic_cast<void*>(range), typeid(*range))) {
            if (*each.type == capability) return each.object;
        }
        return nullptr;
    }
};

struct Result {
    float damage = 0;  // a second
    float hits = 0;    // share
    float clip = 0;    // s
};

class FiringRange {
public:
    FiringRange() : test(trigger, pockets, eyes, mode, skills, nobody, screen, ears, dialer, player) {
        World& world = test.world;
        world.AddSystem<Graphics>(test.files, world.GetTime(), nullptr);
        world.AddSystem<Physics>(*world.GetAssets().Get<PhysicsSettings>("Game"));
        ears.time = &world.GetTime();
        player.presenter = &body;
        player.position = {0, 0, -1000};
        skills.database = &database;
        test.Start<IPoolManager>();
        StartFromGame<IExplosionManager>("Battle", "ExplosionManager");
        StartFromGame<IPlayerShootManager>("Battle", "PlayerShootManager");
        test.Start<INPCShootManager>();
        test.scene.Create(DefaultMuzzle);
        range = &test.Start<ShootingRangeManager>("{defaultMuzzle: 'DefaultMuzzle'}");
        eyes.range = dialer.range = range;
        range->playerShootAction = [this](float value) { trigger.Pull(value); };
        range->changeWeaponAction = [this](const IWeapon& weapon) { pockets.Hold(weapon); };
        range->changeWeaponModelAction = [this](Object& muzzle) {
            PlayerEventParametrs parametrs;
            parametrs.MuzzleParametrs.NewMuzzle = &muzzle;
            player.RaiseEvent<PlayerChangeWeaponModelEvent>(parametrs);
        };
        constexpr int Ground = 1, Person = 15, BodyPart = 16;  // see data/layers
        AddTarget(BodyPart);                                   // for bullets
        AddTarget(Person);                                     // for blasts
        AddBox(Ground, {0, -1.7f, 0}, {400, 1, 400});          // for grenades
    }

    IDatabaseManager& Database() { return database; }

    /// "Pistol/Damage=3"
    void Train(const std::string& wish) {
        const size_t equals = wish.find('=');
        const std::string stat = "Stat/" + wish.substr(0, equals);
        database.GetInfo<Zan::Common::Stats::StatTypeInfo>(stat);  // throws when there is no such thing
        char* end = nullptr;
        skills.levels[stat] = std::strtof(wish.c_str() + equals + 1, &end);
        if (*end || end == wish.c_str() + equals + 1) throw std::invalid_argument(wish + ": a level is a number");
    }

    /// Why the gun that was tried last was fired from a mere point; empty: it wasn't.
    const char* Lack(const IWeapon& gun) const {
        if (!gun.Values().gameplayModelPrefab) return "  (no model)";
        return range->GetMuzzle().Name() == DefaultMuzzle ? "  (its model has no muzzle)" : "";
    }

    /// One clip of the player's, or some seconds of everybody else's bursts.
    Result Try(const IRangeWeapon& gun, OwnerWeaponType owner, float distance) {
        constexpr float Patience = 20, Flight = 4;  // s
        test.world.GetRandom().Seed(1);
        range->SetRange(distance);
        range->SetCurrentWeapon(gun, owner);
        test.Run(1.5f);  // its scatter is back, and the one before has landed
        range->ResetResult();
        ears.awaited = gun.Range().shootSound;
        ears.shots.clear();
        const auto& held = dynamic_cast<const IRangeWeapon&>(*range->GetCurrentWeapon()).Range();
        const auto clip = static_cast<size_t>(held.cartridgeClipSize);
        range->StartShoot(Patience, false, -1);
        const bool isPlayers = owner != OwnerWeaponType::NPC;
        while (range->GetShootTime() < Patience && (!isPlayers || ears.shots.size() < clip)) test.Run(Time::Step);
        range->StopShoot();
        const size_t shots = ears.shots.size();
        if (shots == 0) return {};
        test.Run(Flight);
        Result result;
        result.clip = static_cast<float>(ears.shots[shots - 1] - ears.shots[0]) + 1 / held.fireRate;
        const float time = isPlayers ? result.clip : Patience;
        result.damage = range->GetResultedDamage() / time;
        result.hits = static_cast<float>(range->GetResulterShootCount()) /
                      static_cast<float>(shots * static_cast<size_t>(held.bulletsCount));
        return result;
    }

private:
    template <class T>
    void StartFromGame(const std::string& file, const char* manager) {
        test.Start<T>(test.files.Read("templates/Mission/" + file + ".json5").Find(manager)->Write().c_str());
    }
    /// As large as a man, with the middle of his chest where all aim.
    void AddTarget(int layer) {
        Object& target = AddBox(layer, {0, -0.35f, 0}, {0.5f, 1.7f, 0.35f});
        target.Add<ShootingRangeTarget>();
        target.Add<Hittable>();
    }
    Object& AddBox(int layer, Vec3 center, Vec3 size) {
        Object& object = test.scene.Create("Target");
        object.SetLayer(layer);
        auto& box = object.Add<BoxCollider>();
        box.SetCenter(center);
        box.SetSize(size);
        return object;
    }

    static constexpr const char* DefaultMuzzle = "DefaultMuzzle";

    Trigger trigger;
    Pockets pockets;
    Eyes eyes;
    Mode mode;
    Skills skills;
    Nobody nobody;
    Screen screen;
    Ears ears;
    Dialer dialer;
    FakePlayerManager player;
    TestContext test;
    FakePlayerPresenter body{test.scene.Create("Player")};
    IDatabaseManager& database = test.Start<IDatabaseManager>();
    ShootingRangeManager* range = nullptr;
};

/// Damage a second that a gun of the player should do, by its kind and by the level at which it is sold; 0: nobody
/// knows.
float Wanted(const WeaponInfo& gun) {
    constexpr float Tiers[] = {60, 77, 98, 126, 161};
    constexpr struct {
        const char* kind;
        float share;
    } Kinds[] = {{"/Pistol/", 0.9f},    {"/SMG/", 1.2f},        {"/Rifle/", 1.1f},      {"/Shotgun/", 1.5f},
                 {"/MachineGun", 1.7f}, {"/RocketLauncher", 1}, {"/GrenadeLauncher", 1}};
    for (const auto& each : Kinds) {
        const size_t tier = static_cast<size_t>(gun.mascotOwnerMechanicLevelRequired);
        if (gun.GetName().find(each.kind) != std::string::npos && tier < std::size(Tiers))
            return Tiers[tier] * each.share;
    }
    return 0;
}
float Wanted(const RangeNPCWeaponInfo& gun) {
    constexpr struct {
        const char* name;
        float damage;
    } People[] = {{"NPCWeapon/Glock", 9},
                  {"NPCWeapon/T4", 16.7f},
                  {"NPCWeapon/Revolwer", 11.7f},
                  {"NPCWeapon/AK-47", 21.2f},
                  {"NPCWeapon/AK-47-Accurate", 25.9f},
                  {"NPCWeapon/AK-47-Accurate-Strong", 35.3f}};
    for (const auto& each : People) {
        if (gun.GetName() == each.name) return each.damage;
    }
    return 0;
}

template <class Gun>
void Print(FiringRange& range, OwnerWeaponType owner, const char* wantedPart) {
    constexpr float Distances[] = {5, 25, 50};  // m
    for (const Gun* const gun : range.Database().GetAllInfoByType<Gun>()) {
        if (wantedPart && gun->GetName().find(wantedPart) == std::string::npos) continue;
        if (gun->damage == 0) continue;  // it lifts things
        try {
            std::printf("%-38s", gun->GetName().c_str());
            const float wanted = Wanted(*gun);
            wanted > 0 ? std::printf("%7.0f", wanted) : std::printf("%7s", "-");
            float near = 0, clip = 0;
            for (const float distance : Distances) {
                const Result result = range.Try(*gun, owner, distance);
                std::printf("%8.0f %3.0f%%", result.damage, result.hits * 100);
                if (distance == Distances[0]) near = result.damage, clip = result.clip;
            }
            std::printf("%7.1f s", clip);
            const float off = wanted > 0 ? near / wanted - 1 : 0;
            if (std::fabs(off) > 0.2f) std::printf("  %+.0f %%", off * 100);
            std::printf("%s\n", range.Lack(*gun));
        } catch (const std::exception& failure) {
            std::printf("  %s\n", failure.what());
        }
    }
}

}  // namespace

int main(int count, char** arguments) try {
    const char* part = nullptr;
    FiringRange range;
    for (int i = 1; i < count; ++i) {
        std::strchr(arguments[i], '=') ? range.Train(arguments[i]) : void(part = arguments[i]);
    }
    std::printf("%-38s%7s%13s%13s%13s%9s\n", "damage a second, hits", "wanted", "5 m", "25 m", "50 m", "clip");
    Print<RangeWeaponInfo>(range, OwnerWeaponType::Player, part);
    Print<RangeNPCWeaponInfo>(range, OwnerWeaponType::NPC, part);
} catch (const std::exception& failure) {
    std::fprintf(stderr, "%s\n", failure.what());
    return 1;
}
