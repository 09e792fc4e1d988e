/*
 * Loads two templates and strains their joints: a turret on a hinge is turned one way and then the
 * other, and a ragdoll is struck and left alone for 300 steps. Places are then compared with those
 * that the joints should keep.
 */
#include <doctest/doctest.h>

#include "engine/objects/Search.h"
#include "engine/physics/HingeJoint.h"
#include "tests/engine/physics/PhysicsWorld.h"

using namespace engine;

TEST_CASE("a hinge lets a turret turn on its car, between its limits, until it is let go") {
    PhysicsWorld world;
    Body& car = world.AddLooseBox({0, 10, 0}, {2, 1, 4});
    car.SetKinematic(true);
    Object& turret = world.Copy("Turret", {0, 11, 0});
    Body& body = *FindComponent<Body>(turret);
    HingeJoint& hinge = *FindComponent<HingeJoint>(turret);  // its limits are -30 and 60 degrees
    hinge.Connect(&car);
    for (const auto& [torque, heading] : {std::pair(50.0f, 60.0f), std::pair(-50.0f, -30.0f)}) {
        for (int step = 0; step < 100; ++step) {
            body.AddLocalTorque({0, torque, 0});
            world.Step();
        }
        CHECK(DeltaAngle(heading, turret.Pose().Rotation().EulerAngles().y) == doctest::Approx(0).epsilon(3));
        CHECK(Distance(turret.Pose().Position(), {0, 11, 0}) < 0.02f);
    }
    SUBCASE("to hang at its place in the world") {
        // Connecting to nothing pins the hinge to the world, so the turret stays when the car
        // goes. In the other subcase the hinge is still connected to the car as that is destroyed,
        // and lets go: 1 s of free fall takes the turret from 11 to about 6.
        hinge.Connect(nullptr);
        car.Owner().Destroy();
        world.Run(1);
        CHECK(Distance(turret.Pose().Position(), {0, 11, 0}) < 0.02f);
    }
    SUBCASE("to fall") {
        car.Owner().Destroy();
        world.Run(1);
        CHECK(turret.Pose().Position().y < 7);
    }
}

TEST_CASE("a figure that is knocked down falls limp, keeps its limbs and comes to rest") {
    PhysicsWorld world;
    world.AddBox({0, -0.5f, 0}, {40, 1, 40});
    Object& figure = world.Copy("Ragdoll", {1, 0, 1}, Quat::Euler(0, 30, 0));
    const std::vector<BodyJoint*> joints = ComponentsBelow<BodyJoint>(figure);
    const std::vector<Body*> bones = ComponentsBelow<Body>(figure);
    REQUIRE(joints.size() == 10);
    REQUIRE(bones.size() == 11);
    std::vector<Vec3> sockets;
    // Keeps each joint's place as its connected body sees it. Mapped back to the world after a
    // step, it should coincide with the joint, and the largest gap shows how far limbs were pulled
    // apart.
    for (const BodyJoint* each : joints)
        sockets.push_back(each->Connected()->Pose().PointToLocal(each->Pose().Position()));

    bones[1]->AddForce({0, 0, -4}, ForceMode::VelocityChange);
    float loosest = 0;
    for (int step = 0; step < 300; ++step) {
        world.Step();
        for (size_t i = 0; i < joints.size(); ++i) {
            const Vec3 socket = joints[i]->Connected()->Pose().ToWorld().Point(sockets[i]);
            loosest = Max(loosest, Distance(socket, joints[i]->Pose().Position()));
        }
    }
    CHECK(loosest < 0.05f);
    for (const Body* each : bones) {
        CAPTURE(each->Owner().Path());
        CHECK(each->Velocity().Length() < 0.1f);
        // The floor's top is at 0, so a centre of mass between 3 and 35 cm means that the bone
        // lies on it and hasn't sunk in.
        CHECK(each->Pose().ToWorld().Point(each->CenterOfMass()).y < 0.35f);
        CHECK(each->Pose().ToWorld().Point(each->CenterOfMass()).y > 0.03f);
    }
    // The signed angle between the up axes of two bones, about the upper one's right axis. Knees
    // and elbows bend opposite ways, hence > -10 for one and < 10 for the other.
    const auto bend = [&](const char* upper, const char* lower) {
        const Transform &above = figure.Find(upper)->Pose(), &below = figure.Find(lower)->Pose();
        return SignedAngle(above.Up(), below.Up(), above.Right());
    };
    for (const char* side : {"Left", "Right"}) {
        const std::string leg = std::string("Hips/") + side + "Leg", arm = std::string("Hips/Chest/") + side + "Arm";
        CHECK(bend(leg.c_str(), (leg + "/Shin").c_str()) > -10);
        CHECK(bend(arm.c_str(), (arm + "/Forearm").c_str()) < 10);
    }
}
