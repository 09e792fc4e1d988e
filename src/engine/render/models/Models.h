#pragma once

#include <map>
#include <memory>
#include <string>

#include "engine/data/Type.h"
#include "engine/render/models/Model.h"

namespace engine {

class Assets;
class Files;
class Value;

/// The models of the data folder models/, by name. Each is put together when it is first asked for.
class Models {
public:
    /// Throws a DataError when a file can't be read or two models have one name.
    explicit Models(const Files& files);
    ~Models();

    /// Throws a DataError when there is none of that name, or mistakes in its recipe.
    const Model& Get(const std::string& name);
    bool Has(const std::string& name) const { return recipes.contains(name); }
    std::vector<std::string> Names() const;

    /// What the game makes of a model stands in its member "game", in the game's own words: those of what it is like,
    /// and then its own.
    template <class T>
    T GameSettings(const std::string& name, Assets& assets) const {
        T settings;
        ReadGameSettings(name, &settings, TypeOf<T>(), assets);
        return settings;
    }

private:
    struct Recipe;

    const Recipe& Find(const std::string& name) const;
    void Add(const Recipe& recipe, Model& model) const;
    void ReadGameSettings(const std::string& name, void* to, const Type& type, Assets& assets) const;

    std::map<std::string, std::unique_ptr<Recipe>> recipes;
    std::map<std::string, std::unique_ptr<const Model>> models;
    std::vector<Paint> paints;  // those that every model has
};

}  // namespace engine
