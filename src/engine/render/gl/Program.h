#pragma once

#include <initializer_list>
#include <string_view>

namespace engine::gl {

/// A pair of shaders, each put together from pieces of text.
class Program {
public:
    using Text = std::initializer_list<std::string_view>;

    /// Throws a std::runtime_error with the compiler's words.
    Program(const char* name, Text vertex, Text fragment);
    ~Program();
    Program(const Program&) = delete;

    void Use() const;
    int Find(const char* uniform) const;

private:
    void Attach(unsigned kind, Text text);

    const char* const name;
    const unsigned id;
};

}  // namespace engine::gl
