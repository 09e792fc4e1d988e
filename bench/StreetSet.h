/*
 * Puts together a stage to be drawn: it places models, poses figures from clips, and fills streets
 * with cars and people by chance. Each thing ends up in the Add that takes a model and a matrix,
 * which owns the instance, while models built on the spot are kept in the scenery so that
 * instances can refer to them. Light and Look set the sky and the camera, and the caller hands the
 * stage to a renderer. Chance starts from the same value in each set, so the same calls in the
 * same order give the same street, and one more draw changes what comes after it.
 */
#pragma once

#include <memory>

#include "engine/animation/AnimationClip.h"
#include "engine/data/Files.h"
#include "engine/math/Random.h"
#include "engine/render/Stage.h"
#include "engine/render/models/FigurePose.h"
#include "engine/render/models/Models.h"
#include "engine/render/scenery/Street.h"

/// A stage with models, people and streets on it, with or without a world around it.
class StreetSet {
public:
    using Turns = std::vector<std::pair<const char*, engine::Vec3>>;

    /// On a stage of its own, or on that of a world.
    StreetSet(engine::Assets& assets, engine::Models& models, engine::Stage* shared = nullptr)
        : assets(assets), stage(shared ? *shared : own), models(models) {}

    // The heading is in degrees around the vertical axis.
    engine::ModelInstance& Add(const std::string& name, engine::Vec3 at, float heading = 0) {
        return Add(models.Get(name), engine::Matrix::From(at, engine::Quat::Euler(0, heading, 0)));
    }
    // The reference stays valid while things are added, since the vector holds pointers and not
    // the instances themselves.
    engine::ModelInstance& Add(const engine::Model& model, const engine::Matrix& place) {
        things.push_back(std::make_unique<engine::ModelInstance>(stage, model));
        things.back()->SetPlace(place);
        return *things.back();
    }
    // Takes the model over first, so that the instance refers to the copy that lives as long as
    // the set.
    engine::ModelInstance& Add(engine::Model&& model) {
        scenery.models.push_back(std::move(model));
        return Add(scenery.models.back(), {});
    }

    /// A figure at a moment of a clip, in [0, 1], with some joints turned differently.
    engine::ModelInstance& Person(const std::string& name, engine::Vec3 at, float heading, const char* clip,
                                  float moment, const Turns& turns = {}) {
        engine::ModelInstance& figure = Add(name, at, heading);
        Pose(figure, at, heading, clip, moment, turns);
        return figure;
    }
    // Can be called again for a figure that stands already. Place and heading have to be given
    // each time, because SetPose gets the place anew.
    void Pose(engine::ModelInstance& figure, engine::Vec3 at, float heading, const char* clip, float moment,
              const Turns& turns = {}) {
        using namespace engine;
        HumanPose pose = assets.Get<AnimationClip>(clip)->PoseAt(moment);
        // Replaces the joint's turn from the clip, in degrees; it isn't added to it.
        for (const auto& [joint, turn] : turns) pose.turns[static_cast<int>(FindBones(joint).bone)] = Quat::Euler(turn);
        SetPose(figure, Matrix::From(at, Quat::Euler(0, heading, 0)), pose, *assets.Get<Avatar>("Human"));
    }
    void GiveWeapon(const engine::ModelInstance& figure, const std::string& name) {
        // Reads where the hand is now. The weapon is a thing of its own and doesn't follow, so
        // pose the figure first.
        const engine::Matrix& hand = figure.JointPlace(figure.GetModel().FindJoint("RightHand"));
        Add(models.Get(name), hand * engine::Matrix::From({}, engine::Quat::Euler(90, 0, 0)));
    }

    /// Dressed by chance.
    engine::ModelInstance& Passerby(engine::Vec3 at, float heading) {
        using engine::Color;
        static constexpr unsigned Cloth[] = {0x5d8f83, 0xc9775c, 0x6a6fa8, 0xe6d8b8,
                                             0xa83f4a, 0x8a5f8f, 0xd6a23c, 0x8b9297};
        static constexpr unsigned Trousers[] = {0x3d4656, 0x7d6f5c, 0x2f3138, 0x33507a};
        static constexpr unsigned Skin[] = {0xeab98f, 0xd69a70, 0xa8704c, 0x7a4e36},
                                  Hair[] = {0x2e2320, 0x5a3a26, 0xc99a50};
        // Man and woman stand here twice, so each comes up two times in five and the suit once.
        const char* const kinds[] = {"man", "woman", "man", "suit", "woman"};
        const std::string kind = kinds[chance.Range(0, 5)];
        // Each is at another moment of the walk, or they would all march in step.
        engine::ModelInstance& figure = Person(kind, at, heading, "Walk", chance.Share());
        // Half of them have sleeves in the color of the top, the others bare arms in the color of
        // their skin.
        const unsigned top = Pick(Cloth), bare = Pick(Skin), sleeve = chance.Share() < 0.5f ? top : bare;
        figure.SetPaint('S', Color::Hex(bare));
        figure.SetPaint('H', Color::Hex(Pick(Hair)));
        // A suit gets only skin and hair by chance; its clothes keep the paints of the model.
        if (kind == "suit") return figure;
        figure.SetPaint('T', Color::Hex(top));
        figure.SetPaint('E', Color::Hex(sleeve));
        figure.SetPaint('J', Color::Hex(Pick(Trousers)));
        return figure;
    }
    // A color of 0 means one by chance, so pure black can't be asked for. A given color draws
    // nothing from chance.
    void Car(engine::Vec3 at, float heading, unsigned color = 0) {
        static constexpr unsigned Paints[] = {0xd24a3a, 0xe9e4d6, 0x2f5f8f, 0x3a3f47, 0xe0a030, 0x5d8f83};
        Add("sedan", at, heading).SetPaint('P', engine::Color::Hex(color ? color : Pick(Paints)));
    }
    /// Traffic and people on a street from one crossing to another.
    void Fill(float from, float to) {
        // The distance to the next group is drawn anew each time, between 9 and 22 m.
        for (float z = from; z < to; z += chance.Range(9.0f, 22.0f)) {
            // Leaves the crossings free, which repeat each 96 m: z = 100 gives 4 and is skipped, z
            // = 120 gives 24 and is filled. fmod keeps the sign, so a negative z is skipped, too.
            if (std::fmod(z, 96.0f) < 14 || std::fmod(z, 96.0f) > 82) continue;
            for (const float side : {-1.0f, 1.0f}) {
                const float heading = side > 0 ? 0 : 180;
                // Each side has two lanes, at 1.7 and 5.1 m from the middle. The shift by side * 2
                // puts cars of opposite directions 4 m apart along the street.
                if (chance.Share() < 0.7f)
                    Car({side * (chance.Share() < 0.5f ? 1.7f : 5.1f), 0, z + side * 2}, heading);
                if (chance.Share() < 0.6f) Car({side * 7.9f, 0, z}, heading);
                // Farther out than the cars, which stand at 7.9 m at most, and 0.15 m higher.
                const float x = side * chance.Range(10.6f, 12.4f);
                Passerby({x, 0.15f, z}, chance.Share() < 0.5f ? 0 : 180);
            }
        }
    }

    /// Without parked cars: the views have their own.
    void Build(engine::Street street) {
        // The street came by value, so the caller's own keeps its parked cars.
        street.parked = 0;
        engine::Scenery built = street.Build(models);
        for (const engine::Scenery::Thing& thing : built.things) Add(*thing.model, thing.place);
        // The instances just added refer to these models. Splicing moves the list's nodes without
        // moving the models; copies would leave the instances pointing at what dies with built.
        scenery.models.splice(scenery.models.end(), built.models);
    }
    void Light(const char* sky, float heading) {
        // A copy, since the asset is shared and only this stage's sun should turn.
        engine::Sky light = *assets.Get<engine::Sky>(sky);
        light.sunHeading = heading;
        stage.SetSky(this, light);
    }
    // The two points must differ, or there is no direction to look in.
    void Look(engine::Vec3 from, engine::Vec3 to, float fieldOfView) {
        camera.view.position = from;
        camera.view.rotation = engine::Quat::Look(to - from);
        camera.view.fieldOfView = fieldOfView;
        camera.view.farPlane = 2500;
    }
    // Counts the parts of each instance: three cars of one model count three times.
    size_t PartCount() const {
        size_t count = 0;
        for (const auto& thing : things) count += thing->GetModel().parts.size();
        return count;
    }

    engine::Assets& assets;
    // Stays empty when the set works on a shared stage.
    engine::Stage own;
    engine::Stage& stage;
    // Declared after the stage, which it needs: members are initialized in this order.
    engine::StageCamera camera{stage};
    engine::Random chance{5};

private:
    template <size_t count>
    unsigned Pick(const unsigned (&from)[count]) {
        // The upper end is left out, so the index stays within the array.
        return from[chance.Range(0, static_cast<int>(count))];
    }

    engine::Models& models;
    engine::Scenery scenery;  // before the things, which show its models
    std::vector<std::unique_ptr<engine::ModelInstance>> things;
};
