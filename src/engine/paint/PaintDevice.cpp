#include "engine/paint/PaintDevice.h"

#include <epoxy/gl.h>

#include <stdexcept>
#include <string>
#include <vector>

#include "engine/paint/Atlas.h"
#include "engine/paint/DrawList.h"

namespace engine {

namespace {

constexpr const char* VertexShader = R"(#version 330 core
layout(location = 0) in vec2 position;
layout(location = 1) in vec2 texel;
layout(location = 2) in vec4 color;
uniform vec2 pixelSize;
uniform vec2 texelSize;
out vec2 place;
out vec4 tone;
void main() {
    gl_Position = vec4(position.x * pixelSize.x - 1, 1 - position.y * pixelSize.y, 0, 1);
    place = texel * texelSize;
    tone = vec4(color.rgb * color.a, color.a);
})";

constexpr const char* FragmentShader = R"(#version 330 core
uniform sampler2D image;
in vec2 place;
in vec4 tone;
out vec4 result;
void main() {
    result = texture(image, place) * tone;
    // Slow gradients would show their steps; a grain as fine as these hides them.
    if (fwidth(tone.a) > 0.0) {
        result += (fract(52.9829189 * fract(dot(gl_FragCoord.xy, vec2(0.06711056, 0.00583715)))) - 0.5) / 255.0;
    }
}
)";

GLuint Compile(GLenum kind, const char* source) {
    const GLuint shader = glCreateShader(kind);
    glShaderSource(shader, 1, &source, nullptr);
    glCompileShader(shader);
    GLint done = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &done);
    if (done) return shader;
    char log[1024] = "";
    glGetShaderInfoLog(shader, sizeof log, nullptr, log);
    throw std::runtime_error(std::string("the shader of the screens doesn't compile: ") + log);
}

GLuint Link() {
    const GLuint program = glCreateProgram();
    for (const GLuint shader : {Compile(GL_VERTEX_SHADER, VertexShader), Compile(GL_FRAGMENT_SHADER, FragmentShader)}) {
        glAttachShader(program, shader);
        glDeleteShader(shader);  // once the program needs it no more
    }
    glLinkProgram(program);
    return program;
}

}  // namespace

PaintDevice::PaintDevice(Atlas& atlas) : atlas(atlas), program(Link()) {
    pixelSizeLocation = glGetUniformLocation(program, "pixelSize");
    texelSizeLocation = glGetUniformLocation(program, "texelSize");
    glGenTextures(1, &atlasTexture);
    glGenVertexArrays(1, &vertexArray);
    glGenBuffers(1, &vertexBuffer);
    glGenBuffers(1, &indexBuffer);
    glBindVertexArray(vertexArray);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indexBuffer);
    glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer);
    const auto attribute = [](GLuint index, GLint size, GLenum type, GLboolean normalized, size_t offset) {
        glEnableVertexAttribArray(index);
        glVertexAttribPointer(index, size, type, normalized, sizeof(Vertex), reinterpret_cast<const void*>(offset));
    };
    attribute(0, 2, GL_FLOAT, GL_FALSE, offsetof(Vertex, position));
    attribute(1, 2, GL_FLOAT, GL_FALSE, offsetof(Vertex, texel));
    attribute(2, 4, GL_UNSIGNED_BYTE, GL_TRUE, offsetof(Vertex, color));
    glBindVertexArray(0);
}

PaintDevice::~PaintDevice() {
    glDeleteProgram(program);
    glDeleteTextures(1, &atlasTexture);
    glDeleteVertexArrays(1, &vertexArray);
    glDeleteBuffers(1, &vertexBuffer);
    glDeleteBuffers(1, &indexBuffer);
}

void PaintDevice::SendAtlas() {
    const Atlas::Area area = atlas.TakeChanges();
    glBindTexture(GL_TEXTURE_2D, atlasTexture);
    if (sentHeight != atlas.Height()) {
        sentHeight = atlas.Height();
        glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, Atlas::Width, sentHeight, 0, GL_RGBA, GL_UNSIGNED_BYTE,
                     atlas.Pixels());
        for (const GLenum filter : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER}) {
            glTexParameteri(GL_TEXTURE_2D, filter, GL_LINEAR);
        }
    } else if (!area.IsEmpty()) {
        glPixelStorei(GL_UNPACK_ROW_LENGTH, Atlas::Width);
        glTexSubImage2D(GL_TEXTURE_2D, 0, area.left, area.top, area.right - area.left, area.bottom - area.top, GL_RGBA,
                        GL_UNSIGNED_BYTE, atlas.Pixels() + static_cast<size_t>(area.top) * Atlas::Width + area.left);
        glPixelStorei(GL_UNPACK_ROW_LENGTH, 0);
    }
}

void PaintDevice::SendIndices(size_t quads) {
    if (quads <= sentQuads) return;
    sentQuads = quads * 2;
    std::vector<uint32_t> indices;
    indices.reserve(sentQuads * 6);
    for (uint32_t first = 0; first < sentQuads * 4; first += 4) {
        indices.insert(indices.end(), {first, first + 1, first + 2, first, first + 2, first + 3});
    }
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(indices.size() * sizeof(uint32_t)), indices.data(),
                 GL_STATIC_DRAW);
}

void PaintDevice::Draw(const DrawList& list, int width, int height) {
    if (list.IsEmpty()) return;
    glActiveTexture(GL_TEXTURE0);
    SendAtlas();
    glBindVertexArray(vertexArray);
    SendIndices(list.Quads().size());
    glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer);
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(list.Quads().size() * sizeof(Quad)), list.Quads().data(),
                 GL_STREAM_DRAW);

    glViewport(0, 0, width, height);
    glUseProgram(program);
    glUniform2f(pixelSizeLocation, 2.0f / static_cast<float>(width), 2.0f / static_cast<float>(height));
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_CULL_FACE);
    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    uint32_t first = 0;
    for (const DrawList::Batch& batch : list.Batches()) {
        glBindTexture(GL_TEXTURE_2D, batch.texture ? batch.texture : atlasTexture);
        if (batch.texture) {
            glUniform2f(texelSizeLocation, 1, 1);
        } else {
            glUniform2f(texelSizeLocation, 1.0f / Atlas::Width, 1.0f / static_cast<float>(sentHeight));
        }
        glDrawElements(GL_TRIANGLES, static_cast<GLsizei>((batch.end - first) * 6), GL_UNSIGNED_INT,
                       reinterpret_cast<const void*>(size_t{first} * 6 * sizeof(uint32_t)));
        first = batch.end;
    }
    glDisable(GL_BLEND);
    glBindVertexArray(0);
}

}  // namespace engine
