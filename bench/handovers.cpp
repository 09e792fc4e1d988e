// Watches cars while they change hands: bench/run handovers FOLDER [NAME]. The pictures before and after each change
// stand beside each other on a sheet, and a table tells how far what is seen has strayed from its way there: a thing
// that only moves on strays by next to nothing.
#include <filesystem>
#include <stdexcept>

#include "bench/CarWatch.h"
#include "combat/camera/CameraFocusParameters.h"
#include "combat/camera/ICameraManager.h"
#include "combat/universaldialing/IAerostatAttacherManager.h"
#include "combat/universaldialing/IHitReceiverManager.h"
#include "combat/universaldialing/IUniversalDialer.h"
#include "engine/physics/Body.h"
#include "engine/physics/BoxCollider.h"
#include "player/input/IInputManager.h"
#include "tests/traffic/ParkCar.h"
#include "traffic/smartcars/ISmartCarManager.h"

using namespace Vontra;

namespace {

/// Each scene begins with a car that drives along or parks.
class Handovers {
public:
    explicit Handovers(CarWatch& watch) : watch(watch) {}

    void Play() {
        watch.Play("shot-in-frame", [&] { ShotInFrame(); });
        watch.Play("shot-in-step", [&] { ShotInStep(); });
        watch.Play("balloon", [&] { Balloon(); });
        watch.Play("leap", [&] { Leap(); });
        watch.Play("parked", [&] { Parked(); });
        watch.Play("bumped", [&] { Bumped(); });
        watch.Play("tied", [&] { Tied(); });
        watch.Play("player", [&] { ByPlayer(); });
    }

private:
    void Hit(float damage) const {
        dialer.Dial<IHitReceiverManager>(watch.car).Hit(watch.car, player.GetPlayerID(), damage, DamageType::Simple, {},
                                                        Vec3::Up(), BodyPartType::Body);
    }
    void Lift() const {
        dialer.Dial<IAerostatAttacherManager>(watch.car).AttachAerostat(watch.car, watch.Place() + Vec3(0.2f, 1.4f, 0));
    }
    void TakeMoving() const {
        for (int i = 0; i < 100; ++i) {
            watch.NotePlaces();
            watch.car = watch.Find(true);
            if (watch.car > 0) return;
        }
        throw std::runtime_error("nobody drives here");
    }
    void TakeParked() const {
        watch.car = ParkCar(watch.world, "Vehicle/CarMedium/1", {17.2f, 0.05f, -90}, 180);
        watch.Stand({19.5f, 0.3f, -90}, -90);
        watch.Run(1);
    }

    void ShotInFrame() const {
        TakeMoving();
        watch.Film(0.3f);
        watch.InFrame([&] { Hit(5); });
        watch.FilmChange(1);
        watch.Film(0.5f);
        watch.InFrame([&] { traffic.AddVehicleControl(smart.RemoveVehicleControl(watch.car)); });
        watch.FilmChange(1);
        watch.InFrame([&] { Hit(1e5f); });
        watch.FilmChange(1);
    }
    void ShotInStep() const {
        TakeMoving();
        watch.Film(0.3f);
        watch.InStep([&] { Hit(5); });
        watch.FilmChange(1);
        watch.Film(0.5f);
        watch.InStep([&] { Hit(1e5f); });
        watch.FilmChange(1);
    }
    void Balloon() const {
        TakeMoving();
        watch.lookUp = 2;
        watch.from = {-6, 2.5f, 6};
        watch.Film(0.3f);
        watch.InStep([&] { Lift(); });
        watch.FilmChange(1);
        watch.FilmChange(20);  // when all are out
        watch.Film(1);
        watch.InStep([&] { smart.AddVehicleControl(traffic.RemoveVehicleControl(watch.car)); });
        watch.FilmChange(1);
        watch.FilmChange(5);
        watch.Film(1);
        watch.InStep([&] { Hit(1e5f); });
        watch.FilmChange(1);
    }
    void Leap() const {
        TakeMoving();
        watch.lookUp = 1.5f;
        watch.from = {-3.5f, 2, 3};
        watch.Film(0.3f);
        watch.InStep([&] {
            dialer.Dial<IAerostatAttacherManager>(watch.car).AttachAerostat(
                watch.car, watch.Shown()->GetRootGameObject().Pose().ToWorld().Point({0, 1.4f, 0}));
        });
        watch.FilmChange(1);
        watch.FilmChange(20);
    }
    void Parked() const {
        watch.car = watch.Find(false);
        watch.from = {-5, 2.5f, 5};
        watch.Film(0.3f);
        watch.InStep([&] { Lift(); });
        watch.FilmChange(1);
    }
    /// A crate falls on it: it stops, is pushed, and drives on later.
    void Bumped() const {
        TakeMoving();
        watch.lookUp = 0.8f;
        watch.from = {-4.5f, 1.8f, 4};
        watch.Film(0.3f);
        watch.InFrame([&] {
            Object& crate = watch.world.GetScenes().Permanent().Create("Crate");
            crate.Add<Body>().SetMass(150);
            crate.Add<BoxCollider>().SetSize({0.4f, 0.4f, 0.4f});
            crate.Pose().SetPosition(watch.Place() + watch.Shown()->GetRotation() * Vec3(0, 2, 2));
        });
        watch.FilmChange(3);
        watch.FilmChange(20);
    }
    /// The player has tied himself to its balloon.
    void Tied() const {
        TakeParked();
        Lift();
        watch.lookUp = 1.5f;
        watch.from = {-5, 2.5f, 5};
        for (int down = -10; down < 30; down += 4) {  // until he has it in his crosshair
            watch.Bean<ICameraManager>().FocusOnTarget(
                {.TargetDirection = Quat::Euler(static_cast<float>(down), -90, 0) * Vec3::Forward()});
            watch.Run(0.1f);
            for (const float value : {1.0f, 0.0f}) {
                watch.Bean<IInputManager>().RaiseInputEvent(InputType::AerostatBind, value);
            }
        }
        watch.Run(1.5f);
        watch.Film(0.5f);
        watch.InFrame([&] { smart.AddVehicleControl(traffic.RemoveVehicleControl(watch.car)); });
        watch.FilmChange(1);
    }
    void ByPlayer() const {
        TakeParked();
        watch.Film(0.3f);
        watch.Press(Key::E);
        watch.Film(5);
        watch.Press(Key::E);
        watch.Film(4);
        watch.Press(Key::E);
        watch.Film(5);
        watch.world.Get<Input>().Push({.kind = InputEvent::Kind::KeyDown, .key = Key::W});
        watch.Film(1.5f);
        watch.InStep([&] { Hit(1e5f); });
        watch.FilmChange(1);
        watch.world.Get<Input>().Push({.kind = InputEvent::Kind::KeyUp, .key = Key::W});
    }

    CarWatch& watch;
    ITrafficManager& traffic = watch.Bean<ITrafficManager>();
    ISmartCarManager& smart = watch.Bean<ISmartCarManager>();
    IPlayerManager& player = watch.Bean<IPlayerManager>();
    const IUniversalDialer& dialer = watch.Bean<IUniversalDialer>();
};

}  // namespace

int main(int count, char** arguments) {
    const std::string folder = count > 1 ? arguments[1] : "/tmp/handovers", only = count > 2 ? arguments[2] : "";
    std::filesystem::create_directories(folder);
    std::set<int> changed;
    {
        CarWatch watch(folder, only, {});
        Handovers(watch).Play();
        changed = watch.changed;
    }
    CarWatch watch(folder, only, changed);  // the same once more
    Handovers(watch).Play();
}
