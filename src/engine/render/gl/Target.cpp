#include "engine/render/gl/Target.h"

#include <epoxy/gl.h>

#include "engine/render/gl/Leftovers.h"

namespace engine::gl {

namespace {

unsigned MakeTexture(int format, int width, int height, unsigned content, unsigned type, int edge) {
    GLuint texture = 0;
    glGenTextures(1, &texture);
    glBindTexture(GL_TEXTURE_2D, texture);
    glTexImage2D(GL_TEXTURE_2D, 0, format, width, height, 0, content, type, nullptr);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, edge);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, edge);
    return texture;
}

unsigned MakeFramebuffer(unsigned colors, unsigned depth) {
    GLuint framebuffer = 0;
    glGenFramebuffers(1, &framebuffer);
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    if (colors) glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, colors, 0);
    if (depth) glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, depth, 0);
    if (!colors) glDrawBuffer(GL_NONE);
    glBindFramebuffer(GL_FRAMEBUFFER, 0);  // widgets make theirs while the window is drawn
    return framebuffer;
}

}  // namespace

Target::Target(Kind kind, int width, int height, int samples) : width(width), height(height) {
    if (kind == Kind::Shadow) {
        texture =
            MakeTexture(GL_DEPTH_COMPONENT16, width, height, GL_DEPTH_COMPONENT, GL_UNSIGNED_SHORT, GL_CLAMP_TO_EDGE);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);
        framebuffer = MakeFramebuffer(0, texture);
        return;
    }
    const int edge = kind == Kind::Light ? GL_CLAMP_TO_BORDER : GL_CLAMP_TO_EDGE;  // beyond lies darkness
    texture = MakeTexture(GL_RGBA8, width, height, GL_RGBA, GL_UNSIGNED_BYTE, edge);
    if (kind == Kind::Picture) {
        depth = MakeTexture(GL_DEPTH_COMPONENT24, width, height, GL_DEPTH_COMPONENT, GL_UNSIGNED_INT, GL_CLAMP_TO_EDGE);
        framebuffer = MakeFramebuffer(texture, depth);
    }
    flat = MakeFramebuffer(texture, 0);
    if (samples > 1) AddSamples(samples);
}

void Target::AddSamples(int count) {
    GLint most = 1;
    glGetIntegerv(GL_MAX_SAMPLES, &most);
    glGenFramebuffers(1, &sampled);
    glBindFramebuffer(GL_FRAMEBUFFER, sampled);
    glGenRenderbuffers(2, samples);
    const GLenum formats[] = {GL_RGBA8, GL_DEPTH_COMPONENT24}, places[] = {GL_COLOR_ATTACHMENT0, GL_DEPTH_ATTACHMENT};
    for (int i = 0; i < 2; ++i) {
        glBindRenderbuffer(GL_RENDERBUFFER, samples[i]);
        glRenderbufferStorageMultisample(GL_RENDERBUFFER, count < most ? count : most, formats[i], width, height);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, places[i], GL_RENDERBUFFER, samples[i]);
    }
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
}

Target::~Target() {
    glDeleteFramebuffers(1, &framebuffer);
    glDeleteFramebuffers(1, &flat);
    glDeleteFramebuffers(1, &sampled);
    glDeleteRenderbuffers(2, samples);
    DeleteTexture(depth);
    DeleteTexture(texture);
}

void Target::Begin() const {
    glBindFramebuffer(GL_FRAMEBUFFER, sampled ? sampled : framebuffer ? framebuffer : flat);
    glViewport(0, 0, width, height);
}

void Target::Finish() const {
    if (!sampled) return;
    glBindFramebuffer(GL_READ_FRAMEBUFFER, sampled);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, flat);
    glBlitFramebuffer(0, 0, width, height, 0, 0, width, height, GL_COLOR_BUFFER_BIT, GL_NEAREST);
}

void Target::BeginFlat() const {
    glBindFramebuffer(GL_FRAMEBUFFER, flat);
    glViewport(0, 0, width, height);
}

}  // namespace engine::gl
