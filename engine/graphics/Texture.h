#pragma once

#include <cstdint>
#include <functional>
#include <glm/vec2.hpp>
#include <memory>
#include <optional>
#include <vector>

namespace engine {

struct Image;

/// A texture in memory. The Renderer keeps the copy on the graphics device.
class Texture {
public:
  enum class Format {
    /// Red, green, blue and alpha, colours multiplied by alpha.
    Color,
    /// One byte per pixel that counts for all four channels; for letters.
    Coverage,
  };
  struct Area {
    glm::ivec2 Min{0};
    glm::ivec2 Max{0};
  };

  /// `load` is called when the texture is drawn for the first time, and again if the device has lost it.
  Texture(const glm::ivec2& size, std::function<Image()> load);
  /// An empty texture, to be filled by Write.
  Texture(const glm::ivec2& size, Format format);
  Texture(const Texture&) = delete;
  Texture& operator=(const Texture&) = delete;

  /// Whether the texture may be drawn much smaller than it is, and so needs mipmaps.
  bool IsShrunk = true;

  /// Unique in the whole run of the program.
  uint64_t Id() const { return id; }
  /// Returns an object that ends with the texture: a weak pointer to the object expires when the texture is destroyed.
  const std::shared_ptr<const void>& Life() const { return life; }
  const glm::ivec2& Size() const { return size; }
  Format GetFormat() const { return format; }

  /// Writes pixels into a part of the texture: rows from the top, in the texture's format.
  void Write(const glm::ivec2& at, const glm::ivec2& extent, const uint8_t* bytes);
  void Clear();

  /// All pixels in the texture's format, for the device.
  std::vector<uint8_t> Load() const;
  const std::vector<uint8_t>& Pixels() const { return pixels; }
  /// The area that was written since this revision; nullopt if nothing was.
  std::optional<Area> ChangedSince(uint64_t revision) const;
  uint64_t Revision() const { return revision; }

private:
  uint64_t id;
  std::shared_ptr<const void> life = std::make_shared<char>();
  glm::ivec2 size;
  Format format = Format::Color;
  std::function<Image()> load;
  std::vector<uint8_t> pixels;
  uint64_t revision = 1;
  /// The last writes, each with the revision that it created.
  std::vector<std::pair<uint64_t, Area>> writes;
};

}  // namespace engine
