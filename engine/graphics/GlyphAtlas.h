#pragma once

#include <glm/vec2.hpp>
#include <memory>
#include <unordered_map>
#include <vector>

#include "engine/graphics/Rect.h"

namespace engine {

class FontFace;
class Texture;

/// A cache of rendered glyphs in textures, for the sizes in use. The cache grows while a frame is collected. Between
/// two frames, the cache is emptied if it has become too large or holds mostly unused glyphs.
class GlyphAtlas {
public:
  struct Key {
    const FontFace* Face;
    uint32_t Index;
    /// The font's size and the width of the outline, both in quarters of a pixel.
    uint16_t Size;
    uint16_t Outline;
    /// Subpixel position to the right, in quarters of a pixel.
    uint8_t Shift;
    bool Bold;
    bool Italic;

    friend bool operator==(const Key&, const Key&) = default;
  };
  /// Where a rendered glyph is. Surface is null for invisible glyphs, such as a space.
  struct Glyph {
    const Texture* Surface = nullptr;
    Rect Place;
    /// From the pen to the lower left corner, in pixels.
    glm::vec2 Offset{0};
    glm::vec2 Size{0};
  };

  GlyphAtlas();
  ~GlyphAtlas();

  const Glyph& Find(const Key& key);
  /// Empties the cache if it has become too large or holds mostly unused glyphs. Glyphs that were found before are
  /// invalid then. To be called between two frames.
  void Trim();

private:
  struct Kept {
    Glyph Letter;
    uint64_t LastUse = 0;
  };
  struct Hash {
    size_t operator()(const Key& key) const;
  };

  Glyph draw(const Key& key);
  Glyph store(const glm::ivec2& size, const uint8_t* coverage);

  std::unordered_map<Key, Kept, Hash> glyphs;
  std::vector<std::unique_ptr<Texture>> pages;
  /// The free place for the next glyph on the last page, which is filled row by row.
  glm::ivec2 free{0};
  int rowHeight = 0;
  uint64_t frame = 1;
  /// The area that the glyphs of this frame cover, in pixels.
  float usedPixels = 0;
};

}  // namespace engine
