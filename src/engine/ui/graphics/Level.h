#pragma once

namespace engine {

/// A component with a value that a graphic in the same rectangle shows, such as a bar or a switch.
class Level {
public:
    virtual float Share() const = 0;  ///< in [0, 1]

protected:
    ~Level() = default;
};

}  // namespace engine
