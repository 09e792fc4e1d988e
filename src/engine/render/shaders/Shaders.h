#pragma once

#include <string_view>

// The text of the shaders, and the pieces that several of them begin with.
namespace engine::shaders {

// What all shaders know of the frame. Fragment shaders are told by their vertex shader, which calls Tell(): where pictures are
// drawn without a graphics card, each number that a pixel reads from a buffer costs more than a texture.
inline constexpr std::string_view vertexLight =
    "layout(std140) uniform Frame {\n"
    "mat4 worldToClip;\n"
    "#define VALUE(type, name) type name;\n"
#include "engine/render/shaders/Frame.glsl"
    "};\n"
    "#undef VALUE\n"
    "#define VALUE(type, name) flat type name;\n"
    "out Told {\n"
#include "engine/render/shaders/Frame.glsl"
    "} told;\n"
    "#undef VALUE\n"
    "#define VALUE(type, name) told.name = name;\n"
    "void Tell() {\n"
#include "engine/render/shaders/Frame.glsl"
    "}\n"
#include "engine/render/shaders/Light.glsl"
    ;
inline constexpr std::string_view light =
    "#define VALUE(type, name) flat type name;\n"
    "in Told {\n"
#include "engine/render/shaders/Frame.glsl"
    "};\n"
#include "engine/render/shaders/Light.glsl"
    ;
inline constexpr std::string_view day =
#include "engine/render/shaders/Day.glsl"
    ;
inline constexpr std::string_view night =
#include "engine/render/shaders/Night.glsl"
    ;
inline constexpr std::string_view shade =
#include "engine/render/shaders/Shade.glsl"
    ;
inline constexpr std::string_view partVertex =
#include "engine/render/shaders/Part.vert.glsl"
    ;
inline constexpr std::string_view solidVertex =
#include "engine/render/shaders/Solid.vert.glsl"
    ;
inline constexpr std::string_view solidFragment =
#include "engine/render/shaders/Solid.frag.glsl"
    ;
inline constexpr std::string_view smallVertex =
#include "engine/render/shaders/Small.vert.glsl"
    ;
inline constexpr std::string_view smallFragment =
#include "engine/render/shaders/Small.frag.glsl"
    ;
inline constexpr std::string_view farVertex =
#include "engine/render/shaders/Far.vert.glsl"
    ;
inline constexpr std::string_view farFragment =
#include "engine/render/shaders/Far.frag.glsl"
    ;
inline constexpr std::string_view patternVertex =
#include "engine/render/shaders/Pattern.vert.glsl"
    ;
inline constexpr std::string_view patternFragment =
#include "engine/render/shaders/Pattern.frag.glsl"
    ;
inline constexpr std::string_view plateVertex =
#include "engine/render/shaders/Plate.vert.glsl"
    ;
inline constexpr std::string_view plateFragment =
#include "engine/render/shaders/Plate.frag.glsl"
    ;
inline constexpr std::string_view wallVertex =
#include "engine/render/shaders/Wall.vert.glsl"
    ;
inline constexpr std::string_view wallFragment =
#include "engine/render/shaders/Wall.frag.glsl"
    ;
inline constexpr std::string_view waterVertex =
#include "engine/render/shaders/Water.vert.glsl"
    ;
inline constexpr std::string_view waterFragment =
#include "engine/render/shaders/Water.frag.glsl"
    ;
inline constexpr std::string_view shadowVertex =
#include "engine/render/shaders/Shadow.vert.glsl"
    ;
inline constexpr std::string_view skyVertex =
#include "engine/render/shaders/Sky.vert.glsl"
    ;
inline constexpr std::string_view skyFragment =
#include "engine/render/shaders/Sky.frag.glsl"
    ;
inline constexpr std::string_view cloudFragment =
#include "engine/render/shaders/Cloud.frag.glsl"
    ;
inline constexpr std::string_view contactVertex =
#include "engine/render/shaders/Contact.vert.glsl"
    ;
inline constexpr std::string_view contactFragment =
#include "engine/render/shaders/Contact.frag.glsl"
    ;
inline constexpr std::string_view lampVertex =
#include "engine/render/shaders/Lamp.vert.glsl"
    ;
inline constexpr std::string_view lampFragment =
#include "engine/render/shaders/Lamp.frag.glsl"
    ;
inline constexpr std::string_view haloVertex =
#include "engine/render/shaders/Halo.vert.glsl"
    ;
inline constexpr std::string_view surfaceVertex =
#include "engine/render/shaders/Surface.vert.glsl"
    ;
inline constexpr std::string_view surfaceFragment =
#include "engine/render/shaders/Surface.frag.glsl"
    ;
inline constexpr std::string_view flatVertex =
#include "engine/render/shaders/Flat.vert.glsl"
    ;
inline constexpr std::string_view flatFragment =
#include "engine/render/shaders/Flat.frag.glsl"
    ;
inline constexpr std::string_view screenVertex =
#include "engine/render/shaders/Screen.vert.glsl"
    ;
inline constexpr std::string_view findEdgesFragment =
#include "engine/render/shaders/FindEdges.frag.glsl"
    ;
inline constexpr std::string_view smoothFragment =
#include "engine/render/shaders/Smooth.frag.glsl"
    ;

}  // namespace engine::shaders
