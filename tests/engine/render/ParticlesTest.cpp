#include <doctest/doctest.h>

#include "engine/data/Files.h"
#include "engine/objects/Search.h"
#include "engine/objects/World.h"
#include "engine/render/Graphics.h"
#include "engine/render/particles/ParticleEmitter.h"

using namespace engine;

namespace {

struct Fixture {
    Files files{TEST_DATA};
    World world{files};
    const Stage& stage = world.AddSystem<Graphics>(files, world.GetTime(), nullptr).GetStage();
    Object& sparkler = world.GetTemplates().Get("Sparkler").Copy(world.GetScenes().Permanent());
    ParticleEmitter& burst = *FindComponent<ParticleEmitter>(*sparkler.Find("Burst"));
    ParticleEmitter& stream = *FindComponent<ParticleEmitter>(*sparkler.Find("Stream"));

    void Run(float seconds) {
        for (float time = 0; time < seconds - 0.01f; time += 0.02f) world.RunFrame(0.02f);
    }
    std::vector<PartData> Parts() const {
        std::vector<PartData> all;
        for (const PartCloud* cloud : stage.clouds) all.insert(all.end(), cloud->parts.begin(), cloud->parts.end());
        return all;
    }
};

}  // namespace

TEST_CASE_FIXTURE(Fixture, "a burst comes after its delay, never exceeds its limit, and goes again") {
    Run(0.2f);
    CHECK(Parts().empty());
    burst.Play();
    Run(0.08f);
    CHECK(Parts().empty());
    Run(0.04f);
    CHECK(Parts().size() == 10);
    burst.Burst();
    Run(0.02f);
    CHECK(Parts().size() == 15);
    Run(0.6f);
    CHECK(Parts().empty());
}

TEST_CASE_FIXTURE(Fixture, "a stream goes on until it is stopped, and its last particles fly on") {
    stream.Play();
    Run(1);
    CHECK(Parts().size() >= 9);
    CHECK(Parts().size() <= 11);
    stream.Play();  // it runs already
    CHECK(Parts().size() <= 11);
    stream.Stop();
    Run(0.1f);
    CHECK(stream.HasParticles());
    Run(0.12f);
    CHECK_FALSE(stream.HasParticles());
    CHECK(Parts().empty());
}

TEST_CASE_FIXTURE(Fixture, "particles stay behind, or move and grow with their emitter") {
    burst.Burst();
    stream.Emit({5, 0, 0}, {}, 1);
    sparkler.Pose().SetLocal({0, 100, 0}, {}, {2, 2, 2});
    Run(0.02f);
    int left = 0, taken = 0;
    for (const PartData& part : Parts()) {
        (part.rows[1][3] == 0 ? left : taken)++;
        if (part.rows[1][3] == 0) continue;
        CHECK(part.rows[0][3] == doctest::Approx(10));
        CHECK(part.half[0] == doctest::Approx(0.5f));  // of a size of 0.5
    }
    CHECK(left == 10);
    CHECK(taken == 1);
}
