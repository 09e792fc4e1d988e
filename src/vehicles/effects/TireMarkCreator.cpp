#include "vehicles/effects/TireMarkCreator.h"

#include "engine/math/Random.h"
#include "engine/math/Scalar.h"
#include "vehicles/physics/Suspension.h"
#include "vehicles/physics/Wheel.h"

namespace Vontra::Zan::Mission::Vehicle {

namespace {

constexpr int TireMarkLength = 100;                  // the edge that closes a mark
constexpr float TireMarkGap = 0.1f;                  // s between two edges
constexpr float TireMarkHeight = 0.02f;              // m above the ground
constexpr float TireFadeTime = 10;                   // s
constexpr float SlipThreshold = 0.1f;                // squared
constexpr int FirstSeenEdge = 6, LastSeenEdge = 97;  // its ends run out

float SquaredSlip(const Wheel& wheel) { return wheel.Skid() * wheel.Skid() + wheel.sidewaysSlip * wheel.sidewaysSlip; }

}  // namespace

TireMarkCreator::TireMarkCreator(Wheel& wheel, std::vector<std::unique_ptr<TireMark>>& tireMarks,
                                 const Material& material)
    : wheel(&wheel), tireMarks(tireMarks), material(material) {}

void TireMarkCreator::UpdateProcess(float delta, Random& random) {
    if (wheel && Slips()) {
        if (!curMark) StartMark();
        current = EdgeHere();
    } else if (curMark) {
        CloseMark();
    }
    if (!curMark) return;
    if (curEdge >= TireMarkLength) {
        CloseMark();
    } else {
        UpdateMark(delta, random);
    }
}

bool TireMarkCreator::Slips() const { return wheel->grounded && SquaredSlip(*wheel) > SlipThreshold; }

TireMarkCreator::Edge TireMarkCreator::EdgeHere() const {
    const WheelContact& contact = wheel->contactPoint;
    const Vec3 axle = Quat::AngleAxis(90, contact.normal) * wheel->Pose().Right();
    const float side = wheel->suspensionParent->flippedSideFactor * (wheel->rawRPM < 0 ? -1.0f : 1.0f);
    const Vec3 middle = contact.point + contact.normal * TireMarkHeight, half = axle * (wheel->tireWidth * side);
    return {middle + half, middle - half};
}

void TireMarkCreator::StartMark() {
    curMark = tireMarks.emplace_back(std::make_unique<TireMark>(wheel->Owner().GetScene(), material)).get();
    if (continueMark) {
        MeshData& mesh = curMark->mesh;
        mesh.vertices[0] = previous.left;
        mesh.vertices[1] = previous.right;
        const int joint[] = {0, 3, 1, 0, 2, 3};
        std::copy(std::begin(joint), std::end(joint), mesh.triangles.begin());
    }
    curEdge = 2;
    gapDelay = TireMarkGap;
}

void TireMarkCreator::UpdateMark(float delta, Random& random) {
    if (gapDelay > 0) {
        gapDelay = Max(gapDelay - delta, 0);
        CollapseFrom(curEdge);
    } else {
        FixEdge(random);
    }
    curMark->MeshChanged();
}

void TireMarkCreator::FixEdge(Random& random) {
    const bool isSeen = curEdge >= FirstSeenEdge && curEdge <= LastSeenEdge;
    const float strength = (Min(SquaredSlip(*wheel), 3) + 5) / 10;
    const float alpha = random.Range(0.9f * strength, strength);
    curEdge += 2;
    gapDelay = TireMarkGap;
    CollapseFrom(curEdge);
    JoinToNext(curEdge);
    for (int side = 0; side < 2; ++side) {
        curMark->mesh.uv[curEdge + side] = {static_cast<float>(side), static_cast<float>(curEdge) * 0.5f};
        curMark->mesh.colors[curEdge + side] = Color(1, 1, 1, isSeen ? alpha : 0);
    }
}

void TireMarkCreator::JoinToNext(int edge) {
    std::vector<int>& triangles = curMark->mesh.triangles;
    const int corners[] = {edge, edge + 3, edge + 1, edge, edge + 2, edge + 3};
    for (int i = 0; i < 6; ++i) {
        const size_t place = 3 * edge - 3 + i;
        triangles[std::min(place, triangles.size() - 1)] = corners[i];
    }
}

/// Whatever is still to come lies on the current edge, unseen.
void TireMarkCreator::CollapseFrom(int first) {
    MeshData& mesh = curMark->mesh;
    for (int i = first; i < TireMark::VertexCount; ++i) {
        mesh.vertices[i] = i % 2 == 0 ? current.left : current.right;
        if (i > first + 1) mesh.colors[i].a = 0;
    }
}

void TireMarkCreator::CloseMark() {
    if (!curMark) return;
    const std::vector<Vec3>& vertices = curMark->mesh.vertices;
    previous = {vertices[TireMark::VertexCount / 2], vertices[TireMark::VertexCount / 2 + 1]};
    continueMark = wheel && wheel->grounded;
    curMark->FadeTime = TireFadeTime;
    curMark = nullptr;
}

}  // namespace Vontra::Zan::Mission::Vehicle
