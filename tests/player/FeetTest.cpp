#include <doctest/doctest.h>

#include "engine/animation/Avatar.h"
#include "engine/math/Scalar.h"
#include "player/inventory/IInventoryManager.h"
#include "player/presenters/IPlayerPresenter.h"
#include "services/storage/IStorageManager.h"
#include "tests/player/Playground.h"

using namespace Vontra;

namespace {

/// One foot of the player: how far it slides over the ground while it stands there.
class Footprint {
public:
    Footprint(HumanBone foot, const Avatar& avatar) : foot(foot), avatar(avatar) {}

    void Look(IPlayerPresenter& presenter) {
        constexpr float Touching = 0.012f;  // m
        const Matrix seen = presenter.GetBodyPart(foot)->Pose().Seen();
        int lowest = -1;
        Vec3 place(0, Touching, 0);
        for (size_t i = 0; i < avatar.touches.size(); ++i) {
            if (avatar.touches[i].bone != foot) continue;
            const Vec3 at = seen.Point(avatar.touches[i].place);
            if (at.y < place.y) lowest = static_cast<int>(i), place = at;
        }
        if (lowest < 0) slide = 0;
        if (lowest >= 0 && lowest == last) slide += Distance(place.Flat(), lastPlace.Flat());
        worst = Max(worst, slide);
        last = lowest;
        lastPlace = place;
    }

    float worst = 0;  // m, in one step

private:
    const HumanBone foot;
    const Avatar& avatar;
    int last = -1;
    float slide = 0;
    Vec3 lastPlace;
};

struct Deed {
    float seconds;
    std::initializer_list<std::pair<InputType, float>> inputs;
};
struct Movement {
    const char* name;
    const char* weapon;
    std::initializer_list<Deed> deeds;
};

}  // namespace

TEST_CASE_FIXTURE(Playground, "his feet don't slide, however he moves") {
    using enum InputType;
    const auto avatar = world.GetAssets().Get<Avatar>("Human");
    const char* const fists = "Weapon/Melee/Fist";
    const char* const pistol = "Weapon/Pistol/Pistol1";
    const Movement movements[] = {
        {"stands", fists, {{3, {}}}},
        {"starts to run", fists, {{0.4f, {{VerticalMove, 1}}}}},
        {"runs and stops", fists, {{1, {{VerticalMove, 1}}}, {1, {{VerticalMove, 0}}}}},
        {"runs", fists, {{0.5f, {{VerticalMove, 1}}}, {3, {}}}},
        {"sprints", fists, {{0.5f, {{VerticalMove, 1}, {Sprint, 1}}}, {3, {}}}},
        {"walks", fists, {{4, {{VerticalMove, 0.5f}}}}},
        {"walks slowly", fists, {{4, {{VerticalMove, 0.25f}}}}},
        {"trots", fists, {{4, {{VerticalMove, 0.75f}}}}},
        {"strafes", pistol, {{4, {{Aim, 1}, {HorizontalMove, 1}}}}},
        {"strafes slowly", pistol, {{4, {{Aim, 1}, {HorizontalMove, -0.5f}}}}},
        {"backwards", pistol, {{4, {{Aim, 1}, {VerticalMove, -1}}}}},
        {"askew", pistol, {{4, {{Aim, 1}, {VerticalMove, 0.7f}, {HorizontalMove, 0.7f}}}}},
        {"back and sideways", pistol, {{4, {{Aim, 1}, {VerticalMove, -0.7f}, {HorizontalMove, 0.7f}}}}},
        {"strikes", fists, {{5, {{Shoot, 1}}}}},
    };
    for (const Movement& movement : movements) {
        Put({100, 0, 380});  // an air strip: nobody is in his way
        Get<Zan::Global::Storage::IStorageManager>().GiveReward({movement.weapon, 60});
        auto& hand = Bean<IInventoryManager>();
        const auto equipped = hand.GetAllEquippedWeaponsStuffs();
        for (size_t i = 0; i < equipped.size(); ++i) {
            if (equipped[i].WeaponName == movement.weapon) hand.ReplaceWeapon(static_cast<int>(i));
        }
        Run(1);
        Footprint left(HumanBone::LeftFoot, *avatar), right(HumanBone::RightFoot, *avatar);
        for (const Deed& deed : movement.deeds) {
            for (const auto& [input, value] : deed.inputs) Press(input, value);
            for (float time = 0; time < deed.seconds; time += 0.02f) {
                Run(0.01f);
                IPlayerPresenter& presenter = Player().GetCurrentPlayerPresenter();
                left.Look(presenter);
                right.Look(presenter);
            }
        }
        CAPTURE(std::string(movement.name));
        CHECK(Max(left.worst, right.worst) < 0.05f);
        for (const InputType input : {VerticalMove, HorizontalMove, Sprint, Aim, Shoot}) Press(input, 0);
        Run(1);
    }
}
