#include "engine/graphics/Renderer.h"

#include <epoxy/gl.h>
#include <fmt/format.h>

#include <algorithm>
#include <cstddef>
#include <glm/gtc/type_ptr.hpp>
#include <numeric>
#include <stdexcept>
#include <string>

#include "engine/graphics/Frame.h"
#include "engine/graphics/Texture.h"

namespace engine {

namespace {

constexpr int MaskUnit = Frame::TexturesAtOnce;
constexpr int Samples = 4;
/// How often a texture is halved for what is drawn smaller. Any further, pictures would mix with their neighbours in
/// the atlas, which are four pixels away.
constexpr int MostHalvings = 2;
/// Frames after which the device forgets a texture that nobody draws.
constexpr uint64_t KeptUnused = 600;

constexpr const char* VertexShader = R"(#version 300 es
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

constexpr const char* FragmentShader = R"(#version 300 es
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
uniform bool drawsMasks;
out vec4 result;

vec4 surface() {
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
}

void main() {
  if (flags.w == 1u && gl_FrontFacing) discard;
  vec4 color = surface() * tint;
  if (any(lessThan(place, seen.xy)) || any(greaterThanEqual(place, seen.zw))) discard;
  vec4 channels = vec4((flags.yyyy >> uvec4(0u, 1u, 2u, 3u)) & 1u);
  if (drawsMasks) {
    result = channels * color.a;
    return;
  }
  if (flags.y != 0u) {
    vec4 cover = mix(vec4(1.0), texture(masks, gl_FragCoord.xy / screen), channels);
    color *= cover.r * cover.g * cover.b * cover.a;
  }
  result = color;
}
)";

unsigned compile(GLenum kind, const char* source) {
  const unsigned shader = glCreateShader(kind);
  glShaderSource(shader, 1, &source, nullptr);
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

unsigned link() {
  const unsigned program = glCreateProgram();
  for (const unsigned shader : {compile(GL_VERTEX_SHADER, VertexShader), compile(GL_FRAGMENT_SHADER, FragmentShader)}) {
    glAttachShader(program, shader);
    glDeleteShader(shader);
  }
  glLinkProgram(program);
  int works = 0;
  glGetProgramiv(program, GL_LINK_STATUS, &works);
  if (!works) throw std::runtime_error("The shaders do not fit together.");
  return program;
}

void describeCorners() {
  using Vertex = Frame::Vertex;
  const auto field = [](unsigned place, int count, GLenum type, bool normalized, size_t offset) {
    glEnableVertexAttribArray(place);
    glVertexAttribPointer(place, count, type, normalized, sizeof(Vertex), reinterpret_cast<const void*>(offset));
  };
  field(0, 3, GL_FLOAT, false, offsetof(Vertex, Position));
  field(1, 2, GL_FLOAT, false, offsetof(Vertex, Uv));
  field(2, 4, GL_UNSIGNED_BYTE, true, offsetof(Vertex, Color));
  field(3, 4, GL_FLOAT, false, offsetof(Vertex, Clip));
  glEnableVertexAttribArray(4);
  glVertexAttribIPointer(4, 4, GL_UNSIGNED_BYTE, sizeof(Vertex),
                         reinterpret_cast<const void*>(offsetof(Vertex, Texture)));
}

}  // namespace

class Renderer::Target {
public:
  Target(const glm::ivec2& size, int samples) : Size(size) {
    glGenFramebuffers(1, &Name);
    glGenRenderbuffers(2, surfaces.data());
    glBindFramebuffer(GL_FRAMEBUFFER, Name);
    const auto attach = [&](unsigned surface, GLenum format, GLenum place) {
      glBindRenderbuffer(GL_RENDERBUFFER, surface);
      glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, format, size.x, size.y);
      glFramebufferRenderbuffer(GL_FRAMEBUFFER, place, GL_RENDERBUFFER, surface);
    };
    attach(surfaces[0], GL_RGBA8, GL_COLOR_ATTACHMENT0);
    if (samples > 0) attach(surfaces[1], GL_DEPTH_COMPONENT24, GL_DEPTH_ATTACHMENT);
    if (glCheckFramebufferStatus(GL_FRAMEBUFFER) != GL_FRAMEBUFFER_COMPLETE) {
      throw std::runtime_error(fmt::format("No picture of {} x {} can be drawn here.", size.x, size.y));
    }
  }
  ~Target() {
    glDeleteRenderbuffers(2, surfaces.data());
    glDeleteFramebuffers(1, &Name);
  }
  Target(const Target&) = delete;
  Target& operator=(const Target&) = delete;

  const glm::ivec2 Size;
  unsigned Name = 0;

private:
  std::array<unsigned, 2> surfaces{};
};

Renderer::Renderer() : program(link()) {
  uniforms = {glGetUniformLocation(program, "toClip"), glGetUniformLocation(program, "screen"),
              glGetUniformLocation(program, "drawsMasks")};
  glUseProgram(program);
  std::array<int, Frame::TexturesAtOnce> units{};
  std::iota(units.begin(), units.end(), 0);
  glUniform1iv(glGetUniformLocation(program, "textures"), Frame::TexturesAtOnce, units.data());
  glUniform1i(glGetUniformLocation(program, "masks"), MaskUnit);

  glGenVertexArrays(1, &vertexArray);
  glGenBuffers(2, buffers.data());
  glBindVertexArray(vertexArray);
  glBindBuffer(GL_ARRAY_BUFFER, buffers[0]);
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, buffers[1]);
  describeCorners();
  glGenFramebuffers(1, &maskTarget);
  glGenTextures(1, &maskPicture);
}

Renderer::~Renderer() {
  for (const auto& [id, copy] : copies) glDeleteTextures(1, &copy.Name);
  glDeleteTextures(1, &maskPicture);
  glDeleteFramebuffers(1, &maskTarget);
  glDeleteBuffers(2, buffers.data());
  glDeleteVertexArrays(1, &vertexArray);
  glDeleteProgram(program);
}

void Renderer::Draw(const Frame& frame, const glm::vec4& background) {
  const bool hasBodies = std::ranges::any_of(frame.Calls, &Frame::Call::HasDepth);
  if (!hasBodies) {
    // Flat pictures have smooth edges of their own.
    smooth.reset();
    plain.reset();
    drawTo(0, frame, background);
    return;
  }
  drawSmoothly(frame, background);
  transfer(*plain, 0);
}

Image Renderer::Capture(const Frame& frame, const glm::vec4& background) {
  drawSmoothly(frame, background);
  const glm::ivec2 size = plain->Size;
  glBindFramebuffer(GL_FRAMEBUFFER, plain->Name);
  Image image(size);
  glReadPixels(0, 0, size.x, size.y, GL_RGBA, GL_UNSIGNED_BYTE, image.Pixels.data());
  // The device's rows begin at the bottom.
  const auto row = [&](int y) { return image.Pixels.begin() + ptrdiff_t{4} * size.x * y; };
  for (int y = 0; y < size.y / 2; ++y) std::swap_ranges(row(y), row(y + 1), row(size.y - 1 - y));
  return image;
}

void Renderer::drawSmoothly(const Frame& frame, const glm::vec4& background) {
  const glm::ivec2 size(frame.Screen);
  if (!smooth || smooth->Size != size) {
    smooth = std::make_unique<Target>(size, Samples);
    plain = std::make_unique<Target>(size, 0);
  }
  drawTo(smooth->Name, frame, background);
  transfer(*smooth, plain->Name);
}

void Renderer::transfer(const Target& from, unsigned to) {
  const glm::ivec2& size = from.Size;
  glBindFramebuffer(GL_READ_FRAMEBUFFER, from.Name);
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, to);
  glBlitFramebuffer(0, 0, size.x, size.y, 0, 0, size.x, size.y, GL_COLOR_BUFFER_BIT, GL_NEAREST);
}

void Renderer::drawTo(unsigned target, const Frame& frame, const glm::vec4& background) {
  ++frameCount;
  const glm::ivec2 size(frame.Screen);
  glViewport(0, 0, size.x, size.y);
  glBindFramebuffer(GL_FRAMEBUFFER, target);
  glClearColor(background.r, background.g, background.b, background.a);
  glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
  glEnable(GL_BLEND);
  glUseProgram(program);
  glUniform2f(uniforms.Screen, frame.Screen.x, frame.Screen.y);
  glBindVertexArray(vertexArray);
  glBindBuffer(GL_ARRAY_BUFFER, buffers[0]);
  glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(frame.Vertices.size() * sizeof(Frame::Vertex)),
               frame.Vertices.data(), GL_STREAM_DRAW);
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(frame.Indices.size() * sizeof(uint32_t)),
               frame.Indices.data(), GL_STREAM_DRAW);

  for (const Frame::Call& call : frame.Calls) {
    const bool drawsMasks = call.To != Frame::Call::Target::Screen;
    for (int unit = 0; unit < Frame::TexturesAtOnce && call.Textures[unit]; ++unit) {
      const unsigned copy = copyOf(*call.Textures[unit]);
      glActiveTexture(GL_TEXTURE0 + unit);
      glBindTexture(GL_TEXTURE_2D, copy);
    }
    if (call.To == Frame::Call::Target::FreshMasks) fitMasks(size);
    glActiveTexture(GL_TEXTURE0 + MaskUnit);
    glBindTexture(GL_TEXTURE_2D, drawsMasks ? 0 : maskPicture);
    glBindFramebuffer(GL_FRAMEBUFFER, drawsMasks ? maskTarget : target);
    if (call.To == Frame::Call::Target::FreshMasks) {
      glClearColor(0, 0, 0, 0);
      glClear(GL_COLOR_BUFFER_BIT);
    }
    glBlendFunc(GL_ONE, drawsMasks ? GL_ONE_MINUS_SRC_COLOR : GL_ONE_MINUS_SRC_ALPHA);
    (call.HasDepth ? glEnable : glDisable)(GL_DEPTH_TEST);
    glUniform1i(uniforms.DrawsMasks, drawsMasks);
    glUniformMatrix4fv(uniforms.ToClip, 1, false, glm::value_ptr(call.ToClip));
    glDrawElements(GL_TRIANGLES, static_cast<int>(call.IndexCount), GL_UNSIGNED_INT,
                   reinterpret_cast<const void*>(call.FirstIndex * sizeof(uint32_t)));
  }
  forgetUnused();
}

void Renderer::fitMasks(const glm::ivec2& size) {
  if (maskSize == size) return;
  maskSize = size;
  glActiveTexture(GL_TEXTURE0 + MaskUnit);
  glBindTexture(GL_TEXTURE_2D, maskPicture);
  glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, size.x, size.y, 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_NEAREST);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_NEAREST);
  glBindFramebuffer(GL_FRAMEBUFFER, maskTarget);
  glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, maskPicture, 0);
}

unsigned Renderer::copyOf(const Texture& texture) {
  Copy& copy = copies[texture.Id()];
  copy.LastUse = frameCount;
  if (copy.Revision == texture.Revision()) return copy.Name;

  const bool isColor = texture.GetFormat() == Texture::Format::Color;
  const GLenum format = isColor ? GL_RGBA : GL_RED;
  const glm::ivec2 size = texture.Size();
  glActiveTexture(GL_TEXTURE0 + MaskUnit);
  glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
  if (copy.Name == 0) {
    glGenTextures(1, &copy.Name);
    glBindTexture(GL_TEXTURE_2D, copy.Name);
    glTexImage2D(GL_TEXTURE_2D, 0, isColor ? GL_RGBA8 : GL_R8, size.x, size.y, 0, format, GL_UNSIGNED_BYTE,
                 texture.Load().data());
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAX_LEVEL, MostHalvings);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, isColor ? GL_LINEAR_MIPMAP_LINEAR : GL_LINEAR);
    if (!isColor) {
      for (const GLenum channel : {GL_TEXTURE_SWIZZLE_G, GL_TEXTURE_SWIZZLE_B, GL_TEXTURE_SWIZZLE_A}) {
        glTexParameteri(GL_TEXTURE_2D, channel, GL_RED);
      }
    }
  } else if (const auto changed = texture.ChangedSince(copy.Revision)) {
    const glm::ivec2 extent = changed->Max - changed->Min;
    glBindTexture(GL_TEXTURE_2D, copy.Name);
    glPixelStorei(GL_UNPACK_ROW_LENGTH, size.x);
    const size_t first = static_cast<size_t>(changed->Min.y) * size.x + changed->Min.x;
    glTexSubImage2D(GL_TEXTURE_2D, 0, changed->Min.x, changed->Min.y, extent.x, extent.y, format, GL_UNSIGNED_BYTE,
                    texture.Pixels().data() + first * (isColor ? 4 : 1));
    glPixelStorei(GL_UNPACK_ROW_LENGTH, 0);
  }
  if (isColor) glGenerateMipmap(GL_TEXTURE_2D);
  copy.Revision = texture.Revision();
  return copy.Name;
}

void Renderer::forgetUnused() {
  std::erase_if(copies, [&](const auto& entry) {
    const bool isUnused = entry.second.LastUse + KeptUnused < frameCount;
    if (isUnused) glDeleteTextures(1, &entry.second.Name);
    return isUnused;
  });
}

}  // namespace engine
