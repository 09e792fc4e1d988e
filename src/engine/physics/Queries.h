#pragma once

#include <optional>
#include <span>
#include <variant>
#include <vector>

#include "engine/math/Quat.h"
#include "engine/math/Ray.h"
#include "engine/physics/LayerMask.h"

namespace engine {

class Body;
class Collider;
class Object;

struct Sphere {
    Vec3 center;
    float radius = 0;  ///< m
};
struct Capsule {
    Vec3 from, to;     ///< the centres of its round ends
    float radius = 0;  ///< m
};
struct Box {
    Vec3 center, half;
    Quat rotation;
};
using Volume = std::variant<Sphere, Capsule, Box>;

enum class Triggers { Met, Ignored };

/// Asks what colliders are where: `if (auto hit = queries.Raycast({eye, forward}, 30, mask)) ... hit->point`.
/// It sees every collider as it stands at the moment of the call.
class Queries {
public:
    /// What may be met. A mask alone does as well; triggers are met unless said otherwise. Who asks for himself leaves
    /// himself out: `Raycast(ray, 100, Filter(shots).Except(Owner()))`.
    struct Filter {
        LayerMask layers = LayerMask::Visible();
        Triggers triggers = Triggers::Met;
        std::span<Collider* const> leftOut;
        const Object* leftOutTree = nullptr;

        Filter() {}
        Filter(LayerMask layers, Triggers triggers = Triggers::Met) : layers(layers), triggers(triggers) {}
        Filter(Triggers triggers) : triggers(triggers) {}

        /// The list has to last as long as the query.
        Filter Except(std::span<Collider* const> colliders) const {
            Filter filter = *this;
            filter.leftOut = colliders;
            return filter;
        }
        /// All that is on this object or below it.
        Filter Except(const Object& tree) const {
            Filter filter = *this;
            filter.leftOutTree = &tree;
            return filter;
        }
    };
    struct Hit {
        Vec3 point;
        Vec3 normal;         ///< of the surface that was hit, of length 1
        float distance = 0;  ///< m, from the start
        Collider* collider = nullptr;
        Body* body = nullptr;  ///< that the collider belongs to, or null
    };
    static constexpr int ManyHits = 100;

    virtual ~Queries() = default;

    /// The nearest collider that the ray enters. One that encloses the origin is not hit.
    virtual std::optional<Hit> Raycast(const Ray& ray, float length, Filter filter = {}) const = 0;
    /// The same for rays that lie close together: all of them take hardly longer than one.
    virtual std::vector<std::optional<Hit>> RaycastEach(std::span<const Ray> rays, float length,
                                                        Filter filter = {}) const = 0;
    /// The nearest `atMost` of all those hits, by distance.
    virtual std::vector<Hit> RaycastAll(const Ray& ray, float length, Filter filter = {},
                                        int atMost = ManyHits) const = 0;

    /// What a moving volume hits first: `Cast(Sphere{center, 0.3f}, Vec3::Up(), 2)`. Colliders that it touches at the
    /// start count too, with distance 0 and the point of contact.
    virtual std::optional<Hit> Cast(const Volume& volume, Vec3 direction, float length, Filter filter = {}) const = 0;
    virtual std::vector<Hit> CastAll(const Volume& volume, Vec3 direction, float length, Filter filter = {},
                                     int atMost = ManyHits) const = 0;

    /// What a volume touches, the oldest colliders first.
    virtual std::vector<Collider*> Overlap(const Volume& volume, Filter filter = {}, int atMost = ManyHits) const = 0;
    virtual bool TouchesAny(const Volume& volume, Filter filter = {}) const = 0;

    virtual Vec3 Gravity() const = 0;  ///< m/s²
};

}  // namespace engine
