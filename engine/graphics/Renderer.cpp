/*
 * Draws a frame's list of calls with OpenGL, directly into the window or through offscreen
 * targets. The route depends on three things: whether a processor does the drawing, whether the
 * ground has coarser pixels, and whether any call needs depth. On each route, begin() uploads the
 * vertices, draw() issues the calls and end() removes textures that have gone unused. Textures are
 * copied to the device when a call first needs them and again when their revision changes.
 * Everything here, the destructor included, needs the OpenGL context to be current.
 */
#include "engine/graphics/Renderer.h"

#include <epoxy/gl.h>
#include <fmt/format.h>

#include <algorithm>
#include <cstddef>
#include <functional>
#include <stdexcept>
#include <string_view>
#include <vector>

#include "engine/graphics/Frame.h"
#include "engine/graphics/Texture.h"

namespace engine {

namespace {

constexpr int MaskUnit = Shaders::MaskUnit;
constexpr int Samples = 4;
constexpr std::string_view SoftwareDevices[] = {"llvmpipe", "softpipe", "SwiftShader", "swrast"};
/// The number of mipmap levels. With more of them, pictures would mix with their neighbours in the atlas, which are
/// four pixels away.
constexpr int MostHalvings = 2;
/// The largest screen whose ground a processor can draw in time, in pixels.
constexpr glm::ivec2 LargestSlowScreen{1920, 1080};
/// The longest wait for the last frame, in nanoseconds.
constexpr GLuint64 LongestFrame = 1'000'000'000;
/// The number of frames after which an unused texture is deleted from the device.
constexpr uint64_t KeptUnused = 600;
/// The memory that unused textures may take on the device, in bytes for each pixel of the ground.
constexpr size_t UnusedBytesPerPixel = 8;

// The locations must match those in the vertex shader. The offsets refer to the array buffer that
// is bound at this moment, and the vertex array remembers both.
void describeCorners() {
  using Vertex = Frame::Vertex;
  const auto field = [](unsigned place, int count, GLenum type, bool normalized, size_t offset) {
    glEnableVertexAttribArray(place);
    glVertexAttribPointer(place, count, type, normalized, sizeof(Vertex), reinterpret_cast<const void*>(offset));
  };
  field(0, 3, GL_FLOAT, false, offsetof(Vertex, Position));
  field(1, 2, GL_FLOAT, false, offsetof(Vertex, Uv));
  // Normalizing turns the bytes into fractions, so 255 reaches the shader as 1.0.
  field(2, 4, GL_UNSIGNED_BYTE, true, offsetof(Vertex, Color));
  field(3, 4, GL_FLOAT, false, offsetof(Vertex, Clip));
  glEnableVertexAttribArray(4);
  glVertexAttribIPointer(4, 4, GL_UNSIGNED_BYTE, sizeof(Vertex),
                         reinterpret_cast<const void*>(offsetof(Vertex, Texture)));
}

/// Whether there is no graphics card, so that the processor does all the drawing.
bool drawsByProcessor() {
  const auto* name = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
  // A driver that gives no name counts as a graphics card, since no part is found in an empty
  // text.
  const std::string_view device = name ? name : "";
  return std::ranges::any_of(SoftwareDevices, [&](auto part) { return device.find(part) != device.npos; });
}

}  // namespace

// Owns a framebuffer and its renderbuffers. With 0 samples the storage is an ordinary one that can
// be read directly. Without depth, the second renderbuffer gets a name but no storage.
class Renderer::Target {
public:
  Target(const glm::ivec2& size, int samples, bool hasDepth) : Size(size), HasDepth(hasDepth) {
    glGenFramebuffers(1, &Name);
    glGenRenderbuffers(2, surfaces.data());
    glBindFramebuffer(GL_FRAMEBUFFER, Name);
    const auto attach = [&](unsigned surface, GLenum format, GLenum place) {
      glBindRenderbuffer(GL_RENDERBUFFER, surface);
      glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, format, size.x, size.y);
      glFramebufferRenderbuffer(GL_FRAMEBUFFER, place, GL_RENDERBUFFER, surface);
    };
    attach(surfaces[0], GL_RGBA8, GL_COLOR_ATTACHMENT0);
    if (hasDepth) attach(surfaces[1], GL_DEPTH_COMPONENT24, GL_DEPTH_ATTACHMENT);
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
  const bool HasDepth;
  unsigned Name = 0;

private:
  std::array<unsigned, 2> surfaces{};
};

// The members are initialized in the order of their declaration, so isSlow is known when the
// shaders receive it.
Renderer::Renderer() : isSlow(drawsByProcessor()), shaders(isSlow) {
  glGenVertexArrays(1, &vertexArray);
  glGenBuffers(2, buffers.data());
  // The vertex array also records the binding of the index buffer, but not that of the array
  // buffer. That is why begin() binds buffers[0] again and not buffers[1].
  glBindVertexArray(vertexArray);
  glBindBuffer(GL_ARRAY_BUFFER, buffers[0]);
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, buffers[1]);
  describeCorners();
  glGenFramebuffers(1, &maskTarget);
  glGenTextures(1, &maskPicture);
}

Renderer::~Renderer() {
  waitForLastFrame();
  for (const auto& [id, copy] : copies) glDeleteTextures(1, &copy.Name);
  glDeleteTextures(1, &maskPicture);
  glDeleteFramebuffers(1, &maskTarget);
  glDeleteBuffers(2, buffers.data());
  glDeleteVertexArrays(1, &vertexArray);
}

// Compares the number of pixels, not the sides. For a slow device, 2560 x 1440 has 3,686,400
// pixels, more than 2,073,600, and gets 2; exactly 1920 x 1080 still gets 1.
int Renderer::GroundPixel(const glm::ivec2& screen) const {
  return isSlow && screen.x * screen.y > LargestSlowScreen.x * LargestSlowScreen.y ? 2 : 1;
}

void Renderer::Draw(const Frame& frame, const glm::vec4& background) {
  waitForLastFrame();
  drawToWindow(frame, background);
  if (isSlow) unfinished = glFenceSync(GL_SYNC_GPU_COMMANDS_COMPLETE, 0);
}

/// Waits until the last frame is drawn. Otherwise, a driver that draws with the processor would queue dozens of frames,
/// with all their memory.
void Renderer::waitForLastFrame() {
  if (!unfinished) return;
  // The flush makes sure that the fence is on its way to the device, as the wait could otherwise
  // run to its limit. After a timeout, drawing goes on all the same.
  glClientWaitSync(static_cast<GLsync>(unfinished), GL_SYNC_FLUSH_COMMANDS_BIT, LongestFrame);
  glDeleteSync(static_cast<GLsync>(unfinished));
  unfinished = nullptr;
}

// Chooses the route for the window, which is framebuffer 0, and frees the targets that this route
// doesn't use.
void Renderer::drawToWindow(const Frame& frame, const glm::vec4& background) {
  if (frame.GroundPixel > 1) {
    smooth.reset();
    plain.reset();
    drawOverGround(0, frame, background);
    return;
  }
  ground.reset();
  const bool hasBodies = std::ranges::any_of(frame.Calls, &Frame::Call::HasDepth);
  if (!hasBodies) {
    // Only meshes need several samples per pixel: pictures have smooth edges of their own.
    smooth.reset();
    plain.reset();
    drawTo(0, frame, background);
    return;
  }
  if (isSlow) {
    // This target has one sample per pixel, but a depth buffer, which the depth test of the bodies
    // needs.
    if (!plain || plain->Size != glm::ivec2(frame.Screen)) {
      plain = std::make_unique<Target>(glm::ivec2(frame.Screen), 0, true);
    }
    drawTo(plain->Name, frame, background);
  } else {
    drawSmoothly(frame, background);
  }
  transfer(*plain, 0, plain->Size);
}

void Renderer::drawOverGround(unsigned target, const Frame& frame, const glm::vec4& background) {
  // The reverse search finds the last ground call, and base() is the position after it. For
  // ground, other, ground, other, the first three calls are the lower part, so their order is
  // kept. Without any ground call, the lower part is empty.
  const auto above = std::ranges::find(frame.Calls.rbegin(), frame.Calls.rend(), true, &Frame::Call::IsGround).base();
  const std::span lower(frame.Calls.begin(), above);
  const glm::ivec2 screen(frame.Screen);
  begin(frame);
  if (lower.empty()) {
    clear(target, background);
  } else {
    // Rounds up, so that an odd screen is still covered: 2561 pixels at a ground pixel of 2 give
    // 1281.
    const glm::ivec2 size = (screen + frame.GroundPixel - 1) / frame.GroundPixel;
    const bool hasBodies = std::ranges::any_of(lower, &Frame::Call::HasDepth);
    // The need for depth can change from frame to frame while the size stays, so both are
    // compared.
    if (!ground || ground->Size != size || ground->HasDepth != hasBodies) {
      ground = std::make_unique<Target>(size, 0, hasBodies);
    }
    clear(ground->Name, background);
    draw(lower, ground->Name, size, frame);
    transfer(*ground, target, screen);
  }
  draw({above, frame.Calls.end()}, target, screen, frame);
  end(frame);
}

Image Renderer::Capture(const Frame& frame, const glm::vec4& background) {
  const glm::ivec2 size(frame.Screen);
  if (frame.GroundPixel > 1) {
    plain = std::make_unique<Target>(size, 0, false);
    drawOverGround(plain->Name, frame, background);
  } else {
    drawSmoothly(frame, background);
  }
  // After drawSmoothly, reading is still bound to the target with several samples, from which
  // glReadPixels can't read. Binding GL_FRAMEBUFFER sets both reading and drawing to `plain`.
  glBindFramebuffer(GL_FRAMEBUFFER, plain->Name);
  Image image(size);
  glReadPixels(0, 0, size.x, size.y, GL_RGBA, GL_UNSIGNED_BYTE, image.Pixels.data());
  // OpenGL's rows begin at the bottom.
  const auto row = [&](int y) { return image.Pixels.begin() + ptrdiff_t{4} * size.x * y; };
  // Swaps rows from the outside inwards. With 5 rows, 0 and 4 as well as 1 and 3 change places,
  // and row 2 stays.
  for (int y = 0; y < size.y / 2; ++y) std::swap_ranges(row(y), row(y + 1), row(size.y - 1 - y));
  return image;
}

void Renderer::drawSmoothly(const Frame& frame, const glm::vec4& background) {
  const glm::ivec2 size(frame.Screen);
  if (!smooth || smooth->Size != size) {
    smooth = std::make_unique<Target>(size, Samples, true);
    // On a slow device, drawToWindow draws bodies straight into `plain` and may find this one
    // after a Capture, so it needs depth there. Elsewhere it only receives the finished colours.
    plain = std::make_unique<Target>(size, 0, isSlow);
  }
  drawTo(smooth->Name, frame, background);
  // The copy merges the samples of each pixel into one. For that, OpenGL demands that both areas
  // have the same size.
  transfer(*smooth, plain->Name, size);
}

// Copies colours only. Equal sizes are copied pixel by pixel; a smaller ground is enlarged with
// smooth transitions.
void Renderer::transfer(const Target& from, unsigned to, const glm::ivec2& size) {
  glBindFramebuffer(GL_READ_FRAMEBUFFER, from.Name);
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, to);
  glBlitFramebuffer(0, 0, from.Size.x, from.Size.y, 0, 0, size.x, size.y, GL_COLOR_BUFFER_BIT,
                    from.Size == size ? GL_NEAREST : GL_LINEAR);
}

void Renderer::drawTo(unsigned target, const Frame& frame, const glm::vec4& background) {
  begin(frame);
  clear(target, background);
  draw(frame.Calls, target, glm::ivec2(frame.Screen), frame);
  end(frame);
}

void Renderer::begin(const Frame& frame) {
  // This number is the clock of the texture copies: copyOf stamps it on each one that is used, and
  // forgetUnused measures age by it. Captures advance it too.
  ++frameCount;
  forgetEnded();
  glEnable(GL_BLEND);
  glBindVertexArray(vertexArray);
  glBindBuffer(GL_ARRAY_BUFFER, buffers[0]);
  glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(frame.Vertices.size() * sizeof(Frame::Vertex)),
               frame.Vertices.data(), GL_STREAM_DRAW);
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(frame.Indices.size() * sizeof(uint32_t)),
               frame.Indices.data(), GL_STREAM_DRAW);
}

void Renderer::end(const Frame& frame) {
  const glm::vec2 ground = frame.Screen / static_cast<float>(frame.GroundPixel);
  // At 1920 x 1080 with a ground pixel of 1, unused textures may keep 2,073,600 x 8 bytes, about
  // 16.6 MB. A ground pixel of 2 leaves a quarter of that.
  forgetUnused(static_cast<size_t>(ground.x * ground.y) * UnusedBytesPerPixel);
}

void Renderer::clear(unsigned target, const glm::vec4& background) {
  glBindFramebuffer(GL_FRAMEBUFFER, target);
  glClearColor(background.r, background.g, background.b, background.a);
  glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
}

void Renderer::draw(std::span<const Frame::Call> calls, unsigned target, const glm::ivec2& size, const Frame& frame) {
  const glm::ivec2 screen(frame.Screen);
  for (const Frame::Call& call : calls) {
    const bool drawsMasks = call.To != Frame::Call::Target::Screen;
    // The textures of a call fill its slots from the front, since the loop ends at the first empty
    // one.
    for (int unit = 0; unit < Frame::TexturesAtOnce && call.Textures[unit]; ++unit) {
      // The copy comes first, because an upload switches the active unit to MaskUnit. For the same
      // reason, the mask picture is bound only after this loop.
      const unsigned copy = copyOf(*call.Textures[unit]);
      glActiveTexture(GL_TEXTURE0 + unit);
      glBindTexture(GL_TEXTURE_2D, copy);
    }
    if (call.To == Frame::Call::Target::FreshMasks) fitMasks(screen);
    glActiveTexture(GL_TEXTURE0 + MaskUnit);
    // While masks are drawn, their texture is the target. Reading from it at the same time would
    // be undefined in OpenGL, so it is unbound.
    glBindTexture(GL_TEXTURE_2D, drawsMasks ? 0 : maskPicture);
    glBindFramebuffer(GL_FRAMEBUFFER, drawsMasks ? maskTarget : target);
    // Masks have the resolution of the screen even if the ground is smaller. The shader divides by
    // the size of the area it draws, so it finds the matching spot in either case.
    const glm::ivec2& area = drawsMasks ? screen : size;
    glViewport(0, 0, area.x, area.y);
    // Fresh masks wipe the earlier ones in all four channels; other mask calls add to what is
    // there.
    if (call.To == Frame::Call::Target::FreshMasks) {
      glClearColor(0, 0, 0, 0);
      glClear(GL_COLOR_BUFFER_BIT);
    }
    // Masks unite channel by channel: two covers of 0.5 give 0.5 + 0.5 x (1 - 0.5) = 0.75, and a
    // channel with 0 stays as it was. On the screen, colours count as multiplied by alpha, so
    // alpha 0 simply adds light.
    glBlendFunc(GL_ONE, drawsMasks ? GL_ONE_MINUS_SRC_COLOR : GL_ONE_MINUS_SRC_ALPHA);
    (call.HasDepth ? glEnable : glDisable)(GL_DEPTH_TEST);
    shaders.Use(call, area);
    // OpenGL wants the start in bytes: FirstIndex 6 becomes 24.
    glDrawElements(GL_TRIANGLES, static_cast<int>(call.IndexCount), GL_UNSIGNED_INT,
                   reinterpret_cast<const void*>(call.FirstIndex * sizeof(uint32_t)));
    // Starts drawing at once, so that the processor's other cores already work while the next calls are prepared.
    if (isSlow && &call == &calls.front()) glFlush();
  }
}

// Gives the mask texture new storage when the screen's size has changed. Its contents are
// undefined then, which is fine only because draw() calls this for fresh masks and clears them
// right afterwards.
void Renderer::fitMasks(const glm::ivec2& size) {
  if (maskSize == size) return;
  maskSize = size;
  glActiveTexture(GL_TEXTURE0 + MaskUnit);
  glBindTexture(GL_TEXTURE_2D, maskPicture);
  glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, size.x, size.y, 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
  // The default filter expects mipmaps, and without them the texture would count as incomplete.
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_NEAREST);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_NEAREST);
  glBindFramebuffer(GL_FRAMEBUFFER, maskTarget);
  glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, maskPicture, 0);
}

// Returns the device's name for the texture and uploads only what is out of date. A new entry
// starts with Revision 0, so an original needs another revision to be copied at all.
unsigned Renderer::copyOf(const Texture& texture) {
  Copy& copy = copies[texture.Id()];
  copy.LastUse = frameCount;
  copy.Original = texture.Life();
  if (copy.Revision == texture.Revision()) return copy.Name;

  const bool isColor = texture.GetFormat() == Texture::Format::Color;
  const GLenum format = isColor ? GL_RGBA : GL_RED;
  // Where the processor draws, mipmaps cost time and a third more memory.
  const bool hasSmallerCopies = isColor && (texture.IsShrunk || !isSlow);
  const glm::ivec2 size = texture.Size();
  copy.Bytes = static_cast<size_t>(size.x) * size.y * (isColor ? 4 : 1);
  glActiveTexture(GL_TEXTURE0 + MaskUnit);
  // By default, rows are expected to start at multiples of four bytes. A one-channel texture 5
  // pixels wide would then be read askew.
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
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER,
                    hasSmallerCopies ? (isSlow ? GL_LINEAR_MIPMAP_NEAREST : GL_LINEAR_MIPMAP_LINEAR) : GL_LINEAR);
    // A one-channel texture repeats its value in all channels: 0.5 is read as (0.5, 0.5, 0.5,
    // 0.5), which is half-transparent white multiplied by its alpha.
    if (!isColor) {
      for (const GLenum channel : {GL_TEXTURE_SWIZZLE_G, GL_TEXTURE_SWIZZLE_B, GL_TEXTURE_SWIZZLE_A}) {
        glTexParameteri(GL_TEXTURE_2D, channel, GL_RED);
      }
    }
  } else if (const auto changed = texture.ChangedSince(copy.Revision)) {
    const glm::ivec2 extent = changed->Max - changed->Min;
    glBindTexture(GL_TEXTURE_2D, copy.Name);
    // The changed part lies within the rows of the whole picture, so OpenGL must step a full row
    // each time. With a width of 256 and Min at (10, 2), the first pixel is 2 x 256 + 10 = 522.
    glPixelStorei(GL_UNPACK_ROW_LENGTH, size.x);
    const size_t first = static_cast<size_t>(changed->Min.y) * size.x + changed->Min.x;
    glTexSubImage2D(GL_TEXTURE_2D, 0, changed->Min.x, changed->Min.y, extent.x, extent.y, format, GL_UNSIGNED_BYTE,
                    texture.Pixels().data() + first * (isColor ? 4 : 1));
    // The setting outlives this call and would distort the next upload.
    glPixelStorei(GL_UNPACK_ROW_LENGTH, 0);
  }
  if (hasSmallerCopies) glGenerateMipmap(GL_TEXTURE_2D);
  copy.Revision = texture.Revision();
  return copy.Name;
}

/// Deletes the copies of textures that no longer exist. Called before new textures are copied, so that a new scene
/// doesn't need the memory of two.
void Renderer::forgetEnded() {
  std::erase_if(copies, [](const auto& entry) {
    const Copy& copy = entry.second;
    if (copy.Original.expired()) glDeleteTextures(1, &copy.Name);
    return copy.Original.expired();
  });
}

// Goes through the copies that this frame didn't use, the latest first, and adds up their sizes.
// Deleted ones count as well, so once the limit is passed, all older ones go too: with a limit of
// 16 MB, sizes of 10, 8 and 2 MB leave only the first. A copy also goes when its last use is more
// than 600 frames ago, whatever its size.
void Renderer::forgetUnused(size_t mostBytes) {
  std::vector<std::pair<uint64_t, uint64_t>> unused;
  for (const auto& [id, copy] : copies) {
    if (copy.LastUse != frameCount) unused.emplace_back(copy.LastUse, id);
  }
  std::ranges::sort(unused, std::greater());
  size_t bytes = 0;
  for (const auto& [lastUse, id] : unused) {
    const Copy& copy = copies.at(id);
    bytes += copy.Bytes;
    if (bytes <= mostBytes && lastUse + KeptUnused >= frameCount) continue;
    // The device's texture goes first, since `copy` refers to the entry that is erased next.
    glDeleteTextures(1, &copy.Name);
    copies.erase(id);
  }
}

}  // namespace engine
