#include <doctest/doctest.h>

#include "engine/render/Stage.h"
#include "engine/render/parts/PartLists.h"
#include "engine/render/scenery/ModelBuilder.h"

using namespace engine;

static size_t SolidCount(const PartLists& lists) {
    size_t count = 0;
    for (int i = 0; i < MeshCount; ++i) count += lists.Solid(static_cast<PartMesh>(i)).size();
    return count;
}

TEST_CASE("a wall with windows fades where it covers what the camera looks at, and not beside it") {
    ModelBuilder builder("house");
    builder.Wall(builder.AddPaint('P', {0.8f, 0.5f, 0.4f}), {10, 9, 10}, {}, {2.5f, 3}, {0.5f, 0.5f});
    const Model house = builder.Finish();
    Stage stage;
    ModelInstance shown(stage, house);
    PartLists lists;
    const auto isWhole = [&](Vec3 place) {
        shown.SetPlace(Matrix::From(place, {}));
        lists.Collect(stage, {.position = {0, 2, -12}}, ~0u, SightLine({0, 2, -12}, Vec3(0, 1.5f, 12)));
        return lists.Solid(PartMesh::Wall).size() == 1;
    };
    CHECK(isWhole({5.5f, 0, 0}));
    CHECK(isWhole({-5.5f, 0, 0}));
    CHECK(!isWhole({0, 0, 0}));
}

TEST_CASE("a tree in the way fades with its fruit, a house without its chimney") {
    constexpr int Trees = 3, Houses = 0;
    ModelBuilder builder("tree or house");
    const auto paint = builder.AddPaint('P', {0.4f, 0.6f, 0.3f});
    builder.Box(paint, {2, 3, 2}, {});
    builder.Box(paint, {0.3f, 0.6f, 0.3f}, {0.5f, 3, 0});
    const Model model = builder.Finish();
    Stage stage;
    ModelInstance shown(stage, model);
    PartLists lists;
    const auto solidOn = [&](int layer) {
        shown.layer = layer;
        SightLine toSubject({0, 2, -12}, Vec3(0, 1.5f, 12));
        toSubject.LookPast(1 << Trees);
        lists.Collect(stage, {.position = {0, 2, -12}}, ~0u, toSubject);
        return SolidCount(lists);
    };
    CHECK(solidOn(Trees) == 0);
    CHECK(solidOn(Houses) == 1);
}

TEST_CASE("what a large box covers isn't drawn, but what one sees through a faded one is") {
    ModelBuilder builder("box");
    builder.Box(builder.AddPaint('P', {0.8f, 0.5f, 0.4f}), {6, 6, 1}, {}, 0);
    const Model box = builder.Finish();
    Stage stage;
    const ModelInstance large(stage, box);
    ModelInstance behind(stage, box);
    behind.SetPlace(Matrix::From({0, 2, 9}, {}, {0.2f, 0.2f, 0.2f}));
    PartLists lists;
    const auto depths = [&](const SightLine& toSubject) {
        lists.Collect(stage, {.position = {0, 2, -12}}, ~0u, toSubject);
        std::vector<float> found;
        for (int i = 0; i < MeshCount; ++i) {
            for (const PartData& part : lists.Solid(static_cast<PartMesh>(i))) found.push_back(part.rows[2][3]);
        }
        return found;
    };
    CHECK(depths({}) == std::vector<float>{0});
    CHECK(depths(SightLine({0, 2, -12}, Vec3(0, 2.5f, 9))) == std::vector<float>{9});
}

TEST_CASE("whoever walks past right before the camera fades, but not whom it looks at") {
    ModelBuilder builder("person");
    builder.Box(builder.AddPaint('P', {0.8f, 0.5f, 0.4f}), {0.5f, 1.8f, 0.3f}, {});
    const Model person = builder.Finish();
    Stage stage;
    ModelInstance shown(stage, person);
    PartLists lists;
    const auto isWhole = [&](Vec3 place, float subjectShare = 1) {
        shown.SetPlace(Matrix::From(place, {}));
        lists.Collect(stage, {.position = {0, 1.9f, -4}}, ~0u,
                      SightLine({0, 1.9f, -4}, Vec3(0, 1.5f, 0), subjectShare));
        return lists.Solid(PartMesh::BoxRound).size() + lists.Solid(PartMesh::BoxEdged).size() == 1;
    };
    CHECK(!isWhole({0.7f, 0, -3.5f}));
    CHECK(isWhole({1, 0, -1.5f}));
    CHECK(isWhole({0, 0, 0}));
    CHECK(!isWhole({0, 0, 0}, 0.5f));  // unless he is said to
}

TEST_CASE("who comes between is seen through from his shoes to his hat, with what he holds") {
    constexpr float Hips = 0.9f;
    const auto build = [](Vec3 size, Vec3 foot, bool isHeld = false) {
        ModelBuilder builder("person or thing");
        builder.Box(builder.AddPaint('P', {0.8f, 0.5f, 0.4f}), size, foot);
        Model model = builder.Finish();
        if (!isHeld) model.joints.push_back({"Hips", 0, {0, Hips, 0}});
        return model;
    };
    const Model body = build({0.5f, 1.5f, 0.3f}, {}), hat = build({0.3f, 0.2f, 0.3f}, {0, 1.8f, 0}),
                bag = build({0.2f, 0.3f, 0.2f}, {0.4f, 0.5f, 0}, true);
    Stage stage;
    ModelInstance shown[] = {{stage, body}, {stage, hat}, {stage, bag}};
    PartLists lists;
    const auto solidAt = [&](Vec3 place) {
        for (ModelInstance& each : shown) each.SetPlace(Matrix::From(place, {}));
        const Vec3 eye(0, 1.6f, -6);
        lists.Collect(stage, {.position = eye}, ~0u, SightLine(eye, Vec3(0, 1.2f, 0)));
        return SolidCount(lists);
    };
    CHECK(solidAt({0.1f, 0, -3}) == 0);
    size_t veiled = 0;
    for (int i = 0; i < MeshCount; ++i) veiled += lists.Veiled(static_cast<PartMesh>(i)).size();
    CHECK(veiled == 3);
    CHECK(solidAt({0.8f, 0, -3}) == 3);
}

TEST_CASE("a tall hat goes when the camera comes near, a low one stays") {
    const auto isWhole = [](float height, float distance, float foot = 1.7f, float subject = 1.6f) {
        ModelBuilder builder("hat");
        builder.Box(builder.AddPaint('P', {0.9f, 0.3f, 0.1f}), {0.35f, height, 0.35f}, {0, foot, 0});
        const Model hat = builder.Finish();
        Stage stage;
        const ModelInstance shown(stage, hat);
        const Vec3 eye(0.5f, 1.7f, -distance);
        PartLists lists;
        lists.Collect(stage, {.position = eye}, ~0u, SightLine(eye, Vec3(0.1f, subject, 0)));
        return SolidCount(lists) == 1;
    };
    CHECK(isWhole(0.5f, 4));
    CHECK(!isWhole(0.5f, 1.6f));
    CHECK(isWhole(0.15f, 1.6f));
    CHECK(isWhole(0.5f, 1.6f, 1.1f, 0.7f));  // his chest, while the camera still looks at where he lay
}

TEST_CASE("who lies below the camera has a head") {
    constexpr float Hips = 0.9f, Neck = 1.5f, Lying = 0.15f;
    ModelBuilder builder("head");
    builder.Box(builder.AddPaint('P', {0.8f, 0.6f, 0.5f}), {0.3f, 0.3f, 0.3f}, {});
    Model head = builder.Finish();
    head.joints = {{"Body"}, {"Hips", 0, {0, Hips, 0}}, {"Head", 1, {0, Neck, 0}}};
    head.parts[0].joint = 2;
    head.Measure();
    Stage stage;
    ModelInstance shown(stage, head);
    const Quat flat = Quat::Euler(90, 0, 0);
    shown.SetJoint(1, Matrix::From({0, Lying, 0}, flat));
    shown.SetJoint(2, Matrix::From({0, Lying, Neck - Hips}, flat));
    PartLists lists;
    lists.Collect(stage, {.position = {0, 1.2f, 0}, .rotation = Quat::Look({0, -1, 0.3f})}, ~0u);
    CHECK(SolidCount(lists) == 1);
}

TEST_CASE("what a camera stands in or looks through isn't solid, unless it carries what it looks at") {
    ModelBuilder builder("bus");
    for (const float z : {-2.75f, 2.75f})
        builder.Box(builder.AddPaint('P', {0.8f, 0.5f, 0.4f}), {2.5f, 3, 5.5f}, {0, 0, z});
    const Model bus = builder.Finish();
    Stage stage;
    ModelInstance shown(stage, bus);
    shown.layer = 8;
    PartLists lists;
    const auto solidFrom = [&](Vec3 eye, unsigned hollowLayers, Vec3 way = {0, 0, 3}) {
        SightLine toSubject(eye, eye + way);
        toSubject.LookOutOf(hollowLayers);
        lists.Collect(stage, {.position = eye}, ~0u, toSubject);
        return SolidCount(lists);
    };
    constexpr unsigned Layer = 1 << 8;
    CHECK(solidFrom({1.2f, 1.5f, -5}, Layer) == 0);
    CHECK(solidFrom({1.8f, 1.5f, -5}, Layer) == 2);
    CHECK(solidFrom({1.2f, 1.5f, -5}, 0) == 1);
    CHECK(solidFrom({1.8f, 1.5f, -5}, Layer, {-4, 0, 0}) == 0);
    CHECK(solidFrom({0, 1.5f, -11}, Layer, {0, 2, 9}) == 2);
}

TEST_CASE("a bus into which the camera turns becomes glass little by little, and doesn't vanish") {
    ModelBuilder builder("bus");
    builder.Box(builder.AddPaint('P', {0.8f, 0.5f, 0.4f}), {2.5f, 3, 11}, {});
    const Model bus = builder.Finish();
    Stage stage;
    ModelInstance shown(stage, bus);
    shown.layer = 8;
    PartLists lists;
    const auto shareBetween = [&](Vec3 eye, Vec3 subject) {
        SightLine toSubject(eye, subject);
        toSubject.LookOutOf(1 << 8);
        lists.Collect(stage, {.position = eye}, ~0u, toSubject);
        for (int i = 0; i < MeshCount; ++i) {
            const auto& veiled = lists.Veiled(static_cast<PartMesh>(i));
            if (!veiled.empty()) return static_cast<float>(veiled.front().color[3]) / 255;
        }
        return static_cast<float>(SolidCount(lists));
    };
    const auto shareFrom = [&](float aside) { return shareBetween({aside, 1.5f, -4}, {2.2f, 1.5f, 0}); };
    float last = shareFrom(1.8f);
    CHECK(last == 1);
    for (float aside = 1.7f; aside > 0; aside -= 0.1f) {
        const float share = shareFrom(aside);
        CHECK(last - share < 0.2f);
        CHECK(share > 0.1f);
        last = share;
    }
    CHECK(last < 0.2f);
    CHECK(shareBetween({0, 3.05f, -4}, {0, 3.05f, 8}) < 0.3f);  // right above its roof
}

TEST_CASE("vehicles and wings that come between are still seen, with all their parts") {
    ModelBuilder builder("wing");
    for (const float x : {-2.5f, 2.5f}) builder.Box(builder.AddPaint('P', {0.8f, 0.5f, 0.4f}), {4, 0.2f, 2}, {x, 0, 0});
    const Model wing = builder.Finish();
    Stage stage;
    ModelInstance shown(stage, wing);
    shown.layer = 8;
    shown.SetPlace(Matrix::From({0, 3, 0}, {}));
    PartLists lists;
    const auto veiledFrom = [&](Vec3 eye) {
        SightLine toSubject(eye, Vec3(0, 1, 0));
        toSubject.LookOutOf(1 << 8);
        lists.Collect(stage, {.position = eye, .rotation = Quat::Look(Vec3(0, 1, 0) - eye)}, ~0u, toSubject);
        size_t count = 0;
        for (int i = 0; i < MeshCount; ++i) count += lists.Veiled(static_cast<PartMesh>(i)).size();
        return count;
    };
    CHECK(veiledFrom({5, 6, 0}) == 2);
    CHECK(veiledFrom({0, 1, -8}) == 0);
    CHECK(SolidCount(lists) == 2);
}

TEST_CASE("what lies in the sea is seen through its surface, which doesn't vanish") {
    ModelBuilder builder("sea");
    builder.Box(builder.AddPaint('P', {0.1f, 0.5f, 0.7f}), {100, 0, 100}, {}).shape = Part::Shape::Water;
    const Model sea = builder.Finish();
    Stage stage;
    const ModelInstance shown(stage, sea);
    PartLists lists;
    lists.Collect(stage, {.position = {0, 2, -6}}, ~0u, SightLine({0, 2, -6}, Vec3(0, -1.5f, 0)));
    CHECK(lists.Solid(PartMesh::Water).empty());
    CHECK(lists.Glass(PartMesh::Water).size() == 1);
}

TEST_CASE("smoke right before the camera is thin or gone, however dense it is elsewhere") {
    Stage stage;
    PartCloud smoke(stage);
    PartData puff{.half = {0.6f, 0.6f, 0.6f}, .color = {60, 60, 60, 255}, .radius = 0.6f, .thickness = 0.6f};
    PartLists lists;
    const auto densityAt = [&](float distance) {
        puff.rows[2][3] = distance;
        smoke.parts = {puff};
        lists.Collect(stage, {}, ~0u);
        for (const PartMesh mesh : {PartMesh::BallPlain, PartMesh::BallRound}) {
            if (!lists.Solid(mesh).empty()) return 1.0f;
            if (!lists.Glass(mesh).empty()) return static_cast<float>(lists.Glass(mesh).front().color[3]) / 255;
        }
        return 0.0f;
    };
    CHECK(densityAt(1) == 0);
    CHECK(densityAt(3) == doctest::Approx(0.44f).epsilon(0.05));
    CHECK(densityAt(6) == 1);
}
