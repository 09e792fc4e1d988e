#include <algorithm>
#include <array>
#include <cmath>
#include <cstdio>
#include <deque>
#include <optional>

#include "combat/targetmark/ITargetMarkManager.h"
#include "combat/weapon/WeaponInfo.h"
#include "core/ScriptCommands.h"
#include "devtools/drive/DrivingHands.h"
#include "devtools/drive/FlyingHands.h"
#include "devtools/drive/LineOnMap.h"
#include "devtools/duel/FightingHands.h"
#include "devtools/play/GameHands.h"
#include "devtools/walk/TurnView.h"
#include "devtools/walk/WalkingFeet.h"
#include "engine/base/Log.h"
#include "engine/input/Input.h"
#include "engine/math/Scalar.h"
#include "engine/navigation/Navigation.h"
#include "engine/objects/FindShown.h"
#include "engine/objects/Search.h"
#include "engine/physics/Physics.h"
#include "engine/render/surfaces/SpriteView.h"
#include "engine/ui/testing/ScreenProbe.h"
#include "movement/swimming/ISwimmingPlayerActor.h"
#include "player/actors/ICurrentActorProcessor.h"
#include "player/actors/IPlayerActorWithVehicle.h"
#include "quests/dialog/IDialogView.h"
#include "quests/questmanager/IQuestManager.h"
#include "quests/questmanager/IQuestStarter.h"
#include "services/content/IDatabaseManager.h"
#include "vehicles/air/IAircraftPlayerActor.h"
#include "vehicles/air/IHelicopterPlayerActor.h"
#include "vehicles/car/IGoToCarPlayerActor.h"
#include "vehicles/tank/ITankPlayerActor.h"
#include "world/jumper/SimpleJumper.h"
#include "world/map/IMapManager.h"

namespace Vontra::Zan::Mission::Duel {

/// Lets scripts play a quest as a person would who does what the marks on his screen tell him: `play 300` goes, drives,
/// fights, shoots and collects until it has ended, fails if it is lost or takes longer than 300 s, and tells how long
/// each task took. `play at DriveToPointTask 60` does so until it is that task's turn. With `play anyway` the script
/// goes on when he loses. `marks` tells what is marked.
class PlayCommand final : public ScriptCommands {
    COMPONENT()
    float FIELD(cruising, 18, "m/s");
    float FIELD(turning, 7, "m/s");  // before a corner
    LayerMask FIELD(vehicles);
    LayerMask FIELD(obstacles);
    LayerMask FIELD(covers);  // what he can't see through

    FighterNeighbours neighbours;
    Inject<Player::IPlayerManager> playerManager;
    Inject<ICurrentActorProcessor> currentActorProcessor;
    Inject<ITargetMarkManager> targetMarkManager;
    Inject<IQuestManager> questManager;
    Inject<IQuestStarter> questStarter;
    Inject<IDialogView> dialogView;
    Inject<Map::IMapManager> mapManager;
    Inject<Navigation> navigation;
    Inject<IDatabaseManager> databaseManager;

    std::optional<FightingHands> fists;
    std::optional<WalkingFeet> feet;
    std::optional<DrivingHands> wheel;
    std::optional<GameHands> games;
    std::optional<FlyingHands> wings;
    HeldKeys fingers;  // all that is neither fight, walk nor drive
    HeldKeys tools;    // for the vehicle

    bool isCalm = false, isTied = false, isHeldUp = false;
    double nextStep = 0, lastDetour = -99;  // s
    int detours = 0;                        // one soon after the other
    Vec3 lastStep;
    std::string quest, task;
    double start = -1, taskStart = 0;          // s
    Vec3 taskPlace;                            // where he was then, or now waits
    std::optional<Vec3> ownVehicle;            // where he last drove, since then
    double nextLook = 0, lastFoe = -9;         // s
    double nextZoneLook = 0, nextPadLook = 0;  // s
    Ref<Object> disc;                          // of the circle on his map
    std::optional<Vec3> jumpPad;
    double lastHurt = -9;  // s
    float healthLost = 0, lastHealth = 0;
    QuestTimer clock;            // as he has last seen it
    float vehicleHealth = 0;     // %, when he last drove
    bool wasLocked = false;      // in his vehicle, until he brought it where it belongs
    std::vector<Vec3> shortcut;  // to where he drives, empty if the road is as good
    double nextPlan = 0;         // s
    std::deque<Vec3> trail;      // of the car that he follows, the newest first

    void PostResolved() override {
        feet.emplace(WalkingFeet::Surroundings{GetWorld(), *playerManager, *neighbours.camera, *navigation});
        games.emplace(GetWorld());
        const DrivingHands::Surroundings street{GetWorld(), *playerManager, *currentActorProcessor, obstacles};
        wheel.emplace(street);
        wings.emplace(street);
        questManager->AddListener<QuestFinishedEvent>(On<&PlayCommand::OnQuestFinished>(this));
        Add("play", [this](ScriptWords& words) {
            isCalm = words.TakeIf("anyway");
            const std::string goal = words.TakeIf("at") ? words.Text() : "";
            return Play(goal, words.Number());
        });
        Add("marks", [this](ScriptWords&) { TellMarks(); });
    }
    void OnQuestFinished(const QuestEventParameters& end) {
        if (start < 0) return;
        TellTask();
        char text[160];
        std::snprintf(text, sizeof text,
                      "%s is %s after %.0f s, he has lost %.0f health, the clock says %.0f s, %.0f stars",
                      end.QuestName.c_str(), end.IsCompleted ? "won" : "lost", GetTime().UnscaledNow() - start,
                      healthLost, clock.TimeLeft, std::ceil(clock.StarsCount));
        LogInfo(text);
        if (vehicleHealth > 0) LogInfo("his vehicle had " + std::to_string(RoundToInt(vehicleHealth)) + " % left");
        quest = end.IsCompleted ? "" : end.QuestName;
    }
    void TellTask() const {
        char text[160];
        const Vec3 me = playerManager->GetPlayerPosition();
        std::snprintf(text, sizeof text, "%-32s %4.0f s, at %.0f %.0f %.0f", task.c_str(),
                      GetTime().UnscaledNow() - taskStart, me.x, me.y, me.z);
        LogInfo(text);
    }

    CommandState Play(const std::string& goal, float seconds) {
        const double now = GetTime().UnscaledNow();
        if (start < 0) {
            if (!questManager->IsQuestActive()) return Fail("no quest runs");
            start = taskStart = now;
            taskPlace = playerManager->GetPlayerPosition();
            task = questStarter->GetCurrentTaskName();
            quest.clear();
            healthLost = vehicleHealth = 0;
            clock = {};
        }
        if (const auto timer = questManager->GetQuestTimer()) clock = *timer;
        const std::string current = questStarter->GetCurrentTaskName();
        if (!current.empty() && current != task) {
            TellTask();
            task = current;
            taskStart = now;
            taskPlace = playerManager->GetPlayerPosition();
            trail.clear();
            ownVehicle.reset();
        }
        const bool isOver = !questManager->IsQuestActive() || current == goal;
        if (!isOver && now - start < seconds) {
            Act(now);
            return CommandState::Waiting;
        }
        LetGo();
        start = -1;
        if (!isOver) {
            TellTask();
            TellMarks();
            return Fail("the quest goes on, it is the turn of " + current);
        }
        if (!quest.empty()) return Fail("he has lost " + quest);
        return CommandState::Done;
    }
    CommandState Fail(const std::string& why) const {
        if (!isCalm) throw ScriptError(why);
        LogWarning(why);
        return CommandState::Done;
    }
    void TellMarks() const {
        for (const auto& [type, at] : targetMarkManager->GetShownMarks()) {
            LogInfo("marked " + type + " at " + std::to_string(RoundToInt(at.x)) + " " +
                    std::to_string(RoundToInt(at.y)) + " " + std::to_string(RoundToInt(at.z)));
        }
    }
    void LetGo() {
        games->LetGo();
        LeaveTheStreet();
        Press({});
    }
    void LeaveTheStreet() {
        if (fists) fists->LetGo();
        fists.reset();
        feet->LetGo();
        wheel->LetGo();
        wings->LetGo();
        tools.HoldOnly(GetWorld().Get<engine::Input>(), {});
    }
    void Press(const std::vector<Key>& keys) { fingers.HoldOnly(GetWorld().Get<engine::Input>(), keys); }

    void Act(double now) {
        const float health = playerManager->GetPlayerHP();
        if (health < lastHealth) lastHurt = GetTime().Now();
        healthLost += Max(0, lastHealth - health);
        lastHealth = health;
        if (games->IsPlaying()) {
            LeaveTheStreet();
            Press({});
            return games->Frame();
        }
        games->LetGo();
        if (task == "GuidedShopTask") {
            LeaveTheStreet();
            FollowHint(now);
        } else if (task == "WaitEndTutorialTask") {
            LeaveTheStreet();
            // He knows all that. What a hint has opened hides the next one.
            const Key key = FindShown(GetWorld(), "WeaponSelector") ? Key::Tab : Key::T;
            Press(std::fmod(now, 1) < 0.1 ? std::vector{key} : std::vector<Key>());
        } else if (dialogView->IsActive() || GetTime().Scale() == 0) {
            LeaveTheStreet();
            const bool isHint = FindShown(GetWorld(), "TutorialOverlay/DescriptionPanel");
            const bool isInMetro = FindShown(GetWorld(), "MetroBar/GetOut");
            // Talks and hints go on, menus end.
            const Key key = dialogView->IsActive() ? Key::Enter
                            : isHint               ? Key::MouseLeft
                            : isInMetro            ? Key::M
                                                   : Key::Escape;
            Press(std::fmod(now, 0.6) < 0.1 ? std::vector{key} : std::vector<Key>());
        } else if (Is<IGoToCarPlayerActor>()) {  // who moves changes his mind
            LeaveTheStreet();
            Press({});
        } else if (Is<IAircraftPlayerActor>()) {
            const auto goal = Marked("");
            goal ? wings->FlyTo(*goal) : wings->LetGo();
        } else if (Is<IHelicopterPlayerActor>()) {
            Hover();
        } else if (playerManager->IsPlayerCarDrive()) {
            if (fists) fists->LetGo();
            feet->LetGo();
            Drive();
        } else {
            wheel->LetGo();
            wings->LetGo();
            GoOnFoot();
        }
    }

    template <class Mode>
    bool Is() const {
        return dynamic_cast<const Mode*>(currentActorProcessor->GetCurrentActor());
    }

    /// He presses the key that it names; in the market that is always Enter.
    void FollowHint(double now) {
        const ScreenProbe screen(GetWorld());
        const std::string name = screen.IsShown("DescriptionKeys") ? screen.Text("DescriptionKeys") : "Enter";
        const EnumNames::Member* const key = NamesOf(Key()).Find(name);
        const bool presses = key && std::fmod(now, 1) < 0.1;
        Press(presses ? std::vector{static_cast<Key>(key->value)} : std::vector<Key>());
    }

    // What he sees.

    std::optional<Vec3> Nearest(const std::vector<Vec3>& places) const {
        const Vec3 me = playerManager->GetPlayerPosition();
        const auto nearest = std::ranges::min_element(places, {}, [&](Vec3 each) { return Distance(each, me); });
        return nearest == places.end() ? std::nullopt : std::optional(*nearest);
    }
    std::vector<Vec3> AllMarked(const std::string& type) const {
        std::vector<Vec3> places;
        for (const ShownMark& each : targetMarkManager->GetShownMarks()) {
            if (each.Type == type) places.push_back(each.Position);
        }
        return places;
    }
    std::optional<Vec3> Marked(const std::string& type) const { return Nearest(AllMarked(type)); }
    /// The circle on his map that he has to keep to: those in which the police look for him are faint.
    Object* FindDisc() const {
        const Object* const first = FindShown(GetWorld(), "Circle(Clone)");
        if (!first) return nullptr;
        for (SpriteView* const each : ComponentsBelow<SpriteView>(*first->Parent())) {
            if (each->Owner().Name() == first->Name() && each->Shade().a == 1) return &each->Owner();
        }
        return nullptr;
    }
    std::optional<FightingHands::Circle> Zone() {
        if (IsDue(nextZoneLook)) disc = FindDisc();
        if (!disc) return {};
        return FightingHands::Circle{disc->Pose().Position(), disc->Pose().LocalScale().x};
    }
    /// He looks round a few times a second: that takes long in a whole city.
    bool IsDue(double& next) const {
        constexpr double Between = 0.3;  // s
        const double now = GetTime().UnscaledNow();
        if (now < next) return false;
        next = now + Between;
        return true;
    }
    /// Where he fights. Who has a rifle stays where he is while they are far away.
    std::optional<FightingHands::Circle> Post() {
        constexpr float Step = 12;  // m
        if (const auto zone = Zone()) return zone;
        const auto enemy = Marked("EnemyTarget");
        const bool isFar = enemy && Distance(*enemy, playerManager->GetPlayerPosition()) > Far;
        if (!isFar || fists->Reach() < Rifle) return {};
        return FightingHands::Circle{taskPlace, Step};
    }
    std::optional<Vec3> Thing(const std::string& name) const {
        std::vector<Vec3> places;
        for (const Object* const each : AllRoots(GetWorld())) {
            if (each->IsActiveInHierarchy() && each->Name().find(name) != std::string::npos)
                places.push_back(each->Pose().Position());
        }
        return Nearest(places);
    }
    /// In sight.
    std::optional<Vec3> JumpPad() {
        constexpr float Sight = 80, Step = 2;  // m
        if (!IsDue(nextPadLook)) return jumpPad;
        const Vec3 me = playerManager->GetPlayerPosition();
        std::vector<Vec3> places;
        for (const Object* const root : AllRoots(GetWorld())) {
            ForEachComponent<SimpleJumper>(*root, Inactive::Skipped, [&](auto& each) {
                const Vec3 place = each.Pose().Position();
                if (std::fabs(place.y - me.y) < Step && Distance(place, me) < Sight) places.push_back(place);
            });
        }
        return jumpPad = Nearest(places);
    }

    // On foot.

    static constexpr float Floor = 2.5f;          // m
    static constexpr float Rifle = 50, Far = 14;  // m: its reach, and from where on it is better to wait
    static constexpr double Patience = 15;        // s, for someone to show himself

    /// The moods in which any of them winds up for something that one can run away from.
    static std::vector<std::string> BossWarnings() {
        return {"Draw",  "Scrape", "Scrape3", "Crouch", "Jump",   "Stamp", "Stamp3",
                "Smash", "Sweep",  "Rockets", "Salvo",  "Salvo3", "Rev"};
    }
    void GoOnFoot() {
        wasLocked = false;
        if (const auto load = Marked("Aerostat")) {  // he has a gun for balloons, and nothing to fight with
            if (fists) fists->LetGo();
            fists.reset();
            return Lift(*load);
        }
        const double now = GetTime().Now();
        const std::vector<Key> draws = std::fmod(now, 0.6) < 0.1 ? std::vector{Key::Q} : std::vector<Key>();
        if (HasBetterWeapon()) {
            if (fists) fists->LetGo();
            feet->LetGo();
            return Press(draws);
        }
        if (!fists) {
            fists.emplace(GetWorld(), neighbours, vehicles, 0.3f, BossWarnings());
        }
        if (now >= nextLook) {
            nextLook = now + 0.3;
            const float far = Max(45, fists->Reach());  // m
            const bool isAttacked = now - lastHurt < 3;
            const bool isOnHisWay = task == "MoveToTask" || task.starts_with("GetInto");  // he runs past quarrels
            const bool isSent = Marked("EnemyTarget") || Marked("BossTarget");
            const float near = isAttacked || isSent ? far : isOnHisWay ? 0 : 14;  // m
            if (!Is<ISwimmingPlayerActor>() && fists->SeesFoe(near)) lastFoe = now;
        }
        const auto boss = Marked("BossTarget");
        if (now - lastFoe < (boss ? 4 : 0.5)) {  // s; nobody runs after a giant at once
            feet->LetGo();
            Press({});
            fists->StayIn(Post());
            return fists->Frame();
        }
        constexpr float OnMap = 80;  // m
        const float reach = fists->Reach();
        const auto carrier = task == "CollectItemFromCustomNPCTask" ? fists->NearestFoe(OnMap) : std::nullopt;
        fists->LetGo();
        fists.reset();
        if (const auto parcel = Marked("QuestItemTarget")) return Go(*parcel);
        if (carrier) return Go(*carrier);
        if (ownVehicle && task == "ManagePDOTask") return GetIn(*ownVehicle);  // it has thrown him off
        if (const auto prop = Marked("QuestRedTarget")) return Shoot(*prop, reach);
        if (const auto enemy = boss ? boss : Marked("EnemyTarget")) {
            if (Zone()) return Go(*enemy);  // to that edge of it
            const Vec3 me = playerManager->GetPlayerPosition();
            const bool isBelow = enemy->y < me.y - Floor && enemy->y < Floor;  // not on another roof
            const bool isPatient = now - lastFoe < Patience || GetTime().UnscaledNow() - taskStart < Patience;
            const bool waits = !boss && reach >= Rifle && Distance(*enemy, me) > Far && isPatient;
            if (!waits && (isBelow || feet->CanReach(*enemy))) return Go(*enemy);
            if (!feet->CanReach(taskPlace)) taskPlace = me;  // then he was in the air, or has fallen since
            const Vec3 post = reach >= Rifle ? Lookout(*enemy) : taskPlace;
            if (Distance(post, me) > 2) return Go(post);
            feet->LetGo();
            return Press({});
        }
        if (const auto goal = Marked("")) {
            const bool isVehicle = task.starts_with("GetInto") || task == "DriveToPointTask";
            return isVehicle ? GetIn(*goal) : Go(*goal);
        }
        if (const auto parcel = Thing("parcel")) return Go(*parcel);
        const auto zone = Zone();
        if (zone && Distance(zone->middle.Flat(), playerManager->GetPlayerPosition().Flat()) > zone->radius / 2)
            return Go(zone->middle);
        feet->LetGo();
        Press({});
    }
    /// Whoever doesn't see his enemy from his post goes nearer, and aside, as far as the floor leads.
    Vec3 Lookout(Vec3 enemy) const {
        constexpr float Far = 10;   // m
        constexpr double Stay = 8;  // s
        constexpr std::array Sides{0.0f, 45.0f, -45.0f, 90.0f, -90.0f};
        const NavMesh* const ground = navigation->Mesh();
        const auto turn = static_cast<size_t>(GetTime().Now() / Stay) % Sides.size();
        const Vec3 way = Quat::Euler(0, Sides[turn], 0) * (enemy - taskPlace).Flat().Normalized();
        return ground ? ground->Step(taskPlace, taskPlace + way * Far) - way : taskPlace;  // not to the edge
    }
    /// What he would rather have in his hand: a gun with bullets before a blade, and of those the dearest; launchers
    /// hurt himself, too. Things don't come to him: for them he takes the one that reaches farthest.
    int WorthOf(const EquippedWeaponStuff& weapon) const {
        constexpr int Loaded = 1'000'000;
        const auto& info = databaseManager->GetInfo<WeaponInfo>(weapon.WeaponName);
        if (!weapon.Ammo.HasAmmo) return info.currencyPrice;
        const auto* const gun = task == "ManagePDOTask" ? dynamic_cast<const RangeWeaponInfo*>(&info) : nullptr;
        const int price = gun ? RoundToInt(gun->maxRange) : info.currencyPrice;
        const bool isLoaded = weapon.Ammo.CartridgeAmmo + weapon.Ammo.TotalAmmo > 0;
        return !isLoaded ? -1 : weapon.Slot == WeaponSlot::Launcher ? 0 : Loaded + price;
    }
    bool HasBetterWeapon() const {
        const auto weapons = neighbours.inventory->GetAllEquippedWeaponsStuffs();
        const auto held = static_cast<size_t>(neighbours.inventory->GetCurrentWeaponIndex());
        return held < weapons.size() && std::ranges::any_of(weapons, [&](const EquippedWeaponStuff& each) {
                   return WorthOf(each) > WorthOf(weapons[held]);
               });
    }
    void Go(Vec3 goal) {
        Press({});
        const Vec3 me = playerManager->GetPlayerPosition();
        if (const auto zone = Zone()) {
            const Vec3 way = (goal - zone->middle).Flat();
            const bool isOutside = way.Length() > zone->radius;
            if (isOutside) goal = zone->middle.Flat() + way.Normalized() * zone->radius * 0.8f + Vec3::Up() * me.y;
            if (isOutside && Distance(goal, me) < 1) return feet->LetGo();
        }
        const bool isHigh = !Is<ISwimmingPlayerActor>() && (std::fabs(goal.y - me.y) > Floor || goal.y > Floor);
        if (isHigh && !feet->CanReach(goal)) {
            if (const auto pad = JumpPad()) goal = *pad;
        }
        feet->StepTo(goal, Distance(goal, me) > 8);
        if (IsHeldUp(me)) {
            feet->LetGo();
            Press({detours % 2 == 1 ? Key::D : Key::A, Key::S});
        }
    }
    /// By something that his map doesn't know: he walks round it, farther each time, on one side and then on the other.
    bool IsHeldUp(Vec3 me) {
        constexpr double Soon = 8;  // s
        const double now = GetTime().Now();
        if (now < nextStep) return isHeldUp;
        isHeldUp = !isHeldUp && now - nextStep < 0.5 && Distance(me, lastStep) < 0.4f;
        if (isHeldUp) {
            detours = now - lastDetour < Soon + detours ? detours + 1 : 1;
            lastDetour = now;
        }
        nextStep = now + (isHeldUp ? detours : 1);
        lastStep = me;
        return isHeldUp;
    }
    void GetIn(Vec3 vehicle) {
        constexpr float Near = 8, Beside = 3, Reach = 5;  // m; he may come past others
        const Vec3 me = playerManager->GetPlayerPosition();
        const bool isOnBoard = FindShown(GetWorld(), "SkateboardControls/InteractButton");
        const float distance = Distance(vehicle.Flat(), me.Flat());
        // Between the two he would only get into his own again.
        const bool leftAnother = ownVehicle && Distance(*ownVehicle, vehicle) > 1 && Distance(*ownVehicle, me) < Reach;
        if (leftAnother) return Go(vehicle + (vehicle - *ownVehicle).Flat().Normalized() * Reach);
        const bool isNear = distance < (isOnBoard ? Beside : Near);
        if (!isNear || !(isOnBoard || FindShown(GetWorld(), "StreetControls/Interact"))) return Go(vehicle);
        feet->LetGo();
        Press(std::fmod(GetTime().Now(), 1) < 0.2 ? std::vector{Key::E} : std::vector<Key>());
    }
    /// From afar, since he may have to keep to a circle; then from near enough, and nearer if that doesn't help.
    void Shoot(Vec3 thing, float reach) {
        constexpr double Afar = 40;  // s
        const double now = GetTime().Now();
        const float near = std::fmod(now, 12) < 8 ? 12 : 3;
        constexpr float ArmsLength = 1.3f;  // m
        const bool isArmed = reach > ArmsLength;
        const bool isSure = Zone() || reach >= Rifle;
        const float sure = isSure ? reach : Max(reach / 2, ArmsLength);  // bullets are dear
        const float range = Min(sure, GetTime().UnscaledNow() - taskStart < Afar ? 80 : near);
        const float distance = Distance(thing, playerManager->GetPlayerPosition());
        if (distance > range) return Go(thing);
        feet->LetGo();
        if (!isArmed) {
            const bool strikes = AimError(thing) < 20 && std::fmod(now, 0.6) < 0.1;
            return Press(strikes ? std::vector{Key::MouseLeft} : std::vector<Key>());
        }
        std::vector<Key> keys{Key::MouseRight};
        if (AimError(PartInSight(thing)) < Min(1.5f, 20 / distance)) keys.push_back(Key::MouseLeft);
        Press(keys);
    }
    /// Of a lamp on a roof he sees the upper end only.
    Vec3 PartInSight(Vec3 thing) const {
        for (const float height : {0.4f, 1.5f, 3.0f}) {  // m
            const Vec3 part = thing + Vec3::Up() * height;
            if (!IsCovered(part)) return part;
        }
        return thing + Vec3::Up() * 0.4f;
    }
    bool IsCovered(Vec3 part) const {
        const Vec3 eye = neighbours.camera->GetShootRay().origin, way = part - eye;
        const auto hit = GetWorld().Get<Physics>().Raycast({eye, way.Normalized()}, way.Length(), covers);
        return hit && Distance(hit->point, part) >= 1;
    }
    /// Turns his view to it. Degrees that were missing.
    float AimError(Vec3 thing) {
        const Ray sight = neighbours.camera->GetShootRay();
        const Vec2 wanted = AnglesOf(thing - sight.origin), seen = AnglesOf(sight.direction);
        const Vec2 error(DeltaAngle(seen.x, wanted.x), wanted.y - seen.y);
        TurnView(GetWorld().Get<engine::Input>(), error);
        return error.Length();
    }
    /// Onto a balloon. If it is to be brought somewhere, he ties it to himself, and goes there.
    void Lift(Vec3 load) {
        constexpr float Near = 7, Lost = 20;  // m
        const float distance = Distance(load.Flat(), playerManager->GetPlayerPosition().Flat());
        const auto goal = task == "BringAerostatCarTo" ? Marked("") : std::nullopt;
        isTied = isTied && goal && distance < Lost;
        if (isTied) return Go(*goal);
        const Vec3 middle = load + Vec3::Up() * 0.8f;
        if (distance > Near || IsCovered(middle)) return Go(load);
        feet->LetGo();
        const bool presses = AimError(middle) < 2 && std::fmod(GetTime().Now(), 1) < 0.3;
        std::vector<Key> keys{Key::MouseRight};
        if (presses) keys.push_back(goal ? Key::B : Key::MouseLeft);
        isTied = presses && goal;
        Press(keys);
    }

    // In a vehicle.

    /// To the mark; without one he lands and gets out.
    void Hover() {
        const auto goal = Marked("");
        if (goal) wings->HoverTo(*goal);
        const bool getsOut = !goal && wings->Land() && std::fmod(GetTime().Now(), 1) < 0.2;
        Press(getsOut ? std::vector{Key::E} : std::vector<Key>());
    }

    void Drive() {
        const bool isCareful = task == "GetOutToPointTask";  // most of them mind every scratch
        const DrivingHands::Style style{isCareful ? 14 : cruising, isCareful ? 6 : turning, 3};
        const Vec3 me = playerManager->GetPlayerPosition();
        ownVehicle = me;
        const IPlayerActorWithVehicle& driver = *currentActorProcessor->GetCurrentActorWithVehicle();
        vehicleHealth = driver.GetVehicleHP() / driver.GetVehicleMaxHP() * 100;
        Repair(driver);
        if (const auto target = Marked("QuestRedTarget")) {
            if (task == "AvoidingChaseCarTask") return Flee(*target);
            if (Is<ITankPlayerActor>()) return Fire(*target);
            if (task == "ManagePDOTask") return RunDown();
            return Follow(*target);
        }
        const auto goal = Marked("");
        const float distance = goal ? Distance(goal->Flat(), me.Flat()) : 0;
        const bool isLocked = !questManager->IsCanInteractWithVehicle(driver.GetVehicleID());
        wasLocked = wasLocked || isLocked;
        constexpr float Around = 40;  // m, of the goal
        // A hint frames the way out.
        const bool isTold = goal && distance < Around && FindShown(GetWorld(), "TutorialOverlay/Frame/Ring");
        const bool isStopped = isCareful && distance < 9 && playerManager->GetPlayerVelocity().Length() < 0.5f;
        const bool isThere = goal && (distance < 7 || isStopped || isTold || (wasLocked && !isLocked));
        if (isThere && task != "DriveToPointTask") {
            const bool isMoving =
                Is<ITankPlayerActor>() ? playerManager->GetPlayerVelocity().Length() > 1 : wheel->Brake();
            const bool presses = !isMoving && std::fmod(GetTime().Now(), 1) < 0.2;
            return Press(presses ? std::vector{Key::E} : std::vector<Key>());
        }
        if (goal && Is<ITankPlayerActor>()) return Roll(HasShortcut(*goal, 0) ? shortcut : std::vector{*goal, me});
        Press({});
        const std::vector<Vec3> way = LineOnMap(GetWorld(), "QuestRoute");
        constexpr float Gap = 6;  // m, between the road and the goal
        const bool leadsThere = goal && !way.empty() && Distance(way.front().Flat(), goal->Flat()) < Gap;
        if (goal && HasShortcut(*goal, leadsThere ? LengthOf(way) : 0))
            return wheel->Steer(shortcut, {isCareful ? 9.0f : 14.0f, turning, 0});
        if (way.size() > 1 && (!goal || Distance(way.front().Flat(), me.Flat()) > 5)) return wheel->Steer(way, style);
        if (goal) return wheel->Steer({*goal, me}, {turning + 2, turning, 0});
        wheel->Brake();
    }
    /// As soon as it smokes.
    void Repair(const IPlayerActorWithVehicle& vehicle) {
        constexpr float Smokes = 0.4f;  // of its health
        const bool isNeeded = vehicle.GetVehicleHP() < vehicle.GetVehicleMaxHP() * Smokes;
        tools.Hold(GetWorld().Get<engine::Input>(), Key::K, isNeeded && std::fmod(GetTime().Now(), 2) < 0.1);
    }
    /// A tank's gun points where he looks.
    void Fire(Vec3 car) {
        constexpr float Range = 45;  // m
        const Vec3 me = playerManager->GetPlayerPosition();
        if (Distance(car, me) < Range) return ShootAt(car, Range);
        Roll(HasShortcut(car, 0) ? shortcut : std::vector{car, me});
    }
    /// A tank drives to where he looks.
    void Roll(const std::vector<Vec3>& way) {
        constexpr float Ahead = 10, Straight = 30;  // m, degrees
        const Vec3 me = playerManager->GetPlayerPosition();
        const auto isAhead = [&](Vec3 each) { return Distance(each.Flat(), me.Flat()) > Ahead; };
        const auto next = std::find_if(way.rbegin(), way.rend(), isAhead);
        const Vec3 goal = next == way.rend() ? way.front() : *next;
        Press(AimError(goal + Vec3::Up()) < Straight ? std::vector{Key::W} : std::vector<Key>());
    }
    static float LengthOf(const std::vector<Vec3>& way) {
        float length = 0;
        for (size_t i = 1; i < way.size(); ++i) length += Distance(way[i - 1].Flat(), way[i].Flat());
        return length;
    }
    /// The map knows the roads only, and some goals lie on open ground. `onRoads`: m, or 0 where none leads there.
    bool HasShortcut(Vec3 goal, float onRoads) {
        constexpr float Much = 1.6f, Near = 5;  // times as far; m
        const double now = GetTime().Now();
        if (now < nextPlan) return !shortcut.empty();
        nextPlan = now + 0.5;
        shortcut.clear();
        const NavMesh* const ground = navigation->Mesh("Car");
        const Vec3 me = playerManager->GetPlayerPosition();
        const auto start = ground ? ground->Nearest(me, 4) : std::nullopt;
        if (!start) return false;
        std::vector<Vec3> way = ground->FindPath(*start, goal);
        if (way.empty() || Distance(way.back().Flat(), goal.Flat()) > Near) return false;
        way.insert(way.begin(), me);
        if (onRoads > 0 && LengthOf(way) * Much > onRoads) return false;
        shortcut.assign(way.rbegin(), way.rend());
        return true;
    }
    /// He can't turn on the spot: he takes what lies ahead, or makes room first.
    void RunDown() {
        constexpr float Curve = 5, Behind = 30;  // m; what lies behind him is that much farther
        const Vec3 me = playerManager->GetPlayerPosition().Flat();
        const Vec3 ahead = (currentActorProcessor->GetPlayerRotation() * Vec3::Forward()).Flat().Normalized();
        const auto isInCurve = [&](Vec3 thing) {
            const Vec3 way = thing.Flat() - me, right = Cross(Vec3::Up(), ahead);
            return Distance(way, right * std::copysign(Curve, Dot(way, right))) < Curve;
        };
        const auto effort = [&](Vec3 thing) {
            const Vec3 way = thing.Flat() - me;
            return way.Length() + (1 - Dot(way.Normalized(), ahead)) / 2 * Behind + (isInCurve(thing) ? 1000 : 0);
        };
        const std::vector<Vec3> all = AllMarked("QuestRedTarget");
        const Vec3 best = *std::ranges::min_element(all, {}, effort);
        const auto room = navigation->Mesh("Car")->Nearest(me + ahead * 12, 4);
        const bool isInSea = !room || room->y < -0.3f;
        const Vec3 away = isInSea ? taskPlace : *room;
        wheel->Steer({isInCurve(best) ? away : best, me}, {12, 3.5f, 0, true});
    }
    /// To that one of some far places which leads away from it.
    void Flee(Vec3 hunter) {
        if (!mapManager->IsHaveUserMark()) {
            const std::vector<Vec3> places{{-419, 0, 190}, {440, 0, 60}, {25, 0, 400}, {220, 0, -366}, {-220, 0, -366}};
            const Vec3 me = playerManager->GetPlayerPosition();
            const auto lead = [&](Vec3 each) { return Min(Distance(each, me), 200) + Distance(each, hunter) * 0.5f; };
            mapManager->SetUserMark(*std::ranges::max_element(places, {}, lead));
        }
        wheel->Steer(LineOnMap(GetWorld(), "OwnRoute"), {28, 10, 3});
    }
    void ShootAt(Vec3 car, float range) {
        constexpr float HalfWidth = 1;  // m
        const float distance = Distance(car, playerManager->GetPlayerPosition());
        const bool isAimed = AimError(car + Vec3::Up()) < std::atan2(HalfWidth, distance) * ToDegrees;
        Press(isAimed && distance < range ? std::vector{Key::MouseLeft} : std::vector<Key>());
    }
    /// Where it went, and to there by whatever way is open.
    void Follow(Vec3 car) {
        constexpr float Near = 15, Leap = 30, Far = 100;  // m
        const Vec3 me = playerManager->GetPlayerPosition();
        if (!trail.empty() && Distance(trail.front(), car) > Leap) trail.clear();  // it is another one
        if (trail.empty() || Distance(trail.front(), car) > 2) trail.push_front(car);
        const auto nearest = std::ranges::min_element(trail, {}, [&](Vec3 each) { return Distance(each, me); });
        trail.erase(nearest + 1, trail.end());  // there he has been
        const float distance = Distance(car.Flat(), me.Flat());
        const bool shoots = task == "DestroyMoveCarTask";
        if (shoots) ShootAt(car, 35);       // out of the window
        const float gap = shoots ? 6 : 20;  // m, behind one that stands
        const float speed = shoots || task == "ChaseCarTask" ? Clamp((distance - gap) * 0.7f, 0.0f, 26.0f) : 25;  // m/s
        if (speed < 1) return static_cast<void>(wheel->Brake());
        std::vector<Vec3> way(trail.begin(), trail.end());
        const float lag = Distance(trail.back(), me), lead = LengthOf(way);
        const bool cutsOff = lag < Near && lead > Far && HasShortcut(car, lead);
        if (cutsOff) trail.assign(1, car);  // from now on he goes there at once
        const bool seesWay = lag > Near && HasShortcut(trail.back(), 0);
        if (seesWay) way.insert(way.end(), shortcut.begin(), shortcut.end());
        if (lag > Far && !seesWay) return FollowMap(trail.back());
        mapManager->RemoveUserMark();
        way.push_back(me);
        wheel->Steer(way, {speed, Min(speed, 9), 2});
    }
    /// To a place that is too far away to see how to get there.
    void FollowMap(Vec3 place) {
        if (!mapManager->IsHaveUserMark()) mapManager->SetUserMark(place);
        wheel->Steer(LineOnMap(GetWorld(), "OwnRoute"), {25, 9, 3});
    }
};

}  // namespace Vontra::Zan::Mission::Duel
