/*
 * Builds the OpenGL programs for draw calls and selects the right one for each call. A call's
 * properties become a set of bits, and each bit turns into a #define in front of the shared shader
 * sources. Programs are compiled when their set is first needed, then kept until the object is
 * destroyed. Use() puts one into effect and sets the values that differ between calls.
 */
#include "engine/graphics/Shaders.h"

#include <epoxy/gl.h>
#include <fmt/format.h>

#include <array>
#include <glm/gtc/type_ptr.hpp>
#include <numeric>
#include <stdexcept>
#include <string>

namespace engine {

namespace {

/// The features of a program, besides plain colours.
enum Ability : uint32_t {
  // Each feature has a bit of its own, so that a sum of them can serve as the key of a program.
  DrawsMasks = 1,
  Textures = 2,
  ManyTextures = 4,
  Clipping = 8,
  Masks = 16,
  Limits = 32,
};
// The texts must be spelled exactly as in the shader's #ifdef lines; a misspelled one would
// silently switch its feature off.
constexpr std::pair<Ability, const char*> Names[] = {
    {DrawsMasks, "DRAWS_MASKS"}, {Textures, "TEXTURES"}, {ManyTextures, "MANY_TEXTURES"},
    {Clipping, "CLIPS"},         {Masks, "MASKS"},       {Limits, "LIMITS"}};

// In `marks`, x is the texture's index, y holds the mask bits, z marks glowing and w is the limit.
// Glowing corners get alpha 0, which the renderer's blending turns into pure addition. The flat
// outputs aren't interpolated between corners.
constexpr const char* VertexShader = R"(
layout(location = 0) in vec3 position;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 color;
layout(location = 3) in vec4 clip;
layout(location = 4) in uvec4 marks;
uniform mat4 toClip;
out vec2 surfaceUv;
out vec2 place;
out vec4 tint;
flat out vec4 seen;
flat out uvec4 flags;

void main() {
  gl_Position = toClip * vec4(position, 1.0);
  surfaceUv = uv;
  place = position.xy;
  tint = marks.z == 1u ? vec4(color.rgb, 0.0) : color;
  seen = clip;
  flags = marks;
}
)";

// The switch is needed because this GLSL version allows only constant indices for samplers; an
// index above 7 yields white and leaves the plain tint. Clipping keeps the left and bottom edges
// and drops the right and top ones. Mask bits select channels: flags.y = 5 gives (1, 0, 1, 0), so
// red and blue are multiplied into the colour, while the others count as 1.
constexpr const char* FragmentShader = R"(
precision highp float;
precision highp int;
in vec2 surfaceUv;
in vec2 place;
in vec4 tint;
flat in vec4 seen;
flat in uvec4 flags;
uniform sampler2D textures[8];
uniform sampler2D masks;
uniform vec2 screen;
out vec4 result;

#ifdef TEXTURES
vec4 surface() {
#ifdef MANY_TEXTURES
  switch (flags.x) {
    case 0u: return texture(textures[0], surfaceUv);
    case 1u: return texture(textures[1], surfaceUv);
    case 2u: return texture(textures[2], surfaceUv);
    case 3u: return texture(textures[3], surfaceUv);
    case 4u: return texture(textures[4], surfaceUv);
    case 5u: return texture(textures[5], surfaceUv);
    case 6u: return texture(textures[6], surfaceUv);
    case 7u: return texture(textures[7], surfaceUv);
  }
  return vec4(1.0);
#else
  return texture(textures[0], surfaceUv);
#endif
}
#endif

void main() {
  vec4 color = tint;
#ifdef TEXTURES
  color *= surface();
#endif
#ifdef LIMITS
  if (flags.w == 1u && gl_FrontFacing) discard;
  if (flags.w == 2u && color.a < 0.5 * tint.a) discard;
#endif
#ifdef CLIPS
  if (any(lessThan(place, seen.xy)) || any(greaterThanEqual(place, seen.zw))) discard;
#endif
#if defined(DRAWS_MASKS) || defined(MASKS)
  vec4 channels = vec4((flags.yyyy >> uvec4(0u, 1u, 2u, 3u)) & 1u);
#endif
#ifdef DRAWS_MASKS
  color = channels * color.a;
#elif defined(MASKS)
  if (flags.y != 0u) {
    vec4 cover = mix(vec4(1.0), texture(masks, gl_FragCoord.xy / screen), channels);
    color *= cover.r * cover.g * cover.b * cover.a;
  }
#endif
  result = color;
}
)";

// Returns a shader that the caller must delete. If it doesn't compile, the exception carries up to
// 1024 characters of the driver's log.
unsigned compile(GLenum kind, const std::string& source) {
  const unsigned shader = glCreateShader(kind);
  const char* text = source.c_str();
  glShaderSource(shader, 1, &text, nullptr);
  glCompileShader(shader);
  int works = 0;
  glGetShaderiv(shader, GL_COMPILE_STATUS, &works);
  if (!works) {
    std::string reason(1024, '\0');
    int length = 0;
    glGetShaderInfoLog(shader, static_cast<int>(reason.size()), &length, reason.data());
    throw std::runtime_error(fmt::format("A shader does not compile: {}", reason.substr(0, length)));
  }
  return shader;
}

unsigned link(uint32_t abilities) {
  // GLSL demands the version before everything else, so the definitions follow it and the source
  // comes last.
  std::string head = "#version 300 es\n";
  for (const auto& [ability, name] : Names) {
    if ((abilities & ability) != 0) head += fmt::format("#define {}\n", name);
  }
  const unsigned program = glCreateProgram();
  for (const unsigned shader :
       {compile(GL_VERTEX_SHADER, head + VertexShader), compile(GL_FRAGMENT_SHADER, head + FragmentShader)}) {
    glAttachShader(program, shader);
    // An attached shader is only marked here; OpenGL frees it together with the program.
    glDeleteShader(shader);
  }
  glLinkProgram(program);
  int works = 0;
  glGetProgramiv(program, GL_LINK_STATUS, &works);
  if (!works) throw std::runtime_error("The shaders do not fit together.");
  return program;
}

uint32_t needsOf(const Frame::Call& call) {
  uint32_t needs = 0;
  if (call.To != Frame::Call::Target::Screen) needs |= DrawsMasks;
  if (call.Textures[0]) needs |= Textures;
  // Plain corners next to textured ones need the switch too, since its fallback is white. The
  // variant for one texture would sample that texture for them.
  if (call.HasPlainColors || call.Textures[1]) needs |= ManyTextures;
  if (call.IsClipped) needs |= Clipping;
  if (call.IsMasked) needs |= Masks;
  if (call.HasLimits) needs |= Limits;
  return needs;
}

}  // namespace

Shaders::~Shaders() {
  for (const auto& [abilities, program] : programs) glDeleteProgram(program.Name);
}

void Shaders::Use(const Frame::Call& call, const glm::vec2& screen) {
  const Program& program = programFor(call);
  glUseProgram(program.Name);
  glUniformMatrix4fv(program.ToClip, 1, false, glm::value_ptr(call.ToClip));
  glUniform2f(program.Screen, screen.x, screen.y);
}

const Shaders::Program& Shaders::programFor(const Frame::Call& call) {
  constexpr uint32_t Everything = Textures | ManyTextures | Clipping | Masks | Limits;
  const uint32_t needs = needsOf(call);
  // A sparing object compiles exactly the features that a call needs, which makes for more but
  // cheaper programs. Otherwise two suffice: 2 + 4 + 8 + 16 + 32 = 62 for the screen and 63 for
  // masks, and calls rarely force a change of program.
  const uint32_t abilities = areSparing ? needs : Everything | (needs & DrawsMasks);
  const auto known = programs.find(abilities);
  if (known != programs.end()) return known->second;

  const unsigned name = link(abilities);
  // The glUniform calls below act on the program in use. The values stay with it, so the samplers
  // are set only once.
  glUseProgram(name);
  std::array<int, Frame::TexturesAtOnce> units{};
  // Sampler 0 reads unit 0, sampler 1 unit 1 and so on, just as Renderer::draw binds the textures.
  std::iota(units.begin(), units.end(), 0);
  glUniform1iv(glGetUniformLocation(name, "textures"), Frame::TexturesAtOnce, units.data());
  glUniform1i(glGetUniformLocation(name, "masks"), MaskUnit);
  const Program program{name, glGetUniformLocation(name, "toClip"), glGetUniformLocation(name, "screen")};
  return programs.emplace(abilities, program).first->second;
}

}  // namespace engine
