/*
 * Makes particles, moves them and shows them as the parts of a cloud. The cloud exists from Show
 * to Hide, and Hide also drops the particles. Each Refresh asks for the next one, advances time,
 * which adds new particles and removes old ones, and then rebuilds the cloud from those left.
 * Particles are kept in world space or in that of the object, and Make, Emit and Refresh must
 * agree on which.
 */
#include "engine/render/ParticleEmitter.h"

#include "engine/math/Scalar.h"
#include "engine/objects/World.h"
#include "engine/render/PartLook.h"

namespace engine {

void ParticleEmitter::SetEmitter(EmitterShape form, float radius, Vec3 scale) {
    emitter = form;
    emitterRadius = radius;
    emitterScale = scale;
}

void ParticleEmitter::Show(Stage& stage) {
    cloud.emplace(stage);
    cloud->shape = shape == ParticleShape::Ball ? Part::Shape::Ball : Part::Shape::Box;
}

void ParticleEmitter::Hide() {
    cloud.reset();
    particles.clear();
    playing = false;
}

void ParticleEmitter::OnStarted() {
    if (playsAtStart && !playing) Play();
}

void ParticleEmitter::Play() {
    playing = true;
    played = due = 0;
    Emit(burst);
    constexpr float step = 0.1f;  // s
    // Runs through the longest lifetime in advance, about 20 steps for 2 s. An emitter that
    // doesn't loop may reach the end of its duration in here.
    for (float time = 0; prewarmed && time < lifetime.to; time += step) Advance(step);
}

void ParticleEmitter::Emit(int count) {
    for (int i = 0; i < count && particles.size() < static_cast<size_t>(mostParticles); ++i) particles.push_back(Make());
}

// Takes position and velocity in the world and brings them into the space where particles are
// kept. Size and turn are still left to chance.
void ParticleEmitter::Emit(Vec3 position, Vec3 velocity, float seconds) {
    if (particles.size() >= static_cast<size_t>(mostParticles)) return;
    Particle particle = Make();
    const Matrix toSpace = space == ParticleSpace::World ? Matrix() : Pose().ToWorld().Inverse();
    particle.position = toSpace.Point(position);
    particle.velocity = toSpace.Direction(velocity);
    particle.lifetime = seconds;
    particles.push_back(particle);
}

ParticleEmitter::Particle ParticleEmitter::Make() {
    Vec3 from, direction = Vec3::Forward();
    switch (emitter) {
        case EmitterShape::Point: direction = chance.Direction(); break;
        case EmitterShape::Sphere:
            direction = chance.Direction();
            // The cube root spreads particles evenly through the volume: a share of 0.125 gives
            // half the radius, and that inner ball holds an eighth of the volume.
            from = direction * (emitterRadius * std::cbrt(chance.Share()));
            break;
        case EmitterShape::Box: {
            const float x = chance.Range(-0.5f, 0.5f), y = chance.Range(-0.5f, 0.5f), z = chance.Range(-0.5f, 0.5f);
            from = {x, y, z};
            break;
        }
        case EmitterShape::Cone: {
            const Vec2 side = chance.InCircle();
            from = Vec3(side.x, side.y, 0) * emitterRadius;
            // Stops at 85 degrees because the tangent grows without bound towards 90.
            const float open = std::tan(Min(coneAngle, 85) * ToRadians);
            direction = Vec3(side.x * open, side.y * open, 1).Normalized();
            break;
        }
    }
    from = from * emitterScale;
    Particle particle{from, direction * Pick(speed), {}, 0, Pick(lifetime), Pick(size)};
    if (spin != 0) particle.turn = chance.Direction() * 180;
    // Placed in the world once, at birth, so that a moving emitter leaves them behind. Those in
    // object space are placed anew each frame.
    if (space == ParticleSpace::World) {
        const Matrix place = Pose().Seen();
        particle.position = place.Point(particle.position);
        particle.velocity = Pose().DirectionToWorld(particle.velocity);
    }
    return particle;
}

void ParticleEmitter::Advance(float delta) {
    if (playing) {
        due += rate * delta;
        played += delta;
        // Only whole particles are made and the rest is carried over: a rate of 10 over 0.25 s
        // gives 2 now and leaves 0.5 due.
        const int now = static_cast<int>(due);
        due -= static_cast<float>(now);
        Emit(now);
        if (!loops && played >= duration) playing = false;
    }
    Move(delta);
}

void ParticleEmitter::Move(float delta) {
    // Stays above 0 however long the frame is. With a drag of 10 and 0.2 s it is a third, where 1
    // - drag * delta would turn the flight around.
    const float slower = 1 / (1 + drag * delta);
    for (Particle& particle : particles) {
        particle.age += delta;
        particle.velocity = (particle.velocity - Vec3(0, gravity * delta, 0)) * slower;
        particle.position += particle.velocity * delta;
        particle.turn += Vec3(spin, spin * 0.7f, 0) * delta;
    }
    // Comes before Look in each Refresh, so the division by lifetime there never meets a lifetime
    // of 0.
    std::erase_if(particles, [](const Particle& particle) { return particle.age >= particle.lifetime; });
}

void ParticleEmitter::Refresh() {
    RefreshLater();
    Advance(GetTime().Delta());
    cloud->layer = Owner().Layer();
    cloud->parts.clear();
    const Matrix place = space == ParticleSpace::World ? Matrix() : Pose().Seen();
    for (const Particle& particle : particles) cloud->parts.push_back(Look(particle, place));
}

PartData ParticleEmitter::Look(const Particle& particle, const Matrix& place) const {
    const float life = particle.age / particle.lifetime;
    const float half = particle.size * sizeOverLife.Evaluate(life) / 2;
    const Color now = colorOverLife.Evaluate(life);
    Part part;
    part.shape = cloud->shape;
    part.half = {half, half, half};
    Quat turn = Quat::Euler(particle.turn);
    if (shape == ParticleShape::Streak) {
        turn = Quat::Look(particle.velocity);
        // Half of the way flown in 0.04 s: at 10 m/s the streak is 0.4 m long. A slow one never
        // gets shorter than it is wide.
        part.half.z = Max(half, particle.velocity.Length() * 0.02f);
    }
    PartData data = LookOf(part, {'P', color * now, glow});
    data.softness = static_cast<uint8_t>(softness * 255);
    SetPlace(data, place * Matrix::From(particle.position, turn));
    return data;
}

Bounds ParticleEmitter::WorldBounds() const {
    const float reach = speed.to * lifetime.to + emitterRadius;
    return {Pose().Position(), {reach, reach, reach}};
}

}  // namespace engine
