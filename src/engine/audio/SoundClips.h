#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

namespace engine {

class Files;
class SoundClip;
struct SoundRecipe;

/// Finds sounds in the data folders, and reads each file once.
class SoundClips {
public:
    explicit SoundClips(const Files& files);
    ~SoundClips();

    /// "Step/Sand" is sounds/Step/Sand.json5; "Step/Sand#2", "Step/Sand#3" ... are the same sound with a little chance.
    /// Throws a DataError when it can't be read.
    const SoundClip& Get(const std::string& name);
    std::vector<std::string> Names() const;

private:
    const SoundRecipe& GetRecipe(const std::string& name);

    const Files& files;
    std::map<std::string, std::unique_ptr<SoundRecipe>> recipes;
    std::map<std::string, std::unique_ptr<SoundClip>> clips;  // last: a clip that is being made reads recipes
};

}  // namespace engine
