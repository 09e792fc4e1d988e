#pragma once

#include <list>

#include "engine/render/models/Model.h"

namespace engine {

/// Models and where they stand: what a street is made of.
struct Scenery {
    struct Thing {
        const Model* model;
        Matrix place;
        std::vector<Paint> paints = {};  ///< its own colours
    };

    std::list<Model> models;  ///< those that were built for it; a list, because things point to them
    std::vector<Thing> things;

    Thing& Add(const Model& model, Vec3 at, float heading) {
        return things.emplace_back(Thing{&model, Matrix::From(at, Quat::Euler(0, heading, 0))});
    }
    Thing& Add(Model&& model, Vec3 at, float heading) {
        models.push_back(std::move(model));
        return Add(models.back(), at, heading);
    }
};

}  // namespace engine
