/*
 * Keeps pictures by name and ties each to a place on an atlas texture. The constructor sets up the
 * white picture and the chequered texture, then lets FitTo choose a set of atlases. FitTo has
 * read() parse the set's list, create one texture per page and fill in the pictures, and links
 * them to their versions in the close set. Pictures added at run time go into the same list, and
 * later loads leave them alone.
 */
#include "engine/graphics/Pictures.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "engine/graphics/Image.h"
#include "engine/graphics/Jpeg.h"
#include "engine/graphics/Texture.h"
#include "engine/storage/Disk.h"
#include "engine/storage/Log.h"

namespace engine {

namespace {

/// The sets of atlases that the build makes, by the greatest screen height for which each is used.
struct AtlasSet {
  int ScreenHeight;
  std::string_view Name;
};
// FitTo takes the first entry that is high enough, so the heights must ascend: 1080 gives "1x",
// 1440 gives "2x". The last height has to exceed that of every screen, because the search result
// is used without a check for the end.
constexpr AtlasSet Sets[] = {{1200, "1x"}, {100'000, "2x"}};

/// The set with more pixels for pictures that are strongly enlarged.
constexpr std::string_view CloseSet = "close";

constexpr glm::vec2 PlaceholderSize{64};
constexpr int Checks = 4;

std::filesystem::path folderOfBuild() {
  return std::filesystem::read_symlink("/proc/self/exe").parent_path() / "atlases";
}

std::string readFile(const std::filesystem::path& file) {
  auto contents = Disk().Read(file);
  if (!contents) throw std::runtime_error(fmt::format("{} is missing", file.string()));
  return *std::move(contents);
}

/// Makes the chequered picture that is shown in place of an atlas that can't be read.
Image checks(const glm::ivec2& size) {
  Image image(size);
  for (int y = 0; y < size.y; ++y) {
    for (int x = 0; x < size.x; ++x) {
      // Multiplying before dividing keeps the integer division from yielding 0 everywhere. With a
      // width of 64, x = 20 gives 80 / 64 = 1, an odd sum in the top row, and so a magenta pixel.
      const bool light = (x * Checks / size.x + y * Checks / size.y) % 2 == 0;
      const uint8_t color[] = {255, light ? uint8_t{255} : uint8_t{0}, 255, 255};
      std::copy_n(color, 4, &image.Pixels[(static_cast<size_t>(y) * size.x + x) * 4]);
    }
  }
  return image;
}

Image loadAtlas(const std::filesystem::path& file, const glm::ivec2& size) {
  try {
    const std::string bytes = readFile(file);
    Image image = IsJpeg(bytes) ? ReadJpeg(bytes) : ReadPng(bytes);
    // The places of the pictures are computed from the size in the list, so an atlas of another
    // size would show the wrong sections.
    if (image.Size != size) throw std::runtime_error(fmt::format("{} has another size than its list", file.string()));
    return image;
  } catch (const std::exception& error) {
    LogError("A picture atlas cannot be read: {}", error.what());
    return checks(size);
  }
}

template <typename Vector>
Vector vectorFrom(const nlohmann::json& numbers) {
  Vector vector;
  for (int i = 0; i < Vector::length(); ++i) vector[i] = numbers.at(i).get<typename Vector::value_type>();
  return vector;
}

}  // namespace

Pictures::Pictures() : Pictures(folderOfBuild()) {}

Pictures::Pictures(std::filesystem::path folder) : folder(std::move(folder)) {
  white.Name = "White";
  white.Size = glm::vec2(1);
  const glm::ivec2 size(PlaceholderSize);
  checkered = std::make_unique<Texture>(size, [size] { return checks(size); });
  // A height of 0 selects the first set, so names and sizes are known before any window has told
  // its height.
  FitTo(0);
}

Pictures::~Pictures() = default;

Image Pictures::WindowIcon() {
  return ReadPng(readFile(folderOfBuild() / "window_icon.png"));
}

void Pictures::FitTo(int screenHeight) {
  const auto set = std::ranges::find_if(Sets, [&](const AtlasSet& each) { return screenHeight <= each.ScreenHeight; });
  if (current == set->Name) return;
  current = set->Name;
  try {
    atlases = read(current, pictures);
    // The close set doesn't depend on the screen, so it is read only while its list is still
    // empty.
    if (closer.empty()) closerAtlases = read(CloseSet, closer);
    // An added picture gets no closer version, since the one in the close set would show the
    // picture that it replaced.
    for (const auto& [name, picture] : closer) pictures.at(name).Closer = added.contains(name) ? nullptr : &picture;
  } catch (const std::exception& error) {
    LogError("The pictures cannot be read: {}", error.what());
  }
}

Pictures::Atlases Pictures::read(std::string_view set, List& read) const {
  const auto place = folder / set;
  const auto list = nlohmann::json::parse(readFile(place / "pictures.json"));
  Atlases pages;
  for (const auto& page : list.at("pages")) {
    const auto size = vectorFrom<glm::ivec2>(page.at("size"));
    const auto file = place / page.at("file").get<std::string>();
    pages.push_back(std::make_unique<Texture>(size, [file, size] { return loadAtlas(file, size); }));
  }
  for (const auto& [name, entry] : list.at("pictures").items()) {
    if (added.contains(name)) continue;
    // An existing entry is overwritten in place. Together with the fixed addresses of map
    // elements, this keeps references from Find valid after a change of atlases.
    Picture& picture = read[name];
    picture.Name = name;
    picture.Size = vectorFrom<glm::vec2>(entry.at("native"));
    picture.Border = vectorFrom<glm::vec4>(entry.at("border"));
    show(picture, *pages.at(entry.at("page")), vectorFrom<glm::ivec2>(entry.at("at")),
         vectorFrom<glm::ivec2>(entry.at("size")));
  }
  return pages;
}

void Pictures::show(Picture& picture, const Texture& texture, const glm::ivec2& at, const glm::ivec2& size) const {
  picture.Surface = &texture;
  // The second value is a size, not a corner. A picture 256 pixels wide at x = 512 on a texture of
  // 2048 gets Min.x 0.25 and Size.x 0.125.
  picture.Place = {glm::vec2(at) / glm::vec2(texture.Size()), glm::vec2(size) / glm::vec2(texture.Size())};
}

const Picture& Pictures::Find(std::string_view name) {
  if (name == white.Name) return white;
  // Real pictures are searched before placeholders, so a name that was missing once is found as
  // soon as Add has supplied it.
  if (const auto found = pictures.find(name); found != pictures.end()) return found->second;
  if (const auto known = missing.find(name); known != missing.end()) return known->second;
  LogWarning("There is no picture \"{}\".", name);
  Picture& placeholder = missing[std::string(name)];
  placeholder.Name = name;
  placeholder.Size = PlaceholderSize;
  show(placeholder, *checkered, {0, 0}, checkered->Size());
  return placeholder;
}

bool Pictures::Has(std::string_view name) const {
  return name == white.Name || pictures.contains(name);
}

const Picture& Pictures::Add(std::string_view name, Image image, const glm::vec4& border) {
  // The renderer blends with a source factor of GL_ONE, which expects colours that are already
  // multiplied by their alpha.
  image.MultiplyAlpha();
  const glm::ivec2 size = image.Size;
  auto texture = std::make_unique<Texture>(size, Texture::Format::Color);
  texture->Write({0, 0}, size, image.Pixels.data());
  Picture& picture = pictures[std::string(name)];
  picture.Name = name;
  picture.Size = size;
  picture.Border = border;
  picture.Closer = nullptr;
  show(picture, *texture, {0, 0}, size);
  // Moving the pointer leaves the texture where it is, so the address that show() has just stored
  // stays right.
  added.emplace(picture.Name, std::move(texture));
  return picture;
}

}  // namespace engine
