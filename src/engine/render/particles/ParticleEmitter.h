#pragma once

#include <list>
#include <string>

#include "engine/data/Enum.h"
#include "engine/math/Curve.h"
#include "engine/math/Random.h"
#include "engine/render/StagePart.h"
#include "engine/render/particles/ParticlePiece.h"

namespace engine {

ENUM(ParticleShape, Ball, Box, Streak,
     Light)                                // a streak looks where it flies; a light shines, at night on the ground too
ENUM(ParticleTurn, Any, Upright, Emitter)  // how those that aren't round stand; those of "Emitter" as it does
ENUM(EmitterShape, Point, Sphere, Box, Cone)  // a cone opens along z
ENUM(ParticleSpace, World, Object)            // what particles stay behind in, or move along with

/// Two numbers between which chance decides; in data [0.5, 2], or 1 when they are the same.
struct ParticleRange {
    float from = 1, to = 1;
};
DECLARE_TYPE_IO(ParticleRange)

/// Throws out small solids that live for a while: smoke, sparks, splinters, flames. The larger its object is, the
/// larger they are and the farther they fly.
class ParticleEmitter final : public Visual {
    COMPONENT()

    ParticleShape FIELD(shape);
    std::string FIELD(model, "", "Model");  ///< in place of the shape; sizes are then in times its own
    ParticleTurn FIELD(turn);
    ParticleSpace FIELD(space);
    EmitterShape FIELD(emitter);
    float FIELD(emitterRadius, 0.1f, "m");
    float FIELD(coneAngle, 20, "degrees", {0, 90});
    Vec3 FIELD(emitterScale, Vec3::One());

    float FIELD(rate, 0, "1/s");
    int FIELD(burst, 0, "at each start");
    float FIELD(delay, 0, "s");  ///< from each start to the first particle
    float FIELD(duration, 1, "s");
    bool FIELD(loops);
    bool FIELD(prewarmed, false);  ///< starts as if it had run for a while
    bool FIELD(playsAtStart);
    bool FIELD(unscaled);  ///< goes on while the game is paused
    int FIELD(mostParticles, 200, nullptr, {1, 5000});

    ParticleRange FIELD(lifetime);  // s
    ParticleRange FIELD(speed);     // m/s
    ParticleRange FIELD(size);      // m
    Curve FIELD(sizeOverLife, Curve(1));
    Gradient FIELD(colorOverLife, Gradient(Color()));
    Color FIELD(color);
    float FIELD(glow, 0, "of its colour", {0, 4});
    float FIELD(softness, 0, "share",
                {-1, 1});             ///< the outline fades, as that of smoke; below 0 the middle, as of a bubble
    float FIELD(streak, 0.04f, "s");  ///< the way that a streak flies in this time is its length
    float FIELD(gravity, 0, "m/s²");
    float FIELD(drag, 0, "1/s");
    float FIELD(spin, 0, "degrees/s");

public:
    /// Particles come until the duration is over, or for ever when it loops; then a second call changes nothing.
    void Play();
    /// No more come; those there are live on.
    void Stop() { playing = false; }
    bool IsPlaying() const { return playing; }
    bool Loops() const { return loops; }
    bool HasParticles() const { return !particles.empty(); }
    void Burst() { Emit(burst); }
    void Emit(int count);
    /// One more, there and not at the emitter; with its own speed in addition.
    void Emit(Vec3 position, Vec3 velocity, float seconds);

    void SetLifetime(float seconds) { lifetime.from = lifetime.to = seconds; }
    float Speed() const { return speed.to; }
    void SetEmitter(EmitterShape form, float radius, Vec3 scale);

    Bounds WorldBounds() const override;

private:
    struct Particle {
        Vec3 position, velocity;
        Quat turn;
        Vec3 spinAxis;
        float age, lifetime, size;
    };

    void Show(Stage& stage) override;
    void Hide() override;
    void Refresh() override;
    void OnCreated() override;
    void OnStarted() override;
    void OnFieldAnimated() override;

    void Advance(float delta);
    void Move(float delta);
    void Add(int count, const Matrix& place);
    Particle Make(const Matrix& place);
    float Pick(const ParticleRange& range) { return chance.Range(range.from, range.to); }
    float Scale() const { return Pose().ToWorld().up.Length(); }
    void KeepMoments();
    void ShowParticles();
    Matrix TurnOf(const Particle& particle, const Matrix& own) const;

    Random chance;  // its own: what is only seen must not change what happens
    std::vector<Particle> particles;
    std::list<ParticlePiece> pieces;
    float sizes[ParticlePiece::Moments + 1];
    bool playing = false;
    float played = 0;  // s; below 0 during the delay
    float due = 0;     // particles, with the part of the next one
};

}  // namespace engine
