/*
 * Collects shader sources as string constants that exist once in the program and need no loading.
 * An included .glsl file stands inside an initialiser, so it must consist of string literals,
 * which the compiler joins with their neighbours. Frame.glsl is a list of VALUE entries that the
 * GLSL preprocessor reads under changing definitions: as members of the uniform block, as outputs
 * to the fragment shader, and as the assignments in Tell(). A value added to that list thus
 * reaches all of these places at once.
 */
#pragma once

#include <string_view>

// The text of the shaders, and the pieces that several of them begin with.
namespace engine::shaders {

// What all shaders know of the frame. Fragment shaders are told by their vertex shader, which calls Tell(): where
// pictures are drawn without a graphics card, each number that a pixel reads from a buffer costs more than a texture.
inline constexpr std::string_view VertexLight =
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
// The receiving end of VertexLight: its block must match `Told` there in name, members and order.
// It has no instance name, so fragment shaders use the bare names that vertex shaders read from
// the uniform block, and Light.glsl can serve both. `flat` passes the values on without
// interpolation. This piece and VertexLight can't share one text, since both define VALUE, each in
// its own way.
inline constexpr std::string_view Light =
    "#define VALUE(type, name) flat type name;\n"
    "in Told {\n"
#include "engine/render/shaders/Frame.glsl"
    "};\n"
#include "engine/render/shaders/Light.glsl"
    ;
// An include needs a line to itself, so the semicolon that ends the constant follows on the next.
inline constexpr std::string_view Day =
#include "engine/render/shaders/Day.glsl"
    ;
inline constexpr std::string_view Night =
#include "engine/render/shaders/Night.glsl"
    ;
inline constexpr std::string_view Shade =
#include "engine/render/shaders/Shade.glsl"
    ;
inline constexpr std::string_view PartVertex =
#include "engine/render/shaders/Part.vert.glsl"
    ;
// What a vertex shader hands on must be declared alike in the fragment shader it is linked with. A
// mismatch, like other errors in GLSL, doesn't show when this header is compiled, only when the
// program is built at run time.
inline constexpr std::string_view SolidVertex =
#include "engine/render/shaders/Solid.vert.glsl"
    ;
inline constexpr std::string_view SolidFragment =
#include "engine/render/shaders/Solid.frag.glsl"
    ;
inline constexpr std::string_view SmallVertex =
#include "engine/render/shaders/Small.vert.glsl"
    ;
inline constexpr std::string_view SmallFragment =
#include "engine/render/shaders/Small.frag.glsl"
    ;
inline constexpr std::string_view FarVertex =
#include "engine/render/shaders/Far.vert.glsl"
    ;
inline constexpr std::string_view FarFragment =
#include "engine/render/shaders/Far.frag.glsl"
    ;
inline constexpr std::string_view PatternVertex =
#include "engine/render/shaders/Pattern.vert.glsl"
    ;
inline constexpr std::string_view PatternFragment =
#include "engine/render/shaders/Pattern.frag.glsl"
    ;
inline constexpr std::string_view PlateVertex =
#include "engine/render/shaders/Plate.vert.glsl"
    ;
inline constexpr std::string_view PlateFragment =
#include "engine/render/shaders/Plate.frag.glsl"
    ;
inline constexpr std::string_view WallVertex =
#include "engine/render/shaders/Wall.vert.glsl"
    ;
inline constexpr std::string_view WallFragment =
#include "engine/render/shaders/Wall.frag.glsl"
    ;
inline constexpr std::string_view WaterVertex =
#include "engine/render/shaders/Water.vert.glsl"
    ;
inline constexpr std::string_view WaterFragment =
#include "engine/render/shaders/Water.frag.glsl"
    ;
inline constexpr std::string_view ShadowVertex =
#include "engine/render/shaders/Shadow.vert.glsl"
    ;
inline constexpr std::string_view SkyVertex =
#include "engine/render/shaders/Sky.vert.glsl"
    ;
inline constexpr std::string_view SkyFragment =
#include "engine/render/shaders/Sky.frag.glsl"
    ;
// There is no vertex text of this name here; the inputs have to fit the outputs of the vertex
// shader it is linked with.
inline constexpr std::string_view CloudFragment =
#include "engine/render/shaders/Cloud.frag.glsl"
    ;
inline constexpr std::string_view ContactVertex =
#include "engine/render/shaders/Contact.vert.glsl"
    ;
inline constexpr std::string_view ContactFragment =
#include "engine/render/shaders/Contact.frag.glsl"
    ;
inline constexpr std::string_view LampVertex =
#include "engine/render/shaders/Lamp.vert.glsl"
    ;
inline constexpr std::string_view LampFragment =
#include "engine/render/shaders/Lamp.frag.glsl"
    ;
inline constexpr std::string_view HaloVertex =
#include "engine/render/shaders/Halo.vert.glsl"
    ;
inline constexpr std::string_view HaloFragment =
#include "engine/render/shaders/Halo.frag.glsl"
    ;
inline constexpr std::string_view SurfaceVertex =
#include "engine/render/shaders/Surface.vert.glsl"
    ;
inline constexpr std::string_view SurfaceFragment =
#include "engine/render/shaders/Surface.frag.glsl"
    ;
inline constexpr std::string_view FlatVertex =
#include "engine/render/shaders/Flat.vert.glsl"
    ;
inline constexpr std::string_view FlatFragment =
#include "engine/render/shaders/Flat.frag.glsl"
    ;
// Has no fragment text of its own name, and the two after it have no vertex text of theirs.
inline constexpr std::string_view ScreenVertex =
#include "engine/render/shaders/Screen.vert.glsl"
    ;
inline constexpr std::string_view FindEdgesFragment =
#include "engine/render/shaders/FindEdges.frag.glsl"
    ;
inline constexpr std::string_view SmoothFragment =
#include "engine/render/shaders/Smooth.frag.glsl"
    ;

}  // namespace engine::shaders
