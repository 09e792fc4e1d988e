/*
 * Reads templates and scenes from JSON5 files into TemplateData, which TemplateCopier later turns
 * into objects. Get caches by path and hands out pointers to the cached data; scenes are read anew
 * for each call and belong to the caller. ReadObject walks an object's fields, going down into
 * children, parts and components, and ReadSettings sorts a component's fields into copied ones,
 * kept ready in a sample component, and linked ones, whose raw values are read again for each
 * copy. Mistakes in the content are gathered in the reader while reading goes on; a DataError ends
 * the reading of that file.
 */
#include "engine/objects/Templates.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/data/Files.h"
#include "engine/data/LayerNames.h"
#include "engine/objects/ObjectReader.h"
#include "engine/objects/Scene.h"
#include "engine/objects/TemplateData.h"

namespace engine {

Templates::Templates(const Files& files, Assets& assets) : files(files), assets(assets) {
    // The lambda keeps `this`, so this object must stay at its address and outlive any use of the
    // factory.
    assets.makeReader = [this](std::string file) { return std::make_unique<ObjectReader>(std::move(file), *this); };
}
Templates::~Templates() = default;

Template Templates::Get(const std::string& path) {
    const auto found = templates.find(path);
    if (found != templates.end()) {
        // A null entry marks a template that is still being read. If A names B and B names A, the
        // inner Get for A throws here; TypeIo<Template>::Read turns that into a mistake, and B
        // ends up without a base.
        if (!found->second) throw DataError("templates/" + path + ".json5: the template contains itself");
        return Template(found->second.get());
    }
    std::unique_ptr<TemplateData>& place = templates[path];
    try {
        // For "Vehicle/Police" the name is "Police"; without a slash, npos + 1 wraps to 0 and the
        // whole path is the name.
        auto data = std::make_unique<TemplateData>(path.substr(path.rfind('/') + 1), "templates/" + path + ".json5", 1);
        data->roots[0].name = data->name;
        const Value root = ReadFile(path);
        ReadRoots({&root, 1}, *data);
        place = std::move(data);
    } catch (...) {
        // Without this the null entry would stay, and the next Get would report a template that
        // contains itself.
        templates.erase(path);
        throw;
    }
    return Template(place.get());
}

Template Templates::Make(const Value& object, ObjectReader& reader) {
    const Value* const name = object.Find("name");
    auto data = std::make_unique<TemplateData>(name && name->AsText() ? *name->AsText() : "", reader.File(), 1);
    // A reader of its own also keeps metReference apart: references inside this object don't make
    // the outer field a linked one.
    ObjectReader own(reader.File(), *this);  // references lead to what is below this object
    ReadObject(object, data->roots[0], own);
    reader.TakeMistakes(own);
    // `inPlace` owns the data, since a template written in place has no path to be cached by.
    return Template(inPlace.emplace_back(std::move(data)).get());
}

Value Templates::ReadFile(const std::string& path) {
    // The first colon splits: "A:B:C" asks for base "A" with argument "B:C", so a base never holds
    // a colon itself.
    const size_t colon = path.find(':');
    if (colon == std::string::npos) return files.Read("templates/" + path + ".json5");
    return Variant(path.substr(0, colon), path.substr(colon + 1));
}

Value Templates::Variant(const std::string& base, const std::string& argument) {
    // Looks just at the components that the base's root lists itself, and gives the argument to
    // the first. With "Shape" as that component, "Prop:Tree" becomes {name: "Tree", template:
    // "Prop", Shape: {model: "Tree"}}, which is then read like a file.
    const std::vector<ComponentData>& components = Get(base).Data()->roots[0].components;
    if (components.empty() || !components[0].type) throw DataError("templates/" + base + ".json5 takes no argument");
    const Value settings = Value::Map{{"model", argument}};
    return Value::Map{{"name", argument}, {"template", base}, {std::string(components[0].type->Name()), settings}};
}

bool Templates::HasScene(const std::string& name) const { return files.Has("scenes/" + name + ".json5"); }

std::unique_ptr<TemplateData> Templates::ReadScene(const std::string& name) {
    const Value::List objects = ObjectsOfScene(name);
    auto data = std::make_unique<TemplateData>(name, "scenes/" + name + ".json5", objects.size());
    ReadRoots(objects, *data);
    return data;
}

Value::List Templates::ObjectsOfScene(const std::string& name) const {
    const std::string file = "scenes/" + name + ".json5";
    const Value scene = files.Read(file);
    const Value* const own = scene.Find("objects");
    if (!own || !own->AsList()) throw DataError(file + ": a scene needs a list of \"objects\"");
    const Value* const like = scene.Find("like");
    if (!like) return *own->AsList();
    if (!like->AsText() || *like->AsText() == name) throw DataError(file + ": \"like\" names another scene");
    // Objects of the other scene come first: with 3 there and 2 here, the own ones get the indices
    // 3 and 4.
    Value::List objects = ObjectsOfScene(*like->AsText());
    objects.insert(objects.end(), own->AsList()->begin(), own->AsList()->end());
    return objects;
}

void Templates::ReadRoots(std::span<const Value> from, TemplateData& to) {
    ObjectReader reader(to.file, *this);
    for (size_t i = 0; i < from.size(); ++i) ReadObject(from[i], to.roots[i], reader);
    for (const std::string& mistake : reader.Mistakes()) {
        LogError(mistake);
        mistakes.push_back(mistake);
    }
}

namespace {

/// After a mistake nothing is set.
template <class T>
void ReadOptional(const Value& from, std::optional<T>& to, Reader& reader) {
    // Read returns nothing, so the number of mistakes before and after tells whether the value is
    // good. An unset value leaves that of a base in force.
    const size_t mistakes = reader.Mistakes().size();
    T value{};
    TypeIo<T>::Read(from, value, reader);
    if (reader.Mistakes().size() == mistakes) to = std::move(value);
}

const ComponentClass* FindComponentClass(std::string_view name) {
    const auto* const found = dynamic_cast<const ComponentClass*>(Class::Find(name));
    return found && !found->IsAbstract() ? found : nullptr;
}

bool HasComponent(const ObjectData& object, const ComponentClass* type) {
    const auto isIt = [&](const ComponentData& each) { return each.type == type; };
    return std::any_of(object.components.begin(), object.components.end(), isIt) ||
           (object.base && HasComponent(object.base->roots[0], type));
}

const std::string& NameOf(const ObjectData& object) {
    return object.name.empty() && object.base ? NameOf(object.base->roots[0]) : object.name;
}

/// "soundVolume" is the name of "SoundVolume".
bool IsNamed(const std::string& object, std::string_view part) {
    // Setting bit 32 folds ASCII case: 'S' is 83, and 83 | 32 is 115, 's'. The other letters must
    // match exactly. `part` must not be empty; an empty object name then fails the size test
    // first.
    return object.size() == part.size() && (object[0] | 32) == (part[0] | 32) &&
           object.compare(1, std::string::npos, part, 1) == 0;
}

/// The path from the object to the nearest one below of that name, level by level; empty when there is none.
std::string FindPart(const ObjectData& object, std::string_view part) {
    // The leading "." makes paths such as "./Body/Door", which ReadReference resolves from the
    // component's owner.
    std::vector<std::pair<const ObjectData*, std::string>> level{{&object, "."}};
    while (!level.empty()) {
        std::vector<std::pair<const ObjectData*, std::string>> next;
        for (const auto& [parent, path] : level) {
            // A copy also has its base's children, so each base in the chain is searched, after
            // the object's own children.
            for (const ObjectData* each = parent; each; each = each->base ? &each->base->roots[0] : nullptr) {
                for (const ObjectData& child : each->children) {
                    next.emplace_back(&child, path + "/" + NameOf(child));
                    if (IsNamed(NameOf(child), part)) return next.back().second;
                }
            }
        }
        level = std::move(next);
    }
    return {};
}

/// Below, by its path.
const ObjectData* FindObject(const ObjectData& object, std::string_view path) {
    const size_t slash = path.find('/');
    for (const ObjectData* each = &object; each; each = each->base ? &each->base->roots[0] : nullptr) {
        for (const ObjectData& child : each->children) {
            if (NameOf(child) != path.substr(0, slash)) continue;
            if (slash == std::string_view::npos) return &child;
            // When the rest of the path isn't below this child, the search goes on, as another
            // child may have the same name.
            if (const ObjectData* const found = FindObject(child, path.substr(slash + 1))) return found;
        }
    }
    return nullptr;
}

void LinkParts(const Value& from, const ObjectData& object, ComponentData& component, ObjectReader& reader) {
    const Reader::Place place(reader, component.type->Name());
    for (const Field& field : component.type->GetDescription().Fields()) {
        const auto isSet = [&](const auto& link) { return link.first == &field; };
        // A path given in the data is in `linked` already and wins over the search by name.
        if (!field.isPart || std::any_of(component.linked.begin(), component.linked.end(), isSet)) continue;
        const std::string path = FindPart(object, field.name);
        if (path.empty()) {
            reader.Mistake(from, std::string("there is no object \"") + field.name + "\" below");
        } else {
            component.linked.emplace_back(&field, path);
        }
    }
}

/// Those that `original` doesn't have already find their parts below `whole`.
void LinkNewComponents(const Value& from, ObjectData& object, const ObjectData* original, const ObjectData& whole,
                       ObjectReader& reader) {
    for (ComponentData& component : object.components) {
        // Components that the original has are only changed here; their parts were linked when the
        // original was read. A null type means that the class is unknown or couldn't be created.
        if (component.type && !(original && HasComponent(*original, component.type)))
            LinkParts(from, whole, component, reader);
    }
}

/// The same object, with one of its `places` for its own: [x, y, z] or [x, y, z, heading].
Value At(Value place, Value object) {
    // Left in, "places" would reach ReadField, which has no branch for it.
    std::erase_if(*object.AsMap(), [](const Value::Member& member) { return member.name == "places"; });
    Value::List* const numbers = place.AsList();
    // [1, 0, 5, 90] gives the rotation [0, 90, 0] and the position [1, 0, 5]. With three numbers
    // the object's own rotation stays.
    if (numbers && numbers->size() == 4) {
        object.Set("rotation", Value::List{0, numbers->back(), 0});
        numbers->pop_back();
    }
    object.Set("position", std::move(place));
    return object;
}

}  // namespace

void Templates::ReadObject(const Value& from, ObjectData& to, ObjectReader& reader) {
    if (!from.AsMap()) return reader.WrongKind(from, "an object");
    if (const Value* name = from.Find("name")) TypeIo<std::string>::Read(*name, to.name, reader);
    const std::string place = to.name;  // outlives the mistakes below
    const Reader::Place objectPlace(reader, place);
    for (const auto& [key, value] : *from.AsMap()) {
        const Reader::Place fieldPlace(reader, key);
        if (key == "name") continue;
        if (key == "template") {
            Template base;
            TypeIo<Template>::Read(value, base, reader);
            to.base = base.Data();
        } else if (key != "parts") {
            ReadField(key, value, to, reader);
        }
    }
    // Parts need `to.base`, and "template" may stand after them in the data, so they wait for the
    // loop to end.
    if (const Value* parts = from.Find("parts")) ReadParts(*parts, to, reader);
    LinkNewComponents(from, to, to.base ? &to.base->roots[0] : nullptr, to, reader);
}

void Templates::ReadField(std::string_view key, const Value& value, ObjectData& to, ObjectReader& reader) {
    if (key == "tag") {
        ReadOptional(value, to.tag, reader);
    } else if (key == "layer") {
        to.layer = ReadLayer(value, reader);
    } else if (key == "active") {
        ReadOptional(value, to.active, reader);
    } else if (key == "position") {
        ReadOptional(value, to.position, reader);
    } else if (key == "rotation") {
        ReadOptional(value, to.rotation, reader);
    } else if (key == "scale") {
        ReadOptional(value, to.scale, reader);
    } else if (key == "components" && value.AsList()) {
        for (const Value& component : *value.AsList()) ReadComponent(component, to.components.emplace_back(), reader);
    } else if (key == "children" && value.AsList()) {
        ReadChildren(*value.AsList(), to.children, reader);
    } else if (const ComponentClass* type = FindComponentClass(key == "rect" ? "RectTransform" : key)) {
        to.components.emplace_back().type = type;
        // A "rect" map without "place" is taken as the place itself: a map m is read as {place:
        // m}.
        const bool isPlace = key == "rect" && value.AsMap() && !value.Find("place");
        ReadSettings(isPlace ? Value(Value::Map{{"place", value}}) : value, to.components.back(), reader);
    } else {
        reader.Mistake(value, "objects have no such field, or one of another kind" + Class::WhyNot(key));
    }
}

void Templates::ReadParts(const Value& from, ObjectData& to, ObjectReader& reader) {
    const Reader::Place place(reader, "parts");
    if (!from.AsMap()) return reader.WrongKind(from, "paths and what differs there");
    for (const auto& [path, changes] : *from.AsMap()) {
        const Reader::Place partPlace(reader, path);
        const ObjectData* const original = to.base ? FindObject(to.base->roots[0], path) : nullptr;
        if (!original) {
            reader.Mistake(changes, "the template has no such object");
        } else if (!changes.AsMap()) {
            reader.WrongKind(changes, "what differs");
        } else {
            ObjectData& part = to.parts.emplace_back();
            part.name = path;
            for (const auto& [key, value] : *changes.AsMap()) {
                const Reader::Place fieldPlace(reader, key);
                // ReadField has no branch for "name", "template" or "parts", so a part can't be
                // renamed, get another base or hold parts.
                ReadField(key, value, part, reader);
            }
            LinkNewComponents(changes, part, original, *original, reader);
        }
    }
}

void Templates::ReadChildren(std::span<const Value> from, std::vector<ObjectData>& to, ObjectReader& reader) {
    to.reserve(from.size());
    for (const Value& child : from) {
        const Value* const places = child.Find("places");
        if (places && places->AsList()) {
            // One child for each place: three places give three objects, and an empty list gives
            // none.
            for (const Value& place : *places->AsList()) ReadObject(At(place, child), to.emplace_back(), reader);
        } else {
            ReadObject(child, to.emplace_back(), reader);
        }
    }
}

void Templates::ReadComponent(const Value& from, ComponentData& to, ObjectReader& reader) {
    const Value* type = from.Find("type");
    if (!type || !type->AsText()) return reader.Mistake(from, "a component needs its \"type\"");
    to.type = FindComponentClass(*type->AsText());
    // The entry stays in the object with a null type, so the copier calls AddMissing for it.
    if (!to.type) {
        return reader.Mistake(*type, "no component \"" + *type->AsText() + "\"" + Class::WhyNot(*type->AsText()));
    }
    ReadSettings(from, to, reader);
}

void Templates::ReadSettings(const Value& from, ComponentData& to, ObjectReader& reader) {
    const Reader::Place place(reader, to.type->Name());
    try {
        to.settings.reset(static_cast<Component*>(to.type->Create()));
    } catch (const std::exception& failure) {
        // Null makes the copier and LinkNewComponents treat this like an unknown class.
        to.type = nullptr;
        return reader.Mistake(from, std::string("it can't be made: ") + failure.what());
    }
    const Description& description = to.type->GetDescription();
    const auto read = [&](std::string_view key, const Value& value) {
        // ReadReference only ever sets the flag, so it is cleared before each field.
        reader.metReference = false;
        description.ReadField(key, value, dynamic_cast<void*>(to.settings.get()), reader);
        const Field* field = description.Find(key);
        if (!field) return;
        // One reference anywhere in the field makes the whole field linked, as it is read again as
        // one value.
        if (reader.metReference) {
            to.linked.emplace_back(field, value);
        } else {
            to.copied.push_back(field);
        }
    };
    // A plain value is shorthand for the main field of the class, if it has one.
    if (!from.AsMap() && description.Main()) return read(description.Main()->name, from);
    if (!from.AsMap()) return reader.WrongKind(from, "its fields");
    for (const auto& [key, value] : *from.AsMap()) {
        if (key != "type") read(key, value);
    }
}

void TypeIo<Template>::Read(const Value& from, Template& to, Reader& reader) {
    auto* const objectReader = dynamic_cast<ObjectReader*>(&reader);
    if (!objectReader) return reader.Mistake(from, "templates can't be named here");
    to = {};
    if (from.AsMap()) {
        to = objectReader->templates.Make(from, *objectReader);
        return;
    }
    if (!from.AsText()) return reader.WrongKind(from, "the name of a template, or an object");
    if (from.AsText()->empty()) return;
    try {
        to = objectReader->templates.Get(*from.AsText());
    } catch (const DataError& error) {
        // One bad template name costs that reference, not the whole file; other exceptions go on
        // to the caller.
        reader.Mistake(from, error.what());
    }
}
void TypeIo<Template>::Write(const Template& from, Value& to) { to = from ? from.Name() : std::string(); }

ObjectReader::ObjectReader(std::string file, Templates& templates)
    : AssetReader(std::move(file), templates.GetAssets()), templates(templates) {}

Object* ReadReference(const Value& from, Reader& reader) {
    if (!from.AsText()) {
        reader.WrongKind(from, "the path of an object");
        return nullptr;
    }
    auto* const objectReader = dynamic_cast<ObjectReader*>(&reader);
    if (!objectReader) {
        reader.Mistake(from, "objects can't be named here");
        return nullptr;
    }
    const std::string& path = *from.AsText();
    // Set before the lookup, because while data is parsed there are no roots yet, and the null
    // returned below is no mistake then.
    objectReader->metReference = true;
    if (!objectReader->roots || path.empty()) return nullptr;
    if (path.starts_with("./")) {
        Object* const below = objectReader->owner->Find(path.substr(2));
        if (!below) reader.Mistake(from, "no object \"" + path + "\"");
        return below;
    }
    const std::vector<Object*>& roots = *objectReader->roots;
    Object* found = FindByPath(roots, path);
    // With a single root the path may leave out its name: "Body/Door" is looked for below it, and
    // "." is the root itself.
    if (!found && roots.size() == 1) found = path == "." ? roots[0] : roots[0]->Find(path);
    if (!found) reader.Mistake(from, "no object \"" + path + "\"");
    return found;
}

void WriteReference(const Object* from, Value& to) { to = from ? from->Path() : std::string(); }

}  // namespace engine
