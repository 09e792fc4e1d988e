#pragma once

#include <map>
#include <memory>
#include <span>
#include <string>

#include "engine/objects/Template.h"

namespace engine {

class Assets;
class Files;
struct ComponentData;
struct ObjectData;
class ObjectReader;

/// Finds templates and scenes in the data folders, and reads each file once.
class Templates {
public:
    Templates(const Files& files, Assets& assets);
    ~Templates();

    /// "Vehicle/Police" is templates/Vehicle/Police.json5. Throws a DataError when that can't be read. Single mistakes
    /// in it are logged and kept, and what they concern keeps its default.
    ///
    /// "Vehicle/Car:taxi" is Vehicle/Car with "taxi" for its name and for the "model" of its first component.
    Template Get(const std::string& path);
    /// An object that stands right there in the data, in place of a template's name.
    Template Make(const Value& object, ObjectReader& reader);
    /// The objects of scenes/<name>.json5, read anew; first those of the scene that it is `like`.
    std::unique_ptr<TemplateData> ReadScene(const std::string& name);
    bool HasScene(const std::string& name) const;
    Assets& GetAssets() const { return assets; }
    /// All mistakes met so far, for the check of all data.
    const std::vector<std::string>& Mistakes() const { return mistakes; }

private:
    Value ReadFile(const std::string& path);
    std::vector<Value> ObjectsOfScene(const std::string& name) const;
    Value Variant(const std::string& base, const std::string& argument);
    void ReadRoots(std::span<const Value> from, TemplateData& to);
    void ReadObject(const Value& from, ObjectData& to, ObjectReader& reader);
    /// All but its name, its template and its parts.
    void ReadField(std::string_view key, const Value& value, ObjectData& to, ObjectReader& reader);
    /// {"Card/Title": {Text: "Bank"}}: what a copy changes within its template.
    void ReadParts(const Value& from, ObjectData& to, ObjectReader& reader);
    /// One that has `places` in place of a position is there once for each of them.
    void ReadChildren(std::span<const Value> from, std::vector<ObjectData>& to, ObjectReader& reader);
    void ReadComponent(const Value& from, ComponentData& to, ObjectReader& reader);
    void ReadSettings(const Value& from, ComponentData& to, ObjectReader& reader);

    const Files& files;
    Assets& assets;
    std::map<std::string, std::unique_ptr<TemplateData>> templates;  // null while one is being read
    std::vector<std::unique_ptr<TemplateData>> inPlace;
    std::vector<std::string> mistakes;
};

}  // namespace engine
