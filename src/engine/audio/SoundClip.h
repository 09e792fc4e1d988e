#pragma once

#include <memory>
#include <string>
#include <vector>

namespace engine {

struct Samples;
struct SoundRecipe;

/// A sound that can be played. Its samples are made when they are first needed.
class SoundClip {
public:
    /// `instruments` belong to the recipe's tracks. All of them must outlive this.
    SoundClip(std::string name, int variant, const SoundRecipe& recipe, std::vector<const SoundRecipe*> instruments);
    ~SoundClip();
    SoundClip(const SoundClip&) = delete;

    const std::string& Name() const { return name; }  ///< "Weapon/Pistol"
    float Length() const { return length; }           ///< s

    enum class Patience { Waits, ReturnsAtOnce };
    /// Long sounds are made beside the game: null until they are there, unless the caller waits.
    const Samples* GetSamples(Patience patience) const;

private:
    struct Making;

    const std::string name;
    const float length;
    const std::unique_ptr<Making> making;
};

}  // namespace engine
