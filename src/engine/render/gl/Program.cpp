#include "engine/render/gl/Program.h"

#include <epoxy/gl.h>

#include <stdexcept>
#include <string>

namespace engine::gl {

namespace {

/// Where each texture is found by all programs.
constexpr const char* Samplers[] = {"shadowMap", "lampLight", "depthMap", "source", "image"};

}  // namespace

Program::Program(const char* name, Text vertex, Text fragment) : name(name), id(glCreateProgram()) {
    Attach(GL_VERTEX_SHADER, vertex);
    Attach(GL_FRAGMENT_SHADER, fragment);
    glLinkProgram(id);
    GLint linked = 0;
    glGetProgramiv(id, GL_LINK_STATUS, &linked);
    if (!linked) {
        char words[2000] = "";
        glGetProgramInfoLog(id, sizeof words, nullptr, words);
        glDeleteProgram(id);
        throw std::runtime_error(std::string("shader ") + name + ": " + words);
    }
    const GLuint frame = glGetUniformBlockIndex(id, "Frame");
    if (frame != GL_INVALID_INDEX) glUniformBlockBinding(id, frame, 0);
    Use();
    for (int i = 0; i < static_cast<int>(std::size(Samplers)); ++i) glUniform1i(Find(Samplers[i]), i);
}

void Program::Attach(unsigned kind, Text text) {
    std::string all = "#version 330 core\n";
    for (const std::string_view piece : text) all += piece;
    const char* const start = all.c_str();
    const GLuint shader = glCreateShader(kind);
    glShaderSource(shader, 1, &start, nullptr);
    glCompileShader(shader);
    GLint compiled = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &compiled);
    if (!compiled) {
        char words[2000] = "";
        glGetShaderInfoLog(shader, sizeof words, nullptr, words);
        glDeleteShader(shader);
        glDeleteProgram(id);
        throw std::runtime_error(std::string("shader ") + name + ": " + words);
    }
    glAttachShader(id, shader);
    glDeleteShader(shader);
}

Program::~Program() { glDeleteProgram(id); }

void Program::Use() const { glUseProgram(id); }

int Program::Find(const char* uniform) const { return glGetUniformLocation(id, uniform); }

}  // namespace engine::gl
