#pragma once

#include <initializer_list>

#include "engine/data/Type.h"

namespace engine {

/// Some of the 32 layers that objects lie on.
class LayerMask {
public:
    static constexpr int Invisible = 2;  ///< the layer that queries leave out unless they ask for it

    constexpr LayerMask() = default;  ///< none
    constexpr LayerMask(std::initializer_list<int> layers) {
        for (const int layer : layers) bits |= 1u << (layer & 31);
    }
    static constexpr LayerMask All() { return ~LayerMask(); }
    static constexpr LayerMask Visible() { return ~LayerMask{Invisible}; }

    constexpr bool Has(int layer) const { return bits >> (layer & 31) & 1; }
    constexpr LayerMask operator|(LayerMask other) const { return FromBits(bits | other.bits); }
    constexpr LayerMask operator&(LayerMask other) const { return FromBits(bits & other.bits); }
    constexpr LayerMask operator~() const { return FromBits(~bits); }
    constexpr bool operator==(const LayerMask&) const = default;

    static constexpr LayerMask FromBits(uint32_t bits) {  ///< one for each layer
        LayerMask mask;
        mask.bits = bits;
        return mask;
    }
    constexpr uint32_t Bits() const { return bits; }

private:
    uint32_t bits = 0;
};

/// One of them. Data names it: "Person".
struct Layer {
    int number = -1;  ///< -1: none

    explicit operator bool() const { return number >= 0; }
};

DECLARE_TYPE_IO(Layer)
DECLARE_TYPE_IO(LayerMask)  // "Shots", ["Person", 4], {allBut: ["Map"]} or "All"; see LayerNames

}  // namespace engine
