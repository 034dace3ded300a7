#pragma once

#include <glm/vec2.hpp>
#include <memory>
#include <unordered_map>
#include <vector>

#include "engine/graphics/Rect.h"

namespace engine {

class FontFace;
class Texture;

/// Letters as they were drawn for the sizes in use. It grows while a frame is collected, and starts afresh between two
/// frames once it has become too large or holds mostly letters that nobody needs any more.
class GlyphAtlas {
public:
  struct Key {
    const FontFace* Face;
    uint32_t Index;
    /// In quarters of a pixel.
    uint16_t Size;
    uint16_t Outline;
    /// How far it stands right of a whole pixel, in quarters.
    uint8_t Shift;
    bool Bold;
    bool Italic;

    friend bool operator==(const Key&, const Key&) = default;
  };
  /// Nothing to see where it has no surface, as for a space.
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
  /// Between two frames: what was found before may be forgotten.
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
  /// Where the next letter goes on the last page, which fills row by row.
  glm::ivec2 free{0};
  int rowHeight = 0;
  uint64_t frame = 1;
  /// What the letters of this frame cover.
  float usedPixels = 0;
};

}  // namespace engine
