/*
 * Picks a font face for a letter and keeps the opened files. Choose and Main look the family up in
 * a fixed table, and open loads its file on first demand as a FontFace, which gives the same bytes
 * to FreeType and HarfBuzz. If the family lacks the letter, Choose tries the Substitutes in order.
 * The returned faces belong to the Fonts object and live as long as it does.
 */
#include "engine/graphics/Fonts.h"

#include <ft2build.h>
#include <hb-ot.h>
#include <hb.h>

#include <algorithm>
#include <array>
#include <stdexcept>

#include "engine/storage/Log.h"
#include FT_FREETYPE_H

namespace engine {

namespace {

/// Files of a family: regular, bold, italic, bold italic. An empty one is imitated with the regular face.
struct Family {
  std::string_view Name;
  std::array<std::string_view, 4> Files;
  /// Whether the regular face is so heavy that fallback letters beside it have to be bold.
  bool IsHeavy = false;
};

constexpr Family Families[] = {
    {"Heading", {"opentype/linux-libertine/LinLibertine_RZ.otf"}, true},
    {"Reading",
     {"truetype/noto/NotoSerif-Regular.ttf", "truetype/noto/NotoSerif-Bold.ttf", "truetype/noto/NotoSerif-Italic.ttf",
      "truetype/noto/NotoSerif-BoldItalic.ttf"}},
};
/// Fallback fonts for letters that a family lacks, in the order of their use.
constexpr Family Substitutes[] = {
    Families[1],
    {"East Asian", {"opentype/noto/NotoSerifCJK-Regular.ttc", "opentype/noto/NotoSerifCJK-Bold.ttc"}},
    {"Symbols", {"truetype/noto/NotoSansSymbols2-Regular.ttf"}},
    {"Signs", {"truetype/noto/NotoSansMath-Regular.ttf"}},
    {"Emojis", {"opentype/unifont/unifont_upper.otf"}},
};

/// Index of each language's face within the East Asian font files.
struct EastAsianFace {
  std::string_view Language;
  int Index;
};
constexpr EastAsianFace EastAsianFaces[] = {{"ja", 0}, {"ko", 1}, {"zh-Hant", 3}, {"zh", 2}};

// An unknown name gets the "Reading" family, so callers always have an entry to work with.
const Family& familyOf(std::string_view name) {
  const auto* found = std::ranges::find(Families, name, &Family::Name);
  return found == std::end(Families) ? Families[1] : *found;
}

}  // namespace

FontFace::FontFace(FT_LibraryRec_* library, const std::filesystem::path& file, int index) {
  bytes = hb_blob_create_from_file_or_fail(file.c_str());
  if (!bytes) throw std::runtime_error(fmt::format("{} cannot be read", file.string()));
  unsigned length = 0;
  const char* data = hb_blob_get_data(bytes, &length);
  // FreeType reads these bytes in place, so the blob has to outlive the face.
  if (FT_New_Memory_Face(library, reinterpret_cast<const FT_Byte*>(data), length, index, &outlines) != 0) {
    // The destructor doesn't run when the constructor throws, so the blob is released by hand.
    hb_blob_destroy(bytes);
    throw std::runtime_error(fmt::format("{} holds no letters", file.string()));
  }
  ascent = static_cast<float>(outlines->ascender) / outlines->units_per_EM;
  // FreeType counts downwards as negative: a descender of -200 with 1000 units per em becomes 0.2.
  descent = -static_cast<float>(outlines->descender) / outlines->units_per_EM;

  hb_face_t* face = hb_face_create(bytes, index);
  shapes = hb_font_create(face);
  hb_face_destroy(face);
  hb_font_set_scale(shapes, EmUnits, EmUnits);
}

FontFace::~FontFace() {
  hb_font_destroy(shapes);
  FT_Done_Face(outlines);
  hb_blob_destroy(bytes);
}

bool FontFace::Has(char32_t letter) const {
  return FT_Get_Char_Index(outlines, letter) != 0;
}

Fonts::Fonts() : Fonts("/usr/share/fonts") {}

Fonts::Fonts(std::filesystem::path folder) : folder(std::move(folder)) {
  if (FT_Init_FreeType(&library) != 0) throw std::runtime_error("The library for fonts does not start.");
  SetLanguage("zh");
}

Fonts::~Fonts() {
  // Faces have to go first, because FT_Done_FreeType destroys those still open and ~FontFace would
  // then free them again.
  faces.clear();
  FT_Done_FreeType(library);
}

void Fonts::SetLanguage(std::string_view language) {
  const auto* found = std::ranges::find(EastAsianFaces, language, &EastAsianFace::Language);
  if (found != std::end(EastAsianFaces)) eastAsianIndex = found->Index;
}

const FontFace* Fonts::open(std::string_view file, int index) {
  // A file that fails keeps its null entry, so it is tried and logged only once. The keys are
  // views of the names in the tables above, which are never freed.
  const auto [entry, isNew] = faces.try_emplace({file, index});
  if (isNew) {
    try {
      entry->second = std::make_unique<FontFace>(library, folder / file, index);
    } catch (const std::exception& error) {
      LogError("A font is missing: {}", error.what());
    }
  }
  return entry->second.get();
}

FontChoice Fonts::Choose(std::string_view name, bool bold, bool italic, char32_t letter) {
  const auto choose = [&](const Family& family) -> FontChoice {
    const bool isEastAsian = family.Files[0].ends_with(".ttc");
    // East Asian letters are never slanted.
    if (isEastAsian) italic = false;
    // Bit 0 stands for bold and bit 1 for italic. Slant is given up before weight: bold italic in
    // "Heading" goes from 3 to 1 to 0, so the regular face is returned with both imitations
    // switched on.
    size_t wanted = (bold ? 1 : 0) + (italic ? 2 : 0);
    while (family.Files[wanted].empty()) wanted = wanted & 2 ? wanted & 1 : 0;
    const FontFace* face = open(family.Files[wanted], isEastAsian ? eastAsianIndex : 0);
    return {face, bold && !(wanted & 1), italic && !(wanted & 2)};
  };
  const FontChoice own = choose(familyOf(name));
  if (own.Face && own.Face->Has(letter)) return own;
  bold |= familyOf(name).IsHeavy;
  for (const Family& family : Substitutes) {
    const FontChoice other = choose(family);
    if (other.Face && other.Face->Has(letter)) return other;
  }
  // No face has the letter. The family's own choice is returned, and its Face is null if the file
  // couldn't be opened.
  return own;
}

const FontFace* Fonts::Main(std::string_view name) {
  const Family& family = familyOf(name);
  // The insertion succeeds once per name, which limits the warning to the first use.
  if (family.Name != name && unknown.emplace(name).second) LogWarning("There is no font \"{}\".", name);
  return open(family.Files[0], 0);
}

}  // namespace engine
