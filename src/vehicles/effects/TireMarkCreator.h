#pragma once

#include <memory>
#include <vector>

#include "vehicles/effects/TireMark.h"

namespace engine {
class Random;
}

namespace Vontra::Zan::Mission::Vehicle {

class Wheel;

/// Draws the marks of one wheel, one after the other.
class TireMarkCreator {
public:
    /// The marks that it makes are handed to that list at once.
    TireMarkCreator(Wheel& wheel, std::vector<std::unique_ptr<TireMark>>& tireMarks, const Material& material);

    void UpdateProcess(float delta, Random& random);
    /// What it was drawing begins to fade.
    void End() { CloseMark(); }

private:
    struct Edge {
        Vec3 left, right;
    };

    bool Slips() const;
    Edge EdgeHere() const;
    void StartMark();
    void UpdateMark(float delta, Random& random);
    void FixEdge(Random& random);
    void JoinToNext(int edge);
    void CollapseFrom(int first);
    void CloseMark();

    Ref<Wheel> wheel;
    std::vector<std::unique_ptr<TireMark>>& tireMarks;
    Material material;
    TireMark* curMark = nullptr;  // null while the wheel holds; marks that are being made stay in the list
    Edge current, previous;       // the latter ended the last mark
    bool continueMark = false;    // the next one joins it
    int curEdge = 0;              // the vertex that it begins with
    float gapDelay = 0;           // s until that edge is fixed
};

}  // namespace Vontra::Zan::Mission::Vehicle
