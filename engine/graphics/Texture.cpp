/*
 * Keeps a texture's pixels in memory, with a record of the areas written, so that a copy elsewhere
 * can be updated in part. Write and Clear raise the revision and store their area under it, and
 * ChangedSince joins the areas newer than the caller's revision. A texture with a load function
 * gets its pixels from there at each Load instead.
 */
#include "engine/graphics/Texture.h"

#include <algorithm>
#include <atomic>
#include <glm/common.hpp>

#include "engine/graphics/Image.h"

namespace engine {

namespace {

/// The number of writes that are remembered one by one. Older ones are joined to one area.
constexpr size_t MostWrites = 64;

uint64_t nextId() {
  static std::atomic<uint64_t> last = 0;
  return ++last;
}

}  // namespace

Texture::Texture(const glm::ivec2& size, std::function<Image()> load)
    : id(nextId()), size(size), load(std::move(load)) {}

Texture::Texture(const glm::ivec2& size, Format format)
    : id(nextId()),
      size(size),
      format(format),
      pixels(static_cast<size_t>(size.x) * size.y * (format == Format::Color ? 4 : 1)) {}

// The area must lie inside the texture, and the rows in `bytes` follow each other without gaps.
void Texture::Write(const glm::ivec2& at, const glm::ivec2& extent, const uint8_t* bytes) {
  const size_t depth = format == Format::Color ? 4 : 1;
  for (int y = 0; y < extent.y; ++y) {
    std::copy_n(bytes + extent.x * depth * y, extent.x * depth,
                pixels.begin() + (static_cast<size_t>(at.y + y) * size.x + at.x) * depth);
  }
  writes.emplace_back(++revision, Area{at, at + extent});
  if (writes.size() < MostWrites) return;
  // The joined area gets the newest revision. Who knows an older one may thus copy too much, but
  // never too little: (0,0)-(8,8) and (20,4)-(30,10) become (0,0)-(30,10).
  Area joined = writes.front().second;
  for (const auto& [when, area] : writes) {
    joined = {glm::min(joined.Min, area.Min), glm::max(joined.Max, area.Max)};
  }
  writes = {{revision, joined}};
}

void Texture::Clear() {
  std::fill(pixels.begin(), pixels.end(), uint8_t{0});
  writes = {{++revision, {glm::ivec2(0), size}}};
}

std::vector<uint8_t> Texture::Load() const {
  return load ? load().Pixels : pixels;
}

std::optional<Texture::Area> Texture::ChangedSince(uint64_t known) const {
  std::optional<Area> changed;
  for (const auto& [when, area] : writes) {
    if (when <= known) continue;
    changed = changed ? Area{glm::min(changed->Min, area.Min), glm::max(changed->Max, area.Max)} : area;
  }
  return changed;
}

}  // namespace engine
