#pragma once

#include "core/chance/Ranged.h"
#include "engine/data/Enum.h"
#include "engine/math/SeededRandom.h"
#include "services/content/IInfo.h"
#include "services/factmanager/Fact.h"
#include "services/storage/Reward.h"

namespace Vontra::Zan::Global::DailyTasks {

ENUM(DailyTaskDifficult, Easy, Medium, Hard)

/// All of them are paid.
struct RewardsVariant {
    std::vector<Reward> FIELD(Rewards);
};

struct DailyTaskVariant {
    DailyTaskDifficult FIELD(Difficult);
    RangedInt FIELD(Count, {1, 1}, nullptr, {1, 1e6});
    /// One of these it is about: also sides and kinds of goods, whose names are texts, too.
    std::vector<std::string> FIELD(Targets, {}, "Vehicle, Weapon, BuildingName, Text");
    std::vector<RewardsVariant> FIELD(RewardsVariants);
};

/// What one task wants, and what it pays.
struct DailyTaskTarget {
    DailyTaskDifficult Difficult{};
    int Count = 1;
    std::string Name;  ///< out of Targets
    const std::vector<Reward>* Rewards = nullptr;
};

/// What there has to be, or nobody could do it.
enum class DailyTaskNeed { Nothing, Advert, BuildingSite, Achievement, DangerArea };

/// A kind of task. Its records stand in DailyTaskKinds.cpp.
struct BaseDailyTaskInfo : IInfo {
    DECLARE_RECORD()
    std::string FIELD(icon, "", "Drawing");
    std::string FIELD(descriptionKey, "", "Text");     ///< {0} and {1}: how many, and of what
    std::string FIELD(subDescriptionKey, "", "Text");  ///< beside what is counted; empty: it is done at once
    std::vector<DailyTaskVariant> FIELD(taskVariants);

    /// The same seed always picks the same.
    DailyTaskTarget Pick(SeededRandom random) const;
    /// How many he has after that fact.
    virtual int CountAfter(const Fact& fact, const DailyTaskTarget& target, int before) const {
        return IsCounted(fact, target) ? before + 1 : before;
    }

    virtual DailyTaskNeed GetNeed() const { return DailyTaskNeed::Nothing; }

    std::string GetIcon() const override { return icon; }
    std::string Complaint(const IDatabaseManager& others) const override;

protected:
    virtual bool IsCounted(const Fact&, const DailyTaskTarget&) const { return false; }

    // What saved seeds mean: all of that is drawn, in this order, but for what a kind leaves out.
    virtual bool DrawsVariant() const { return true; }
    virtual void Draw(const DailyTaskVariant& variant, DailyTaskTarget& target, SeededRandom& random) const {
        DrawCount(variant, target, random);
    }
    static void DrawCount(const DailyTaskVariant& variant, DailyTaskTarget& target, SeededRandom& random);
    static void DrawName(const DailyTaskVariant& variant, DailyTaskTarget& target, SeededRandom& random);
};

}  // namespace Vontra::Zan::Global::DailyTasks

namespace Vontra {
using namespace Zan::Global::DailyTasks;
}
