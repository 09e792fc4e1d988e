#pragma once

#include "engine/data/Assets.h"

namespace engine {

class AnimationClip;
struct AnimatorGraph;

/// What an animator follows: the states of a file in data/animators, and a clip in each of its slots. A copy has slots
/// of its own.
class AnimatorController {
public:
    AnimatorController() = default;
    explicit AnimatorController(Asset<AnimatorGraph> file);
    AnimatorController(Assets& assets, const std::string& name);

    explicit operator bool() const { return static_cast<bool>(file); }
    Asset<AnimatorGraph> File() const { return file; }
    const AnimatorGraph& Graph() const;

    /// Nothing when it has no such slot.
    Asset<AnimationClip> Clip(std::string_view slot) const;
    Asset<AnimationClip> Clip(int slot) const { return clips[slot]; }
    /// Shows at once where the slot is playing. Without such a slot nothing happens.
    void SetClip(std::string_view slot, Asset<AnimationClip> clip);
    /// Takes over all slots that both have.
    void SetClips(const AnimatorController& other);

private:
    Asset<AnimatorGraph> file;
    std::vector<Asset<AnimationClip>> clips;
};

template <>
struct TypeIo<AnimatorController> {  // the name of the file
    static void Read(const Value& from, AnimatorController& to, Reader& reader);
    static void Write(const AnimatorController& from, Value& to);
};

}  // namespace engine
