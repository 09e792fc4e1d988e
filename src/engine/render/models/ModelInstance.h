#pragma once

#include <memory>

#include "engine/render/Roster.h"
#include "engine/render/models/Model.h"
#include "engine/render/parts/PartData.h"

namespace engine {

class ModelBatch;
class Stage;
class Texture;

/// A model that stands in the world. What isn't changed costs nothing but its drawing.
class ModelInstance : public Member<ModelInstance> {
public:
    /// The model must live as long.
    ModelInstance(Stage& stage, const Model& model);
    ~ModelInstance();

    const Model& GetModel() const { return model; }
    int layer = 0;  ///< 0 to 31; cameras choose by it
    bool visible = true;
    bool lightsOn = true;  ///< for the lamps of its model

    /// Becomes part of a group, or of none.
    void Join(ModelBatch* group);
    /// Moves it as a whole: all joints go back to rest.
    void SetPlace(const Matrix& place);
    /// The same with joints turned from their rest, in the order of the model's; what hangs on them follows.
    void SetPose(const Matrix& place, const std::vector<Quat>& turns);
    /// Where a joint is in the world; those below it don't follow by themselves.
    void SetJoint(int joint, const Matrix& place);
    /// Sets the joints as soon as somebody looks: most figures of a city are out of sight.
    class Poser {
    public:
        virtual void SetJoints() = 0;

    protected:
        ~Poser() = default;
    };
    void PoseLater(Poser& value);
    const Matrix& Place() const { return joints[0]; }
    const Matrix& JointPlace(int joint) const {
        Pose();
        return joints[joint];
    }
    /// What rests on the ground there: a limp figure may lie far from where it stood.
    Vec3 Foot() const { return joints[0].origin + astray; }
    bool IsAstray() const { return !(astray == Vec3()); }

    /// The model's own colours again, without tint and pattern.
    void ResetLook();
    /// Another colour for one of the model's paints; unknown letters are skipped.
    void SetPaint(char letter, Color color);
    /// Multiplies all colours; below 1 in alpha the whole model is seen through. `flatness` is its share of the result.
    void SetTint(Color value, float flatness = 0);
    /// Covers what is painted in P; null: nothing.
    void SetPattern(std::shared_ptr<const Texture> value) { pattern = std::move(value); }
    const Texture* Pattern() const { return pattern.get(); }

    /// Of a person, and the same for all that he wears; null: it is something else.
    const Matrix* Hips() const { return hasHips ? &joints[1] : nullptr; }

    // For the renderer:
    const std::vector<PartData>& Parts() const;
    Vec3 Center() const { return center; }
    float Radius() const { return radius; }  ///< m, of a ball round all parts
    float Scale() const { return scale; }    ///< of its largest axis
    /// Most things stand where they were put, and their shadows are kept from frame to frame.
    bool StandsStill() const { return changes <= ChangesAtStart; }
    mutable bool shadowIsKept = false;

private:
    static constexpr int ChangesAtStart = 3;

    void Pose() const;
    void Refresh() const;
    void OnPlaced(const Matrix& place);
    void Changed();

    Stage& stage;
    ModelBatch* batch = nullptr;
    const Model& model;
    const bool hasHips;
    std::vector<Matrix> joints;
    std::vector<Paint> paints;
    Color tint;
    float flatness = 0;
    std::shared_ptr<const Texture> pattern;
    Vec3 center, astray;
    float radius = 0, scale = 1;
    int changes = 0;
    mutable Poser* poser = nullptr;  // who has yet to set the joints
    mutable bool stale = true;
    mutable std::vector<PartData> parts;
};

}  // namespace engine
