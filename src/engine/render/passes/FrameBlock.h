#pragma once

#include "engine/math/Matrix.h"

namespace engine {

class Stage;
struct Sky;
struct View;

/// What all shaders know of the frame; Frame.glsl describes it.
struct FrameBlock {
    float worldToClip[16];
    float worldToShadow[16];
    float toFineScale[4];
    float toFineOffset[4];
    float toWideScale[4];
    float toWideOffset[4];
    float eye[4];
    float toSun[4];
    float sideLight[4];
    float sunLight[4];
    float skyFill[4];
    float groundFill[4];
    float zenith[4];
    float horizon[4];
    float sunGlow[4];
    float lampMap[4];

    void SetView(const View& view);
    void SetSky(const Sky& sky);
    void LeaveOutHaze() { zenith[3] = 1e18f; }

    // Matrices by columns, as shaders want them:
    static void WorldToClip(const View& view, float (&matrix)[16]);
    /// From the corners of the picture to rays into the world.
    static void ClipToRay(const View& view, float (&matrix)[16]);
};

}  // namespace engine
