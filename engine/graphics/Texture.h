#pragma once

#include <cstdint>
#include <functional>
#include <glm/vec2.hpp>
#include <memory>
#include <optional>
#include <vector>

namespace engine {

struct Image;

/// What surfaces are covered with. It knows nothing of the device: whoever draws it keeps a copy there.
class Texture {
public:
  enum class Format {
    /// Red, green, blue and alpha, colours multiplied by alpha.
    Color,
    /// One byte per pixel that stands for all four, for letters.
    Coverage,
  };
  struct Area {
    glm::ivec2 Min{0};
    glm::ivec2 Max{0};
  };

  /// Is read when it is drawn for the first time, and again when the device has lost it.
  Texture(const glm::ivec2& size, std::function<Image()> load);
  /// Is empty and gets written to.
  Texture(const glm::ivec2& size, Format format);
  Texture(const Texture&) = delete;
  Texture& operator=(const Texture&) = delete;

  /// Whether it is also drawn much smaller than it is.
  bool IsShrunk = true;

  /// Never given twice.
  uint64_t Id() const { return id; }
  /// Ends with it.
  const std::shared_ptr<const void>& Life() const { return life; }
  const glm::ivec2& Size() const { return size; }
  Format GetFormat() const { return format; }

  /// Rows from the top, with as many bytes as the format has.
  void Write(const glm::ivec2& at, const glm::ivec2& extent, const uint8_t* bytes);
  void Clear();

  /// All pixels, for the device.
  std::vector<uint8_t> Load() const;
  const std::vector<uint8_t>& Pixels() const { return pixels; }
  /// What was written since that revision; nothing if it is up to date.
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
  /// The last writes, each with the revision that it made.
  std::vector<std::pair<uint64_t, Area>> writes;
};

}  // namespace engine
