#include <algorithm>

#include "combat/fraction/IFractionManager.h"
#include "core/Manager.h"
#include "core/collections/OrderedMap.h"
#include "services/preferences/IPreferenceManager.h"

namespace Vontra::Zan::Mission::Fraction {

namespace {

struct PlayerRelation {
    FractionType FIELD_AS(fractionType, "FractionType");
    float FIELD(RelationValue);
};

struct NPCRelation {
    FractionType FIELD(FirstFraction);
    FractionType FIELD(SecondFraction);
    Relation FIELD_AS(relation, "Relation", Relation::Neutral);

    bool IsBetween(FractionType a, FractionType b) const {
        return (FirstFraction == a && SecondFraction == b) || (FirstFraction == b && SecondFraction == a);
    }
};

}  // namespace

class FractionManager final : public Component, public virtual IFractionManager, public virtual IPostResolved {
    COMPONENT()

    static constexpr const char* ChangedPlayerRelation = "ChangedPlayerRelation";

    std::vector<PlayerRelation> FIELD(startPlayerRelations);
    std::vector<NPCRelation> FIELD(npcRelations);  ///< those that aren't here don't care for each other

    Inject<IPreferenceManager> preferenceManager;

    OrderedMap<FractionType, float> changedPlayerRelations;

    void PostResolved() override {
        for (const EnumNames::Member& member : NamesOf(FractionType()).Members()) {
            const auto fraction = static_cast<FractionType>(member.value);
            changedPlayerRelations.Add(fraction, preferenceManager->LoadValue(KeyOf(fraction), 0.0f));
        }
    }
    static std::string KeyOf(FractionType fraction) { return ToText(fraction) + ChangedPlayerRelation; }

    Relation GetRelation(FractionType first, FractionType second) const override {
        if (first == FractionType::Player) return RelationToPlayer(second);
        if (second == FractionType::Player) return RelationToPlayer(first);
        const auto found =
            std::ranges::find_if(npcRelations, [&](const NPCRelation& each) { return each.IsBetween(first, second); });
        return found != npcRelations.end() ? found->relation : Relation::Neutral;
    }
    Relation RelationToPlayer(FractionType fraction) const {
        const auto start = std::ranges::find(startPlayerRelations, fraction, &PlayerRelation::fractionType);
        if (start == startPlayerRelations.end()) return Relation::Neutral;
        const float value = start->RelationValue + *changedPlayerRelations.Find(fraction);
        if (value <= -1) return Relation::Hostile;
        return value >= 1 ? Relation::Friendly : Relation::Neutral;
    }

    void ChangePlayerRelation(FractionType fraction, float value) override {
        float& change = *changedPlayerRelations.Find(fraction);
        change += value;
        preferenceManager->SaveValue(KeyOf(fraction), change);
    }
};

}  // namespace Vontra::Zan::Mission::Fraction
