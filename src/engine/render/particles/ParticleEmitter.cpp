/*
 * Simulates particles and shows them through pieces, one for a plain shape or one for each part of
 * a model. A refresh advances the time, which moves the living particles, removes the old and adds
 * new ones, and then fills the emptied pieces again. Particles are kept either in the world or in
 * the emitter's own space, and births, gravity and drawing each convert accordingly. Refreshes ask
 * for the next one while the emitter plays or particles are left, so Play and Emit have to start
 * that chain.
 */
#include "engine/render/particles/ParticleEmitter.h"

#include <algorithm>

#include "engine/data/Value.h"
#include "engine/math/Scalar.h"
#include "engine/objects/World.h"
#include "engine/render/Graphics.h"

namespace engine {

void TypeIo<ParticleRange>::Read(const Value& from, ParticleRange& to, Reader& reader) {
    const Value::List* const ends = from.AsList();
    if (ends && ends->size() != 2) return reader.WrongKind(from, "a number, or two numbers");
    // A single number serves as both ends, which makes the range a fixed value.
    TypeIo<float>::Read(ends ? ends->front() : from, to.from, reader);
    TypeIo<float>::Read(ends ? ends->back() : from, to.to, reader);
}

void TypeIo<ParticleRange>::Write(const ParticleRange& from, Value& to) { to = Value::List{from.from, from.to}; }

void ParticleEmitter::SetEmitter(EmitterShape form, float radius, Vec3 scale) {
    emitter = form;
    emitterRadius = radius;
    emitterScale = scale;
}

/// A solid 1 m wide.
static Part UnitPart(ParticleShape shape) {
    Part part;
    part.half = Vec3::One() / 2;
    part.shape = shape == ParticleShape::Ball ? Part::Shape::Ball : Part::Shape::Box;
    if (shape == ParticleShape::Box) part.rounding = 0.12f;
    // Close to the half width of 0.5, so that the streak has round ends.
    if (shape == ParticleShape::Streak) part.rounding = 0.45f;
    return part;
}

void ParticleEmitter::Show(Stage& stage) {
    if (model.empty()) {
        pieces.emplace_back(stage, UnitPart(shape), Paint{'P', {}, glow}, softness);
    } else {
        const Model& each = GetGraphics().GetModels().Get(model);
        for (const Part& part : each.parts) pieces.emplace_back(stage, part, each.paints[part.paint], softness);
    }
    // Comes after the pieces are made, since it also hands them their colours.
    KeepMoments();
}

void ParticleEmitter::KeepMoments() {
    // Samples both ends of a life, hence one value more than there are moments.
    for (int i = 0; i <= ParticlePiece::Moments; ++i) {
        sizes[i] = sizeOverLife.Evaluate(static_cast<float>(i) / ParticlePiece::Moments);
    }
    for (ParticlePiece& piece : pieces) piece.SetColors(colorOverLife, color);
}

void ParticleEmitter::OnFieldAnimated() {
    KeepMoments();
    Visual::OnFieldAnimated();
}

void ParticleEmitter::Hide() {
    pieces.clear();
    particles.clear();
    playing = false;
}

// The same id gives the same sequence of chances.
void ParticleEmitter::OnCreated() { chance.Seed(static_cast<uint64_t>(Owner().Id())); }

void ParticleEmitter::OnStarted() {
    if (playsAtStart && !playing) Play();
}

void ParticleEmitter::Play() {
    // A looping emitter just carries on; one that doesn't loop starts again and keeps its living
    // particles.
    if (playing && loops) return;
    playing = true;
    // Negative while the delay lasts. Advance makes the burst on crossing 0, so without a delay it
    // has to be made here.
    played = -delay;
    due = 0;
    if (delay == 0) Burst();
    constexpr float Step = 0.1f;  // s
    // Runs through the longest lifetime in advance: 2 s take about 20 steps.
    for (float time = 0; prewarmed && time < lifetime.to; time += Step) Advance(Step);
    RefreshLater();
}

void ParticleEmitter::Emit(int count) {
    Add(count, Pose().ToWorld());
    RefreshLater();
}

void ParticleEmitter::Emit(Vec3 position, Vec3 velocity, float seconds) {
    const size_t before = particles.size();
    Add(1, Pose().ToWorld());
    // Nothing was added because the emitter is full, so the last particle is an older one that
    // must stay as it is.
    if (particles.size() == before) return;
    const Matrix toSpace = space == ParticleSpace::World ? Matrix() : Pose().ToWorld().Inverse();
    // Added to what the emitter's shape gave, as an offset from the emitter turned into the
    // particles' space.
    particles.back().position += toSpace.Direction(position - Pose().Position());
    particles.back().velocity += toSpace.Direction(velocity);
    particles.back().lifetime = seconds;
    RefreshLater();
}

void ParticleEmitter::Add(int count, const Matrix& place) {
    // Zero or less when the emitter is full, and then the loop adds none.
    const int most = std::min(count, mostParticles - static_cast<int>(particles.size()));
    for (int i = 0; i < most; ++i) particles.push_back(Make(place));
}

ParticleEmitter::Particle ParticleEmitter::Make(const Matrix& place) {
    Vec3 from, direction = Vec3::Forward();
    switch (emitter) {
        case EmitterShape::Point:
            direction = chance.Direction();
            break;
        case EmitterShape::Sphere:
            direction = chance.Direction();
            // The cube root spreads them evenly through the volume: a share of 0.125 gives half
            // the radius, within which lies an eighth of the ball.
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
            // The tangent grows without bound towards 90 degrees, hence the limit. The farther out
            // a particle starts, the more it leans: at 45 degrees, a start at the side (1, 0)
            // gives a slope of 1.
            const float open = std::tan(Min(coneAngle, 85) * ToRadians);
            direction = Vec3(side.x * open, side.y * open, 1).Normalized();
            break;
        }
    }
    from = from * emitterScale;
    Particle particle{from, direction * Pick(speed), {}, {}, 0, Pick(lifetime), Pick(size)};
    particle.spinAxis = turn == ParticleTurn::Upright ? Vec3::Up() : chance.Direction();
    particle.turn = turn == ParticleTurn::Emitter ? Pose().Rotation()
                                                  : Quat::AngleAxis(chance.Range(0.0f, 360.0f), particle.spinAxis);
    // In the object's space the scale is left out here, because ShowParticles applies it.
    if (space == ParticleSpace::World) {
        particle.position = place.Point(particle.position);
        particle.velocity = Pose().DirectionToWorld(particle.velocity) * Scale();
        particle.size *= Scale();
    }
    return particle;
}

void ParticleEmitter::Advance(float delta) {
    // Moves the old ones before new ones come, and does so after playing has ended too, so that
    // they live out their time.
    Move(delta);
    if (!playing) return;
    const bool waited = played < 0;
    played += delta;
    if (played < 0) return;
    if (waited) Burst();
    // Keeps the fraction for later: a rate of 15 with steps of 0.1 s gives 1.5, so one particle
    // now and two the next time.
    due += rate * delta;
    const size_t first = particles.size();
    Add(static_cast<int>(due), Pose().Seen());
    due -= std::floor(due);
    for (size_t i = first; i < particles.size(); ++i) {  // they came one after another
        particles[i].age = chance.Share() * delta;
        particles[i].position += particles[i].velocity * particles[i].age;
    }
    if (!loops && played >= duration) playing = false;
}

void ParticleEmitter::Move(float delta) {
    // Stays above 0 however long the step is: a drag of 2 over 1 s leaves a third of the speed,
    // where 1 - drag * delta would turn it round.
    const float slower = 1 / (1 + drag * delta);
    const Vec3 down(0, -gravity * delta, 0);
    const Vec3 falling = space == ParticleSpace::World ? down : Pose().DirectionToLocal(down);
    for (Particle& particle : particles) {
        particle.age += delta;
        particle.velocity = (particle.velocity + falling) * slower;
        particle.position += particle.velocity * delta;
    }
    std::erase_if(particles, [](const Particle& particle) { return particle.age >= particle.lifetime; });
}

void ParticleEmitter::Refresh() {
    Advance(unscaled ? GetTime().UnscaledDelta() : GetTime().Delta());
    if (playing || !particles.empty()) RefreshLater();
    // Done even when no particle is left, so that the last ones disappear.
    for (ParticlePiece& piece : pieces) piece.Clear(Owner().Layer());
    if (!particles.empty()) ShowParticles();
}

void ParticleEmitter::ShowParticles() {
    const bool isInWorld = space == ParticleSpace::World, isLight = shape == ParticleShape::Light && model.empty();
    const Matrix own = isInWorld ? Matrix() : Pose().Seen();
    const Vec3 scale(own.right.Length(), own.up.Length(), own.forward.Length());
    const Matrix turned = Matrix::From({}, isInWorld ? Quat() : Pose().Rotation());
    for (const Particle& particle : particles) {
        // Kept below the last moment so that moment + 1 is still in sizes. A newborn's age can
        // exceed its lifetime if that is shorter than the step.
        const float life = Min(0.999f, particle.age / particle.lifetime) * ParticlePiece::Moments;
        const int moment = static_cast<int>(life);
        const float now = particle.size * Lerp(sizes[moment], sizes[moment + 1], life - static_cast<float>(moment));
        const Vec3 at = own.Point(particle.position);
        if (isLight) {
            // Without a model, Show made exactly one piece.
            pieces.front().AddLight(at, now * scale.y, moment);
            continue;
        }
        Vec3 size = scale * now;
        // Its length follows the speed but doesn't fall below the particle's size.
        if (shape == ParticleShape::Streak) size.z = Max(size.z, particle.velocity.Length() * streak);
        Matrix place = TurnOf(particle, turned);
        place.origin = at;
        for (ParticlePiece& piece : pieces) piece.Add(place, size, moment);
    }
}

/// Axes of which z points there.
static Matrix Towards(Vec3 direction) {
    const Vec3 forward = direction.Normalized(), side = Cross(Vec3::Up(), forward).Normalized();
    // Straight up or down, the cross product with up vanishes and names no side, so the world's
    // right stands in.
    const Vec3 right = side == Vec3() ? Vec3::Right() : side;
    return {right, Cross(forward, right), forward, {}};
}

/// `own` is how the space stands that the particles are in.
Matrix ParticleEmitter::TurnOf(const Particle& particle, const Matrix& own) const {
    if (shape == ParticleShape::Streak) return Towards(own.Direction(particle.velocity));
    const bool isRound = shape == ParticleShape::Ball && model.empty();
    // A turn wouldn't show on a ball, and particles that stand like the emitter in its own space
    // follow its present rotation.
    if (isRound || (turn == ParticleTurn::Emitter && space == ParticleSpace::Object)) return own;
    if (spin == 0) return Matrix::From({}, particle.turn);
    // Worked out from the age, not summed up: a spin of 90 at 2 s gives 180 degrees on top of the
    // first turn.
    return Matrix::From({}, Quat::AngleAxis(spin * particle.age, particle.spinAxis) * particle.turn);
}

Bounds ParticleEmitter::WorldBounds() const {
    // How far the fastest and longest-lived particle gets by its starting speed: 3 m/s for 2 s and
    // a radius of 0.5 give 6.5 m at scale 1.
    const float reach = (speed.to * lifetime.to + emitterRadius) * Scale();
    return {Pose().Position(), {reach, reach, reach}};
}

}  // namespace engine
