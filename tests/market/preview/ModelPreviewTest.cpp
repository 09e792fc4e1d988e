#include <doctest/doctest.h>

#include <cmath>

#include "engine/math/Bounds.h"
#include "engine/objects/Search.h"
#include "engine/render/StagePart.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"
#include "market/preview/IMarketModelPreviewManager.h"
#include "market/preview/IModelPreviewManager.h"
#include "market/preview/IShopPreviewManager.h"
#include "player/input/IInputManager.h"
#include "services/uicamera/IUICameraManager.h"
#include "tests/Game.h"

using namespace Vontra;

namespace {

struct Showroom : Game {
    Canvas& canvas = *FindComponentAnywhere<Canvas>(world);
    RectTransform& place = world.GetScenes().Active().Create("Place", &canvas.Owner()).Add<RectTransform>();
    Template pistol = world.GetTemplates().Get("Weapon/Gun:pistol1"),
             van = world.GetTemplates().Get("Vehicle/Shown:van");
    IUICameraManager& camera = Get<IUICameraManager>();

    /// Where it is seen, and how large.
    Bounds Seen(const Object& model) {
        Bounds seen = FindComponentBelow<Visual>(model)->WorldBounds();
        ForEachComponent<Visual>(model, Inactive::Skipped,
                                 [&](const Visual& each) { seen = seen.Including(each.WorldBounds()); });
        return seen;
    }
};

}  // namespace

TEST_CASE_FIXTURE(Showroom, "a model that the player turns comes back, and then sways a little") {
    auto& preview = Get<IModelPreviewManager>();
    auto& input = Get<IInputManager>();
    preview.StartShow(van, nullptr);
    CHECK(preview.GetTargetModel() == nullptr);
    place.SetSizeDelta({});
    preview.StartShow(van, &place);
    Run(0.1f);
    CHECK(std::isfinite(preview.GetTargetModel()->Pose().Position().x));

    place.SetSizeDelta({400, 300});
    Run(0.1f);
    const Object& model = *preview.GetTargetModel();
    const Vec3 middle = Seen(model).center - camera.GetCameraPosition();
    const Vec3 wanted = place.WorldCorners()[0] + place.WorldCorners()[2] - camera.GetCameraPosition() * 2;
    CHECK(Dot(middle.Normalized(), wanted.Normalized()) > 0.999f);

    const Quat rest = Quat::Euler(0, 90, 0);
    const auto turned = [&] { return Angle(model.Pose().Rotation(), rest); };
    CHECK(turned() < 25);
    for (int i = 0; i < 10; ++i) {
        input.RaiseInputEvent(InputType::Horizontal, i % 2 ? 1.0f : 0.9f);
        Run(0.02f);
    }
    input.RaiseInputEvent(InputType::Horizontal, 0);
    Run(0.4f);
    CHECK(turned() > 60);
    Run(6);
    const float swaying = turned();
    CHECK(swaying < 25);
    Run(1);
    CHECK(turned() != swaying);
}

TEST_CASE_FIXTURE(Showroom, "the stage shows each kind of goods at its place, and leaves the camera alone until then") {
    auto& stage = Get<IShopPreviewManager>();
    Get<IMarketModelPreviewManager>().StopShow();  // which the menu begins with
    const Vec3 home = camera.GetCameraPosition();
    CHECK(home == Vec3(8001.2f, 1.35f, 20));  // where Global/MenuStage has it
    stage.ViewModel(van, PreviewCategory::Vehicles, &place, CameraMove::Smooth);
    Run(1);
    CHECK(camera.GetCameraPosition() != home);
    CHECK(std::abs(Seen(*stage.GetTargetModel()).Low().y) < 0.4f);  // it stands on the street
    CHECK(stage.CheckModel(van));
    CHECK_FALSE(stage.CheckModel(pistol));
    stage.ViewModel(pistol, MarketCategoryType::Pistols, &place, CameraMove::Instant);
    CHECK(stage.GetTargetModel()->Pose().Position().y > 1);
    stage.StopShow();
    CHECK(stage.GetTargetModel() == nullptr);
}
