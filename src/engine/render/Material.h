#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/NameId.h"
#include "engine/data/Type.h"
#include "engine/math/Color.h"
#include "engine/math/Vec3.h"

namespace engine {

class Texture;

/// How something looks, as properties with names. Copies are the same material: what one changes, all who show it see.
/// In data it is the name of a file in materials/, and then shared by all who name it.
///
/// All visuals know "_Color", which multiplies their colours (below 1 in alpha they are seen through). Models also know
/// "_ColorVar0" and "_ColorVar1" (their paints P and Q), any other paint by its letter, "_Flatness" (1: nothing but
/// "_Color" is left) and "_MainTex", a pattern on paint P; lines know "_Progress" (the share of them that shows).
class Material {
public:
    Material() = default;  ///< none
    static Material Create();

    explicit operator bool() const { return values != nullptr; }
    bool operator==(const Material&) const = default;

    bool Has(NameId property) const;
    // What was never set is white, 0 or null.
    Color GetColor(NameId property) const;
    float GetFloat(NameId property) const;
    std::shared_ptr<const Texture> GetTexture(NameId property) const;
    void SetColor(NameId property, Color color);
    void SetFloat(NameId property, float value);
    void SetVector(NameId property, Vec3 vector);
    void SetTexture(NameId property, std::shared_ptr<const Texture> texture);
    void Forget(NameId property);

    const std::string& Name() const;  ///< of its file, or empty
    /// Rises with every change.
    unsigned Version() const;
    struct Value {
        NameId property;
        Color color;
        float number = 0;
        Vec3 vector;
        std::shared_ptr<const Texture> texture;
    };
    const std::vector<Value>& Values() const;

private:
    friend struct TypeIo<Material>;
    struct Shared {
        std::string name;
        std::vector<Value> values;
        unsigned version = 0;
    };
    const Value* Find(NameId property) const;
    Value& Change(NameId property);

    std::shared_ptr<Shared> values;
};
DECLARE_TYPE_IO(Material)

}  // namespace engine
