#include "engine/animation/AnimatorController.h"

#include <algorithm>

#include "engine/animation/AnimatorGraph.h"

namespace engine {

AnimatorController::AnimatorController(Asset<AnimatorGraph> file) : file(file) {
    if (file) clips = file->clips;
}

AnimatorController::AnimatorController(Assets& assets, const std::string& name)
    : AnimatorController(assets.Get<AnimatorGraph>(name)) {}

const AnimatorGraph& AnimatorController::Graph() const { return file->Root(); }

namespace {

int FindSlot(const AnimatorGraph& graph, std::string_view slot) {
    const auto found = std::find(graph.slots.begin(), graph.slots.end(), slot);
    return found == graph.slots.end() ? -1 : static_cast<int>(found - graph.slots.begin());
}

}  // namespace

Asset<AnimationClip> AnimatorController::Clip(std::string_view slot) const {
    const int index = file ? FindSlot(Graph(), slot) : -1;
    return index < 0 ? Asset<AnimationClip>() : clips[index];
}

void AnimatorController::SetClip(std::string_view slot, Asset<AnimationClip> clip) {
    const int index = file ? FindSlot(Graph(), slot) : -1;
    if (index >= 0) clips[index] = clip;
}

void AnimatorController::SetClips(const AnimatorController& other) {
    if (!other) return;
    for (size_t i = 0; i < other.clips.size(); ++i) SetClip(other.Graph().slots[i], other.clips[i]);
}

void TypeIo<AnimatorController>::Read(const Value& from, AnimatorController& to, Reader& reader) {
    Asset<AnimatorGraph> file;
    TypeIo<Asset<AnimatorGraph>>::Read(from, file, reader);
    to = AnimatorController(file);
}
void TypeIo<AnimatorController>::Write(const AnimatorController& from, Value& to) {
    TypeIo<Asset<AnimatorGraph>>::Write(from.File(), to);
}

}  // namespace engine
