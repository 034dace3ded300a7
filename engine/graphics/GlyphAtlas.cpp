/*
 * Renders glyphs with FreeType on first request and keeps them in coverage textures, so that later
 * requests are plain lookups. Find looks up the key and calls draw for a new one; draw shapes and
 * rasterizes the outline, and store copies the bitmap to the last page. Find also counts the
 * pixels used in the current frame, from which Trim decides between frames whether to start over.
 */
#include "engine/graphics/GlyphAtlas.h"

#include <ft2build.h>

#include <algorithm>
#include <boost/container_hash/hash.hpp>
#include <utility>

#include "engine/graphics/Fonts.h"
#include "engine/graphics/Texture.h"
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_OUTLINE_H
#include FT_STROKER_H

namespace engine {

namespace {

constexpr int PageSize = 1024;
constexpr size_t MostPages = 8;
/// The part of a page that glyphs may cover and still surely fit on the page. More glyphs may not fit, since rows leave
/// gaps.
constexpr float MostFilled = 0.5f;
/// Empty pixels around each glyph, so that filtering doesn't mix it with its neighbour.
constexpr int Gap = 1;
/// How much imitated bold letters are thickened, as a part of the font's size.
constexpr float BoldStrength = 1.0f / 28;
constexpr FT_Matrix Slant{0x10000, 0x3300, 0, 0x10000};

}  // namespace

GlyphAtlas::GlyphAtlas() = default;
GlyphAtlas::~GlyphAtlas() = default;

size_t GlyphAtlas::Hash::operator()(const Key& key) const {
  size_t seed = 0;
  boost::hash_combine(seed, key.Face);
  boost::hash_combine(seed, key.Index);
  boost::hash_combine(seed, key.Size | key.Outline << 16);
  boost::hash_combine(seed, key.Shift | key.Bold << 2 | key.Italic << 3);
  return seed;
}

const GlyphAtlas::Glyph& GlyphAtlas::Find(const Key& key) {
  const auto [entry, isNew] = glyphs.try_emplace(key);
  auto& [letter, lastUse] = entry->second;
  // A glyph that cannot be drawn is kept as an empty one too, so it isn't tried again at each
  // request.
  if (isNew) letter = draw(key);
  // A glyph counts once per frame. Frames start at 1 and LastUse at 0, so a new glyph is counted
  // as well.
  if (std::exchange(lastUse, frame) != frame) usedPixels += letter.Size.x * letter.Size.y;
  return letter;
}

void GlyphAtlas::Trim() {
  // Half a page is 524288 pixels. If this frame's glyphs cover less, they should fit on one page,
  // and a second page is reason enough to start over.
  const bool needsOnePage = usedPixels < MostFilled * PageSize * PageSize;
  if (pages.size() > (needsOnePage ? 1 : MostPages)) {
    glyphs.clear();
    pages.clear();
  }
  usedPixels = 0;
  ++frame;
}

GlyphAtlas::Glyph GlyphAtlas::draw(const Key& key) {
  FT_Face face = key.Face->Outlines();
  // FreeType takes sizes in 1/64 of a point, and at 72 dpi a point is a pixel. Quarters therefore
  // become 64ths by the factor 16: 12 pixels are stored as 48 and passed as 768.
  FT_Set_Char_Size(face, 0, key.Size * 16, 72, 72);
  if (FT_Load_Glyph(face, key.Index, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP) != 0) return {};
  if (face->glyph->format != FT_GLYPH_FORMAT_OUTLINE) return {};
  if (key.Bold) FT_Outline_Embolden(&face->glyph->outline, static_cast<FT_Pos>(key.Size * 16 * BoldStrength));
  if (key.Italic) FT_Outline_Transform(&face->glyph->outline, &Slant);
  FT_Outline_Translate(&face->glyph->outline, key.Shift * 16, 0);

  FT_Glyph glyph = nullptr;
  if (FT_Get_Glyph(face->glyph, &glyph) != 0) return {};
  if (key.Outline > 0) {
    FT_Stroker stroker = nullptr;
    FT_Stroker_New(face->glyph->library, &stroker);
    FT_Stroker_Set(stroker, key.Outline * 16, FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
    constexpr bool IsInside = false, ReplacesGlyph = true;
    FT_Glyph_StrokeBorder(&glyph, stroker, IsInside, ReplacesGlyph);
    FT_Stroker_Done(stroker);
  }
  Glyph result;
  if (FT_Glyph_To_Bitmap(&glyph, FT_RENDER_MODE_NORMAL, nullptr, true) == 0) {
    const auto* drawn = reinterpret_cast<FT_BitmapGlyph>(glyph);
    const glm::ivec2 size(drawn->bitmap.width, drawn->bitmap.rows);
    if (size.x > 0 && size.y > 0 && std::max(size.x, size.y) + 2 * Gap <= PageSize) {
      result = store(size, drawn->bitmap.buffer);
      // FreeType gives the top edge above the baseline. With a top of 10 and 14 rows, the lower
      // edge is at -4.
      result.Offset = glm::vec2(drawn->left, drawn->top - size.y);
      result.Size = size;
    }
  }
  FT_Done_Glyph(glyph);
  return result;
}

GlyphAtlas::Glyph GlyphAtlas::store(const glm::ivec2& size, const uint8_t* coverage) {
  const glm::ivec2 room = size + 2 * Gap;
  if (free.x + room.x > PageSize) {
    free = {0, free.y + rowHeight};
    rowHeight = 0;
  }
  // After Trim, the free place still belongs to a deleted page; the check for no pages resets it.
  if (pages.empty() || free.y + room.y > PageSize) {
    pages.push_back(std::make_unique<Texture>(glm::ivec2(PageSize), Texture::Format::Coverage));
    free = {0, 0};
    rowHeight = 0;
  }
  const glm::ivec2 at = free + Gap;
  pages.back()->Write(at, size, coverage);
  free.x += room.x;
  rowHeight = std::max(rowHeight, room.y);
  return {pages.back().get(), {glm::vec2(at) / float{PageSize}, glm::vec2(size) / float{PageSize}}, {}, {}};
}

}  // namespace engine
