#include <doctest/doctest.h>

#include "combat/fraction/IFractionManager.h"
#include "tests/TestContext.h"
#include "tests/services/preferences/FakePreferenceManager.h"

using namespace Vontra;

TEST_CASE("who stands how to whom, and what the player changes about it") {
    FakePreferenceManager preferences;
    const char* const settings = R"({
        startPlayerRelations: [{FractionType: "Police", RelationValue: 0.5}, {FractionType: "Gangster", RelationValue: -1}],
        npcRelations: [{FirstFraction: "Police", SecondFraction: "Gangster", Relation: "Hostile"},
                       {FirstFraction: "Police", SecondFraction: "Police", Relation: "Friendly"}]})";
    {
        TestContext test(preferences);
        auto& fractions = test.Start<IFractionManager>(settings);
        const auto relation = [&](FractionType a, FractionType b) {
            CHECK(fractions.GetRelation(a, b) == fractions.GetRelation(b, a));
            return fractions.GetRelation(a, b);
        };
        CHECK(relation(FractionType::Gangster, FractionType::Police) == Relation::Hostile);
        CHECK(relation(FractionType::Police, FractionType::Police) == Relation::Friendly);
        CHECK(relation(FractionType::Gangster, FractionType::Gangster) == Relation::Neutral);
        CHECK(relation(FractionType::Player, FractionType::Gangster) == Relation::Hostile);
        CHECK(relation(FractionType::Player, FractionType::Police) == Relation::Neutral);
        fractions.ChangePlayerRelation(FractionType::Police, 0.5f);
        CHECK(relation(FractionType::Player, FractionType::Police) == Relation::Friendly);
        fractions.ChangePlayerRelation(FractionType::Police, -2);
        fractions.ChangePlayerRelation(FractionType::Civilian, 5);  // they don't care
        CHECK(relation(FractionType::Player, FractionType::Civilian) == Relation::Neutral);
    }
    TestContext nextDay(preferences);
    CHECK(nextDay.Start<IFractionManager>(settings).GetRelation(FractionType::Police, FractionType::Player) ==
          Relation::Hostile);
}
