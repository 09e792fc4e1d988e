#include "npc/police/CopSpawner.h"

#include <algorithm>
#include <stdexcept>

namespace Vontra::Zan::Mission::Police {

namespace {

template <class T>
const T* OneOf(const std::vector<T>& list, Random& random) {
    return &list[random.Range(0, static_cast<int>(list.size()))];
}

/// The next one of those that come one at a time. Also who is refused because there are enough waits for a while.
const CarForSpawn* AfterDelay(const std::vector<CarForSpawn>& list, bool isRoom, float delay, double now,
                              double& spawnTime, Random& random) {
    if (spawnTime > now || list.empty()) return nullptr;
    spawnTime = now + delay;
    return isRoom ? OneOf(list, random) : nullptr;
}

}  // namespace

void CopSpawner::Start(std::vector<const CopSpawnSetInfo*> sets, int maxStars) {
    std::ranges::stable_sort(sets, {}, &CopSpawnSetInfo::stars);
    if (sets.empty() || sets.front()->stars != 0) {
        throw std::runtime_error("Cop spawn set for zero stars did not set");
    }
    auto next = sets.begin();
    for (int stars = 0; stars <= maxStars; ++stars) {
        if (next != sets.end() && (*next)->stars == stars) current = *next++;
        spawnSetByStars.push_back(current);
    }
    SetStars(0);
}

const CarForSpawn* CopSpawner::Car(const PolicemenCount& count, Random& random) const {
    const bool isWanted = !current->spawnCars.empty() && MayPursue(count) && random.Share() <= current->spawnCopChance;
    return isWanted ? OneOf(current->spawnCars, random) : nullptr;
}

const std::string* CopSpawner::Pedestrian(const PolicemenCount& count, Random& random) const {
    const auto& list = current->spawnPedestrians;
    return !list.empty() && MayPursue(count) && random.Share() <= current->spawnCopChance ? OneOf(list, random)
                                                                                          : nullptr;
}

const CarForSpawn* CopSpawner::Helicopter(const PolicemenCount& count, double now, Random& random) {
    return AfterDelay(current->spawnHelicopters, count.Helicopters < current->helicoptersMaxCount,
                      current->helicopterSpawnDelay, now, helicopterSpawnTime, random);
}

const CarForSpawn* CopSpawner::Tank(const PolicemenCount& count, double now, Random& random) {
    return AfterDelay(current->spawnTanks, count.Tanks < current->tanksMaxCount, current->tankSpawnDelay, now,
                      tankSpawnTime, random);
}

}  // namespace Vontra::Zan::Mission::Police
