#pragma once

#include <optional>

#include "engine/data/Enum.h"
#include "engine/math/Curve.h"
#include "engine/math/Gradient.h"
#include "engine/math/Random.h"
#include "engine/render/PartCloud.h"
#include "engine/render/StagePart.h"

namespace engine {

ENUM(ParticleShape, Ball, Box, Streak)         // a streak is as long as it flies fast
ENUM(EmitterShape, Point, Sphere, Box, Cone)   // a cone opens along z
ENUM(ParticleSpace, World, Object)             // what particles stay behind in, or move along with

/// Two numbers between which chance decides.
struct ParticleRange {
    float FIELD(from, 1);
    float FIELD(to, 1);
};

/// Throws out small solids that live for a while: smoke, sparks, splinters, flames.
class ParticleEmitter final : public Visual {
    COMPONENT()

    ParticleShape FIELD(shape);
    ParticleSpace FIELD(space);
    EmitterShape FIELD(emitter);
    float FIELD(emitterRadius, 0.1f, "m");
    float FIELD(coneAngle, 20, "degrees", {0, 90});
    Vec3 FIELD(emitterScale, Vec3::One());

    float FIELD(rate, 10, "1/s");
    int FIELD(burst, 0, "at each start");
    float FIELD(duration, 1, "s");
    bool FIELD(loops, true);
    bool FIELD(prewarmed, false);        ///< starts as if it had run for a while
    bool FIELD(playsAtStart, true);
    int FIELD(mostParticles, 200, nullptr, {1, 5000});

    ParticleRange FIELD(lifetime);       // s
    ParticleRange FIELD(speed);          // m/s
    ParticleRange FIELD(size);           // m
    Curve FIELD(sizeOverLife, Curve(1));
    Gradient FIELD(colorOverLife, Gradient(Color()));
    Color FIELD(color);
    float FIELD(glow, 0, "of its colour", {0, 4});
    float FIELD(softness, 0, "share", {0, 1});
    float FIELD(gravity, 0, "m/s²");
    float FIELD(drag, 0, "1/s");
    float FIELD(spin, 0, "degrees/s");

public:
    /// Particles come until the duration is over, or for ever when it loops.
    void Play();
    /// No more come; those there are live on.
    void Stop() { playing = false; }
    bool IsPlaying() const { return playing; }
    bool IsPrewarmed() const { return prewarmed; }
    void Emit(int count);
    void Emit(Vec3 position, Vec3 velocity, float seconds);

    void SetLifetime(float seconds) { lifetime.from = lifetime.to = seconds; }
    void SetSpeed(float metresPerSecond) { speed.from = speed.to = metresPerSecond; }
    float Speed() const { return speed.to; }
    void SetSize(float metres) { size.from = size.to = metres; }
    void SetColor(Color value) { color = value; }
    void SetEmitter(EmitterShape form, float radius, Vec3 scale);
    float EmitterRadius() const { return emitterRadius; }

    Bounds WorldBounds() const override;

private:
    struct Particle {
        Vec3 position, velocity;
        Vec3 turn;  // degrees
        float age, lifetime, size;
    };

    void Show(Stage& stage) override;
    void Hide() override;
    void Refresh() override;
    void OnStarted() override;

    void Advance(float delta);
    void Move(float delta);
    Particle Make();
    float Pick(const ParticleRange& range) { return chance.Range(range.from, range.to); }
    PartData Look(const Particle& particle, const Matrix& place) const;

    Random chance;  // its own: what is only seen must not change what happens
    std::vector<Particle> particles;
    std::optional<PartCloud> cloud;
    bool playing = false;
    float played = 0;  // s
    float due = 0;     // particles, with the part of the next one
};

}  // namespace engine
