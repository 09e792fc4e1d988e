#include "engine/physics/bullet/CollisionReports.h"

#include <algorithm>
#include <typeinfo>
#include <unordered_map>

#include "engine/objects/Guard.h"
#include "engine/physics/bullet/BulletWorld.h"
#include "engine/physics/bullet/Convert.h"

namespace engine::bullet {

namespace {

uint64_t PairOf(const Fixture& a, const Fixture& b) {
    return uint64_t(std::min(a.id, b.id)) << 32 | uint64_t(std::max(a.id, b.id));
}

/// Bodies sink into each other by up to a step's way before they are stopped: the surface of what stands still counts.
btVector3 PointOf(const btManifoldPoint& contact, const btPersistentManifold& manifold) {
    if (manifold.getBody0()->isStaticOrKinematicObject()) return contact.getPositionWorldOnA();
    if (manifold.getBody1()->isStaticOrKinematicObject()) return contact.getPositionWorldOnB();
    return (contact.getPositionWorldOnA() + contact.getPositionWorldOnB()) / 2;
}

/// Bullet makes contacts a little before things meet: it is one from the first push.
bool IsReal(const btManifoldPoint& point) { return point.getDistance() <= 0 || point.m_appliedImpulse > 0; }

/// What these two got from each other in the step, at all places where they touch.
Vec3 WholeImpulse(const Actor& on, const Actor& from, const std::vector<BulletWorld::Touch>& touches) {
    Vec3 impulse;
    for (const BulletWorld::Touch& touch : touches) {
        const Actor *const first = touch.first->actor, *const second = touch.second->actor;
        const bool swapped = first == &from && second == &on;
        if (!swapped && (first != &on || second != &from)) continue;
        for (int i = 0; i < touch.manifold->getNumContacts(); ++i) {
            const btManifoldPoint& point = touch.manifold->getContactPoint(i);
            impulse +=
                FromBullet(point.m_normalWorldOnB) * (swapped ? -point.m_appliedImpulse : point.m_appliedImpulse);
        }
    }
    return impulse;
}

/// Remembered for each class: a cast that fails is slow, and whatever touches a trigger asks in each step.
template <class Receiver>
bool IsA(const Component& component) {
    static std::unordered_map<const std::type_info*, bool> known;
    const auto [found, isNew] = known.try_emplace(&typeid(component));
    if (isNew) found->second = dynamic_cast<const Receiver*>(&component) != nullptr;
    return found->second;
}

/// Calls `call(Receiver&)` for all receivers that an event on this collider concerns.
template <class Receiver, class Call>
void ForEachReceiver(const Collider& collider, const Body* body, const char* name, Call call) {
    std::vector<Component*> receivers;  // all of them, before one can change anything
    const auto add = [&](const Object& object) {
        for (Component* each : object.Components()) {
            if (IsA<Receiver>(*each)) receivers.push_back(each);
        }
    };
    if (body) add(body->Owner());
    if (!body || &body->Owner() != &collider.Owner()) add(collider.Owner());
    for (Component* each : receivers) {
        if (each->IsRunning() && each->IsStarted()) Guard(*each, name, [&] { call(dynamic_cast<Receiver&>(*each)); });
    }
}

}  // namespace

void CollisionReports::Collect(BulletWorld& world) {
    CollectContacts(world);
    CollectTriggers(world);
}

void CollisionReports::CollectContacts(BulletWorld& world) {
    contacts.clear();
    std::vector<PairId> now;
    for (const BulletWorld::Touch& touch : world.Touches()) {
        const PairId pair = PairOf(*touch.first, *touch.second);
        if (std::binary_search(touching.begin(), touching.end(), pair)) {
            now.push_back(pair);
            continue;
        }
        std::vector<CollisionPoint> points;
        for (int i = 0; i < touch.manifold->getNumContacts(); ++i) {
            const btManifoldPoint& point = touch.manifold->getContactPoint(i);
            if (!IsReal(point)) continue;
            points.push_back({FromBullet(PointOf(point, *touch.manifold)), FromBullet(point.m_normalWorldOnB)});
        }
        if (points.empty()) continue;
        now.push_back(pair);
        contacts.push_back({pair,
                            {touch.first->collider, touch.first->actor->body},
                            {touch.second->collider, touch.second->actor->body},
                            std::move(points),
                            FromBullet(touch.velocity),
                            WholeImpulse(*touch.first->actor, *touch.second->actor, world.Touches())});
    }
    std::sort(now.begin(), now.end());
    touching = std::move(now);
    std::stable_sort(contacts.begin(), contacts.end(),
                     [](const Contact& a, const Contact& b) { return a.pair < b.pair; });
    // A fast body has a contact that was foreseen beside the usual one.
    const auto same = [](const Contact& a, const Contact& b) { return a.pair == b.pair; };
    contacts.erase(std::unique(contacts.begin(), contacts.end(), same), contacts.end());
}

void CollisionReports::CollectTriggers(BulletWorld& world) {
    const auto byPair = [](const Inside& a, const Inside& b) { return a.pair < b.pair; };
    std::vector<Inside> now;
    for (const auto& [first, second] : world.GetDispatcher().insideTriggers) {
        now.push_back({PairOf(*first, *second), first, second});
    }
    std::sort(now.begin(), now.end(), byPair);
    for (Inside& each : now) each.entered = !std::binary_search(inside.begin(), inside.end(), each, byPair);

    left.clear();
    for (const Inside& each : inside) {
        const bool bothAreThere = each.first && each.second && PairOf(*each.first, *each.second) == each.pair;
        if (bothAreThere && !std::binary_search(now.begin(), now.end(), each, byPair)) left.push_back(each);
    }
    inside = std::move(now);
}

void CollisionReports::Deliver() {
    for (const Contact& each : contacts) {
        Tell(each, each.first, each.second, 1);
        Tell(each, each.second, each.first, -1);
    }
    const auto tellBoth = [](const Inside& pair, TriggerEvent event) {
        Tell(pair.first, pair.second, event);
        Tell(pair.second, pair.first, event);
    };
    for (const Inside& each : left) tellBoth(each, TriggerEvent::Exit);
    for (const Inside& each : inside) {
        if (each.entered) tellBoth(each, TriggerEvent::Enter);
        tellBoth(each, TriggerEvent::Stay);
    }
}

void CollisionReports::Tell(const Contact& contact, const Side& own, const Side& other, float sign) {
    if (!own.collider || !other.collider) return;
    Collision collision{
        *own.collider,         *other.collider, other.body.Get(), contact.points, contact.relativeVelocity * sign,
        contact.impulse * sign};
    for (CollisionPoint& each : collision.points) each.normal *= sign;
    ForEachReceiver<ContactReceiver>(*own.collider, own.body.Get(), "OnContact", [&](ContactReceiver& receiver) {
        if (other.collider) receiver.OnContact(collision);
    });
}

void CollisionReports::Tell(const Ref<Fixture>& own, const Ref<Fixture>& other, TriggerEvent event) {
    const auto isOn = [](const Ref<Fixture>& each) { return each && each->collider; };
    if (!isOn(own) || !isOn(other)) return;
    ForEachReceiver<TriggerReceiver>(*own->collider, own->actor->body, "OnTrigger", [&](TriggerReceiver& receiver) {
        if (!isOn(other)) return;
        switch (event) {
            case TriggerEvent::Enter:
                return receiver.OnTriggerEnter(*other->collider);
            case TriggerEvent::Stay:
                return receiver.OnTriggerStay(*other->collider);
            case TriggerEvent::Exit:
                return receiver.OnTriggerExit(*other->collider);
        }
    });
}

}  // namespace engine::bullet
