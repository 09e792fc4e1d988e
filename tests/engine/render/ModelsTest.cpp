#include <doctest/doctest.h>

#include <algorithm>
#include <iterator>

#include "engine/data/Files.h"
#include "engine/data/Value.h"
#include "engine/render/models/Models.h"
#include "engine/render/models/PartText.h"
#include "tests/engine/platform/TestFolder.h"

using namespace engine;

namespace {

/// A data folder with one file of models.
struct Folder : TestFolder {
    explicit Folder(const char* models) {
        std::filesystem::create_directory(*this / "models");
        Write("models/test.json5", models);
    }
};

struct PlacedBox {
    Matrix place, inverse;
    Bounds bounds;

    Vec3 ClosestPoint(Vec3 to) const { return place.Point(bounds.ClosestPoint(inverse.Point(to))); }
};
float Gap(const PlacedBox& a, const PlacedBox& b) {
    Vec3 from = a.place.origin, to = b.ClosestPoint(from);
    for (int i = 0; i < 100; ++i) {
        from = a.ClosestPoint(to);
        to = b.ClosestPoint(from);
    }
    return Distance(from, to);
}

std::string MistakeOf(const char* recipe, const char* model) {
    const Folder folder(recipe);
    try {
        Models models(Files(folder.path));
        models.Get(model);
    } catch (const DataError& error) {
        return error.what();
    }
    return "none";
}

}  // namespace

TEST_CASE("one line of a recipe stands for one or many solids") {
    struct Case {
        std::string line;
        size_t count;
        Vec3 lastCenter;  ///< cm
    };
    const Case cases[] = {
        {"b P 100,40,20 @ 10,5,-3", 1, {10, 25, -3}},
        {"bP100,40,20@10", 1, {10, 20, 0}},
        {"bP2,2,2@10,,30 m", 2, {-10, 1, 30}},
        {"bP2,2,2@10,,30 n", 4, {-10, 1, -30}},
        {"aP64,50,50@130,10,-200 m *5,,,100", 10, {-130, 35, 200}},
        {"bP2,2,2@,,50 k4", 4, {-50, 1, 0}},
    };
    for (const Case& each : cases) {
        CAPTURE(each.line);
        const std::vector<Part> parts = PartText::Read(each.line);
        REQUIRE(parts.size() == each.count);
        CHECK(Distance(parts.back().place.origin * 100, each.lastCenter) < 1e-3f);
    }
    CHECK(PartText::Read("dP10,20,300@")[0].place.Direction(Vec3::Up()) == Vec3::Forward());
}

TEST_CASE("what others bump into is a box, or a hull if it is turned or narrows") {
    const Folder folder(
        R"({paints: {}, ramp: {solid: ["200,100,40@,,300", "200,100,40@,10 t0,100 s-100", "20,20,20@ Y45"], parts: []}})");
    Models models(Files(folder.path));
    const Model& ramp = models.Get("ramp");
    REQUIRE(ramp.solids.size() == 1);
    CHECK(ramp.solids[0].center == Vec3(0, 0.5f, 3));
    REQUIRE(ramp.hulls.size() == 2);
    CHECK(ramp.hulls[0].corners[1] == Vec3(1, 0.1f, -0.2f));
    CHECK(ramp.hulls[0].corners[3] == Vec3(-1, 1.1f, -0.2f));
    CHECK(ramp.hulls[1].corners[0].x == doctest::Approx(-0.1414f).epsilon(0.01));
}

TEST_CASE("a model takes over others, and parts of a mirrored joint stand on both sides") {
    const Folder folder(R"({
        paints: {P: "ff0000"},
        arm: {joints: {Arm: {at: [30, 100, 0], mirror: "x"}}, parts: {Arm: ["bP10,40,10@35,60"]}},
        robot: {like: ["arm"], paints: {P: "00ff00"}, parts: ["bP40,60,20@,50"]},
    })");
    Models models(Files(folder.path));
    const Model& robot = models.Get("robot");
    REQUIRE(robot.parts.size() == 3);
    const int left = robot.FindJoint("LeftArm");
    REQUIRE(left > 0);
    CHECK(robot.joints[left].pivot == Vec3(-0.3f, 1, 0));
    CHECK(robot.parts[1].joint == left);
    CHECK(robot.parts[1].place.origin == Vec3(-0.05f, -0.2f, 0));
    CHECK(robot.paints[robot.FindPaint('P')].color == Color(0, 1, 0));
    CHECK(robot.bounds.High() == Vec3(0.4f, 1.1f, 0.1f));
}

TEST_CASE("mistakes in recipes name file, line and what is wrong") {
    struct Case {
        const char* recipe;
        std::string mistake;
    };
    const Case cases[] = {
        {"{car: {\nparts: [\"xP1,1,1@\"]}}", "models/test.json5:2: car: \"xP1,1,1@\": unknown shape \"x\""},
        {"{car: {parts: [\"bP1,1,1@\"]}}", "models/test.json5:1: car: \"bP1,1,1@\": unknown colour \"P\""},
        {"{paints: {P: \"ffffff\"}, car: {parts: {Wheel: []}}}",
         "models/test.json5:1: car: there is no joint \"Wheel\""},
        {"{car: {like: [\"car\"]}}", "models/test.json5: car is like itself"},
        {"{cars: {}}", "there is no model \"car\", did you mean \"cars\"?"},
    };
    for (const Case& each : cases) CHECK(MistakeOf(each.recipe, "car") == each.mistake);
}

TEST_CASE("all models of the game can be put together") {
    Models models(Files{GAME_DATA});
    for (const std::string& name : models.Names()) CHECK_NOTHROW(models.Get(name));
}

TEST_CASE("nothing of what stands on the ground hovers over it") {
    constexpr float Crack = 0.08f, Lawn = 0.2f;  // m
    Models models(Files{GAME_DATA});
    for (const std::string& name : models.Names()) {
        const Model& model = models.Get(name);
        if (model.contact.darkness == 0) continue;  // it flies, or hangs on something else
        std::vector<PlacedBox> held, loose;
        for (const Part& part : model.parts) {
            const Matrix place = Matrix::From(model.joints[part.joint].pivot, {}) * part.place;
            const PlacedBox box{place, place.Inverse(), {{}, part.Reach()}};
            (box.bounds.Moved(place).Low().y < Lawn ? held : loose).push_back(box);
        }
        for (size_t i = 0; i < held.size(); ++i) {
            const PlacedBox holder = held[i];
            const auto hangs = [&](const PlacedBox& each) { return Gap(holder, each) < Crack; };
            std::ranges::copy_if(loose, std::back_inserter(held), hangs);
            std::erase_if(loose, hangs);
        }
        INFO(name);
        for (const PlacedBox& each : loose)
            FAIL_CHECK(each.place.origin.x, " ", each.place.origin.y, " ", each.place.origin.z);
    }
}

TEST_CASE("behind the door of a car there is room for who gets in") {
    constexpr float Depth = 0.12f;  // m, behind the door's middle
    Models models(Files{GAME_DATA});
    for (const std::string& name : models.Names()) {
        const Model& model = models.Get(name);
        const int door = model.FindJoint("RightDoor");
        if (door < 0 || model.FindJoint("SteeringWheel") < 0) continue;
        const Part& panel = *std::ranges::find(model.parts, door, &Part::joint);
        const Vec3 way = panel.half * Vec3(0, 0.5f, -0.5f) - Vec3(Depth, 0, 0);  // towards the seat
        const Vec3 place = model.joints[door].pivot + panel.place.origin + way;
        for (const Part& part : model.parts) {
            const bool isWall = part.joint == 0 && model.paints[part.paint].color.a == 1;
            INFO(name);
            if (isWall) CHECK_FALSE(Bounds{{}, part.half}.Contains(part.place.Inverse().Point(place)));
        }
    }
}
