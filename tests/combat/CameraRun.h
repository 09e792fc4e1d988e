#pragma once

#include <functional>

#include "combat/camera/ICameraDummy.h"
#include "combat/camera/ICameraManager.h"
#include "combat/camera/behaviour/CameraBehaviourNames.h"
#include "combat/camera/behaviour/ICameraBehaviour.h"
#include "combat/weapon/IWeapon.h"
#include "core/container/GlobalContext.h"
#include "core/container/SceneContext.h"
#include "engine/math/Scalar.h"
#include "engine/objects/Scene.h"
#include "engine/objects/Search.h"
#include "engine/objects/World.h"
#include "engine/physics/Physics.h"
#include "engine/render/Graphics.h"
#include "engine/render/models/ModelView.h"
#include "engine/render/scenery/SceneryView.h"
#include "player/input/IInputManager.h"
#include "player/inventory/IInventoryManager.h"
#include "services/storage/IStorageManager.h"
#include "tests/TestContext.h"

/// Goes with the physics steps wherever the function of its time says.
class Guided final : public engine::Component {
    COMPONENT()
public:
    struct Place {
        engine::Vec3 position;
        engine::Quat rotation;
    };
    std::function<Place(float time)> way;
    float time = 0;  ///< s

private:
    void OnStep() override {
        time += engine::Time::Step;
        const Place place = way(time);
        Pose().SetPose(place.position, place.rotation);
    }
};

class CameraRun;

struct CameraCase {
    using Way = std::function<Guided::Place(float time)>;
    using Hands = std::function<void(CameraRun& run, float time)>;

    const char* name;
    Way way;
    float seconds;
    Hands hands;
    const char* mode = Vontra::CameraBehaviourNames::ThirdPersonCameraName;
    const char* config = "";
    const char* model = "player";
    float headHeight = 1.55f;  ///< m, of what must stay in sight
};

/// Sends a target through the main street of a running mission, and judges what the camera makes of it.
class CameraRun {
public:
    static constexpr engine::Vec3 Origin{700, 0, 0};  ///< of its street, far from all else in the city

    explicit CameraRun(engine::World& world)
        : world(world),
          camera(Vontra::SceneContext::Instance(world).GetBean<Vontra::ICameraManager>()),
          input(Vontra::SceneContext::Instance(world).GetBean<Vontra::IInputManager>()),
          scene(engine::FindComponentAnywhere<Vontra::SceneContext>(world)->Owner().GetScene()),
          target(scene.Create("Target")) {
        target.Add<engine::ModelView>().Properties().SetColor("_Color", {1, 1, 1});
        scene.Find("MissionCanvas")->SetActive(false);
        camera.SetFollowTarget(&target, false);
        obstacles.Pose().SetPosition(Origin);
        AddStreet();
        // A gate 1.4 m wide, and a roof over it.
        AddContainer({-1.95f, 0, 85}, 0);
        AddContainer({1.95f, 0, 85}, 0);
        AddContainer({0, 2.6f, 85}, 90);
    }
    /// Begins a case; the camera looks along its way.
    void Start(const CameraCase& each) {
        Look({});
        headHeight = each.headHeight;
        auto& view = *engine::FindComponent<engine::ModelView>(target);
        view.SetModel(each.model);
        Begin(each.way);
        // The dialog cuts, and so does the next one, which goes on with the view from before it.
        Vontra::SceneContext::Instance(world).GetBean<Vontra::ICameraDummy>().SetPosture({{}, each.way(0).rotation});
        camera.SetMode(Vontra::CameraBehaviourNames::DialogCameraName);
        camera.SetMode(each.mode, each.config);
    }
    void Play(const CameraCase& each, float frameRate, const std::function<void(float time)>& eachFrame = {}) {
        Run(0.5f, frameRate);  // until the clock knows the rate
        Start(each);
        Run(each.seconds, frameRate, [&](float time) {
            if (each.hands) each.hands(*this, time);
            if (eachFrame) eachFrame(time);
        });
    }

    /// Whatever happened before is forgotten.
    void Begin(std::function<Guided::Place(float time)> way) {
        camera.SetFollowTarget(&target, false);  // the player may have been run over meanwhile
        Guided* guided = engine::FindComponent<Guided>(target);
        if (!guided) guided = &target.Add<Guided>();
        guided->way = [way = std::move(way)](float time) {
            Guided::Place place = way(time);
            place.position += Origin;
            return place;
        };
        guided->time = 0;
        const Guided::Place start = guided->way(0);
        target.Pose().SetPose(start.position, start.rotation);
        moves = 0;
        path.clear();
        largestJolt = largestTurnJolt = longestHidden = hidden = 0;
    }

    /// Degrees a second, to the right and down, as the mouse would turn the view.
    void Look(engine::Vec2 speed) {
        input.RaiseInputEvent(Vontra::InputType::Horizontal, -speed.x / 7200);
        input.RaiseInputEvent(Vontra::InputType::Vertical, speed.y / 7200);
    }

    /// The player does it, who sets the camera's distance in each step; with a gun, for which he may need a moment.
    void Aim(bool isAiming) {
        auto& context = Vontra::SceneContext::Instance(world);
        auto& hand = context.GetBean<Vontra::IInventoryManager>();
        const std::string gun = "Weapon/Pistol/Pistol1";
        if (hand.GetCurrentWeapon()->GetName() != gun) {
            Vontra::GlobalContext::Instance(world).GetBean<Vontra::Zan::Global::Storage::IStorageManager>().GiveReward(
                {gun, 1});
            const auto equipped = hand.GetAllEquippedWeaponsStuffs();
            for (size_t i = 0; i < equipped.size(); ++i) {
                if (equipped[i].WeaponName == gun) hand.ReplaceWeapon(static_cast<int>(i));
            }
        }
        input.RaiseInputEvent(Vontra::InputType::Aim, isAiming ? 1 : 0);
    }

    void Frame(float delta) {
        world.RunFrame(delta);
        Judge(delta);
    }
    void Run(float seconds, float frameRate, const std::function<void(float time)>& each = {}) {
        for (float time = 0; time < seconds; time += 1 / frameRate) {
            if (each) each(time);
            Frame(1 / frameRate);
        }
    }

    /// Looks round for 18 frames at each place where someone can stand, on streets, stairs and roofs below `high`;
    /// tells in how many of them he was hidden. The mode is asked alone, which is a hundred times as fast as the whole
    /// game.
    int HiddenAtRandomPlaces(int count, engine::Vec3 low = Origin + engine::Vec3(-14, 0, -230),
                             engine::Vec3 high = Origin + engine::Vec3(14, 2.5f, 230)) {
        engine::Random chance(7);
        Vontra::ICameraBehaviour& mode = *camera.GetCurrentMode();
        int hiddenFrames = 0;
        for (int i = 0; i < count; ++i) {
            const engine::Vec3 place = FindRoom(chance, low, high);
            Begin([=](float) { return Guided::Place{place - Origin, {}}; });
            for (int frame = 0; frame < 2; ++frame) world.RunFrame(1 / 60.0f);  // until he is seen there
            mode.OnActivate(&target);
            const Vontra::CameraLook look{{},
                                          {chance.Range(-1.0f, 1.0f), chance.Range(-3.0f, 3.0f)}};  // degrees a frame
            Vontra::CameraPosture posture;
            for (int frame = 0; frame < 18; ++frame) {
                posture = mode.ProceedCameraPosture(target, posture, look, 1 / 60.0f);
                hiddenFrames += IsHiddenFrom(posture.position);
            }
        }
        return hiddenFrames;
    }

    engine::Matrix CameraSeen() const { return camera.GetGameCameraTransform().Pose().Seen(); }
    engine::Vec3 Head() const { return target.Pose().Seen().origin + engine::Vec3(0, headHeight, 0); }
    /// Whether something stands between the camera and his head, or the camera in it.
    bool IsHidden() const { return IsHiddenFrom(CameraSeen().origin); }
    bool IsHiddenFrom(engine::Vec3 place) const {
        const auto& physics = world.Get<engine::Physics>();
        const engine::Vec3 way = place - Head();
        return physics.TouchesAny(engine::Sphere{place, 0.03f}, solid) ||
               physics.Raycast({Head(), way.Normalized()}, way.Length(), solid);
    }

    engine::World& world;
    Vontra::ICameraManager& camera;
    Vontra::IInputManager& input;
    engine::Scene& scene;
    engine::Object& target;
    engine::Object& obstacles{scene.Create("Obstacles")};
    float headHeight = 1.55f;  ///< m

    // Of the frames since Begin. A jolt is a change of the camera's speed within one frame, in the
    // world and beside its target: what moves as that does is steady.
    float largestJolt = 0;      ///< m
    float largestTurnJolt = 0;  ///< degrees
    float longestHidden = 0;    ///< s
    int joltFrame = 0;
    std::vector<engine::Vec3> path;  ///< of the camera beside its target, by frames

private:
    inline static const engine::Queries::Filter solid{engine::LayerMask{0, 1}, engine::Triggers::Ignored};

    engine::Vec3 FindRoom(engine::Random& chance, engine::Vec3 low, engine::Vec3 high) const {
        using engine::Vec3;
        const auto& physics = world.Get<engine::Physics>();
        for (;;) {
            const Vec3 above(chance.Range(low.x, high.x), high.y, chance.Range(low.z, high.z));
            const auto ground = physics.Raycast({above, Vec3(0, -1, 0)}, high.y - low.y + 1, solid);
            if (!ground || ground->distance < 2) continue;
            const Vec3 place = ground->point + Vec3(0, 0.05f, 0);
            const engine::Capsule body{place + Vec3(0, 0.35f, 0), place + Vec3(0, 1.5f, 0), 0.3f};
            if (!physics.TouchesAny(body, solid)) return place;
        }
    }
    void AddStreet() {
        engine::Object& street = scene.Create("Street", &obstacles);
        street.SetActive(false);
        street.Pose().SetPosition(Origin + engine::Vec3(0, 0, -240));
        const auto* const type = dynamic_cast<const engine::ComponentClass*>(engine::Class::Find("StreetView"));
        ReadSettings(street.Add(*type), "{street: 'Main'}");
        street.SetActive(true);
    }
    void AddContainer(engine::Vec3 place, float heading) {
        engine::Object& container = scene.Create("Container", &obstacles);
        container.Pose().SetPose(Origin + place, engine::Quat::Euler(0, heading, 0));
        container.Add<engine::ModelView>().SetModel("container");
        AddColliders(container, world.Get<engine::Graphics>().GetModels().Get("container"));
    }
    void Judge(float delta) {
        const engine::Matrix seen = CameraSeen();
        const engine::Vec3 place = seen.origin - target.Pose().Seen().origin;
        const engine::Vec2 angles(std::asin(seen.forward.y) * engine::ToDegrees,
                                  std::atan2(seen.forward.x, seen.forward.z) * engine::ToDegrees);
        const engine::Vec3 speed = place - lastPlace, worldSpeed = seen.origin - lastSeen;
        const engine::Vec2 turn(angles.x - lastAngles.x, engine::DeltaAngle(lastAngles.y, angles.y));
        if (moves > 3) {  // the first ones belong to what was before
            const float jolt = engine::Min((speed - lastSpeed).Length(), (worldSpeed - lastWorldSpeed).Length());
            if (jolt > largestJolt) joltFrame = moves;
            largestJolt = engine::Max(largestJolt, jolt);
            largestTurnJolt = engine::Max(largestTurnJolt, (turn - lastTurn).Length());
        }
        ++moves;
        path.push_back(place);
        lastPlace = place;
        lastAngles = angles;
        lastSpeed = speed;
        lastSeen = seen.origin;
        lastWorldSpeed = worldSpeed;
        lastTurn = turn;
        hidden = IsHidden() ? hidden + delta : 0;
        longestHidden = engine::Max(longestHidden, hidden);
    }

    int moves = 0;
    float hidden = 0;
    engine::Vec3 lastPlace, lastSpeed, lastSeen, lastWorldSpeed;
    engine::Vec2 lastAngles, lastTurn;
};
