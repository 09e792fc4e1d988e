/*
 * Keeps a material's properties in a list found by name, and reads materials from asset files. In
 * other data a material stands as the name of its file, which TypeIo<Material> turns into the
 * loaded one and back. A material without a `values` block is empty: reads give defaults, and the
 * first change creates the block. Each change raises the version.
 */
#include "engine/render/Material.h"

#include "engine/data/Assets.h"
#include "engine/data/Value.h"

namespace engine {

namespace {

// A type of its own for a file's content, since TypeIo<Material> already stands for a reference to
// such a file.
struct MaterialFile {
    static constexpr const char* Folder = "materials";
    Material material;
};

}  // namespace

template <>
struct TypeIo<MaterialFile> {
    /// {colors: {_Color: "ff8800"}, floats: {_Progress: 1}, vectors: {WaveSpeed: [1, 0, 2]}}
    static void Read(const Value& from, MaterialFile& to, Reader& reader) {
        // Creates the block even for a file without any group, as the file's name is stored there
        // later.
        to.material = Material::Create();
        ReadGroup<Color>(from, "colors", reader, [&](NameId name, Color value) { to.material.SetColor(name, value); });
        ReadGroup<float>(from, "floats", reader, [&](NameId name, float value) { to.material.SetFloat(name, value); });
        ReadGroup<Vec3>(from, "vectors", reader, [&](NameId name, Vec3 value) { to.material.SetVector(name, value); });
    }

private:
    template <class T, class Set>
    static void ReadGroup(const Value& from, const char* group, Reader& reader, Set set) {
        const Value* const members = from.Find(group);
        // Each group may be left out.
        if (!members) return;
        if (!members->AsMap()) return reader.WrongKind(*members, "properties by their names");
        for (const Value::Member& member : *members->AsMap()) {
            // Starts afresh for each member, so nothing carries over from the one before.
            T value{};
            TypeIo<T>::Read(member.value, value, reader);
            set(NameId(member.name), value);
        }
    }
};

void TypeIo<Material>::Read(const Value& from, Material& to, Reader& reader) {
    const AssetFile* const file = ReadAsset(from, assetKind<MaterialFile>, reader);
    // The cast holds because the asset was asked for by the kind of MaterialFile. Without a file
    // the result is an empty material.
    to = file ? static_cast<const AssetFileOf<MaterialFile>*>(file)->content.material : Material();
    if (to) to.values->name = file->name;
}

// Only the name is written, so properties that were changed while running are not kept.
void TypeIo<Material>::Write(const Material& from, Value& to) { to = from.Name(); }

Material Material::Create() {
    Material material;
    material.values = std::make_shared<Shared>();
    return material;
}

const Material::Value* Material::Find(NameId property) const {
    for (const Value& value : Values()) {
        if (value.property == property) return &value;
    }
    return nullptr;
}

// Finds or adds the entry that a setter then fills. The version rises at each call, even if the
// value turns out the same. The reference is good only until the list next changes, so setters use
// it at once.
Material::Value& Material::Change(NameId property) {
    if (!values) values = std::make_shared<Shared>();
    ++values->version;
    // The list itself isn't const, only Find's view of it, so the cast may be written through.
    if (const Value* found = Find(property)) return const_cast<Value&>(*found);
    return values->values.emplace_back(Value{property});
}

bool Material::Has(NameId property) const { return Find(property); }
// One entry has separate fields for colour, number, vector and texture. A property set only by
// SetFloat is therefore found here too, but its colour is the one the entry began with.
Color Material::GetColor(NameId property) const { return Find(property) ? Find(property)->color : Color(); }
float Material::GetFloat(NameId property) const { return Find(property) ? Find(property)->number : 0; }
std::shared_ptr<const Texture> Material::GetTexture(NameId property) const {
    return Find(property) ? Find(property)->texture : nullptr;
}

void Material::SetColor(NameId property, Color color) { Change(property).color = color; }
void Material::SetFloat(NameId property, float value) { Change(property).number = value; }
void Material::SetVector(NameId property, Vec3 vector) { Change(property).vector = vector; }
void Material::SetTexture(NameId property, std::shared_ptr<const Texture> texture) {
    Change(property).texture = std::move(texture);
}
void Material::Forget(NameId property) {
    // An unknown property leaves the version alone, and this also covers an empty material, whose
    // `values` is null.
    if (!Has(property)) return;
    ++values->version;
    std::erase_if(values->values, [&](const Value& value) { return value.property == property; });
}

const std::string& Material::Name() const {
    // Static, because a reference to it is returned and has to outlive the call.
    static const std::string none;
    return values ? values->name : none;
}

// Whoever remembers this number can tell by a difference that a property was set or forgotten.
unsigned Material::Version() const { return values ? values->version : 0; }

const std::vector<Material::Value>& Material::Values() const {
    // Lets Find and other readers loop over an empty material without a check for null.
    static const std::vector<Value> none;
    return values ? values->values : none;
}

}  // namespace engine
