#pragma once

#include <vector>

#include "engine/math/Random.h"
#include "npc/police/CopSpawnSetInfo.h"
#include "npc/police/IPolicemanHolder.h"

namespace Vontra::Zan::Mission::Police {

/// How many of the police there are, by what they do.
struct PolicemenCount {
    int Pursuers = 0, Helicopters = 0, Tanks = 0;
};

/// Decides whether another one of the police is to come, and who.
class CopSpawner {
public:
    /// Each level has the set with its stars, or else that of the next lower one. Throws without one for no stars.
    void Start(std::vector<const CopSpawnSetInfo*> sets, int maxStars);
    void SetStars(int stars) { current = spawnSetByStars[stars]; }
    const CopSpawnSetInfo& Current() const { return *current; }
    bool MayPursue(const PolicemenCount& count) const { return count.Pursuers < current->smartCopMaxCount; }

    const CarForSpawn* Car(const PolicemenCount& count, Random& random) const;
    const std::string* Pedestrian(const PolicemenCount& count, Random& random) const;
    const CarForSpawn* Helicopter(const PolicemenCount& count, double now, Random& random);
    const CarForSpawn* Tank(const PolicemenCount& count, double now, Random& random);

private:
    std::vector<const CopSpawnSetInfo*> spawnSetByStars;
    const CopSpawnSetInfo* current = nullptr;
    double helicopterSpawnTime = 0, tankSpawnTime = 0;  // s; none before
};

}  // namespace Vontra::Zan::Mission::Police
