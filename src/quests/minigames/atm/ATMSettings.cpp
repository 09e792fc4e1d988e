#include "quests/minigames/atm/ATMSettings.h"

#include <cmath>

#include "engine/data/Filled.h"
#include "engine/math/Random.h"

namespace Vontra::Zan::Mission::MiniGame::ATMHacking {

namespace {

/// Always the same line, but mirrored by chance and a little shaken.
struct SimpleATMScheme final : ATMScheme {
    RECORD()
    Vec2 FIELD(defaultSize, {1, 1});  // of the area that the elements lie in
    Vec2 FIELD(noise);                // the most that chance adds
    Filled<Vec2> FIELD(elements);

    std::vector<Vec2> CalculateScheme(float width, float height, Random& random) const override {
        const bool isMirroredInY = random.Share() > 0.5f, isMirroredInX = random.Share() > 0.5f;
        std::vector<Vec2> path;
        for (const Vec2 element : elements) {
            const float x = (isMirroredInX ? defaultSize.x - element.x : element.x) + random.Range(0.0f, noise.x);
            const float y = (isMirroredInY ? defaultSize.y - element.y : element.y) + random.Range(0.0f, noise.y);
            path.push_back({x * width / defaultSize.x, y * height / defaultSize.y});
        }
        return path;
    }
};

struct ProbableScheme {
    std::shared_ptr<const ATMScheme> FIELD_AS(Scheme, "Scheme");
    float FIELD(Probability, 1, "beside the others'", {0, 1e6});
};

/// One of several, by chance.
struct ComplexATMScheme final : ATMScheme {
    RECORD()
    Filled<ProbableScheme> FIELD(probableSchemes);

    std::vector<Vec2> CalculateScheme(float width, float height, Random& random) const override {
        const ATMScheme* const scheme = Choose(random);
        return scheme ? scheme->CalculateScheme(width, height, random) : std::vector<Vec2>();
    }
    const ATMScheme* Choose(Random& random) const {
        if (probableSchemes.empty()) return nullptr;
        float total = 0;
        for (const ProbableScheme& each : probableSchemes) total += each.Probability;
        float rest = random.Range(0.0f, total);
        for (const ProbableScheme& each : probableSchemes) {
            if (rest < each.Probability) return each.Scheme.get();
            rest -= each.Probability;
        }
        return probableSchemes.back().Scheme.get();
    }
};

}  // namespace

int ATMSettings::CalculateScore(float timePercent) const {
    return static_cast<int>(std::floor(score.Evaluate(timePercent)));
}
std::vector<Vec2> ATMSettings::GetScheme(float width, float height, Random& random) const {
    return scheme ? scheme->CalculateScheme(width, height, random) : std::vector<Vec2>();
}

}  // namespace Vontra::Zan::Mission::MiniGame::ATMHacking
