#pragma once

#include <filesystem>
#include <glm/vec2.hpp>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <string_view>

struct FT_LibraryRec_;
struct FT_FaceRec_;
struct hb_blob_t;
struct hb_font_t;

namespace engine {

class Texture;

/// One font file, with one weight and slant.
class FontFace {
public:
  FontFace(FT_LibraryRec_* library, const std::filesystem::path& file, int index);
  ~FontFace();
  FontFace(const FontFace&) = delete;
  FontFace& operator=(const FontFace&) = delete;

  /// Heights above and below the base line, as multiples of the font's size.
  float Ascent() const { return ascent; }
  float Descent() const { return descent; }
  bool Has(char32_t letter) const;

  FT_FaceRec_* Outlines() const { return outlines; }
  /// The font for HarfBuzz. Its unit of length is the font's size divided by EmUnits.
  hb_font_t* Shapes() const { return shapes; }
  static constexpr int EmUnits = 1 << 16;

private:
  hb_blob_t* bytes = nullptr;
  FT_FaceRec_* outlines = nullptr;
  hb_font_t* shapes = nullptr;
  float ascent = 0;
  float descent = 0;
};

/// A font face for a stretch of text, and whether bold and italics have to be imitated because the family has no such
/// face.
struct FontChoice {
  const FontFace* Face;
  bool ThickenedBold;
  bool SlantedItalic;
};

/// The font families: scene.Service<Fonts>(). Each file is opened when it is needed first.
class Fonts {
public:
  /// Uses the installed fonts.
  Fonts();
  explicit Fonts(std::filesystem::path folder);
  ~Fonts();

  /// Chooses how shared Chinese, Japanese and Korean characters look. `language` is "zh", "zh-Hant", "ja" or "ko";
  /// other languages change nothing.
  void SetLanguage(std::string_view language);

  /// The family's face for this letter, or else the first fallback face that has it.
  FontChoice Choose(std::string_view family, bool bold, bool italic, char32_t letter);
  /// The face that determines the line height of the family; null if it isn't installed.
  const FontFace* Main(std::string_view family);

private:
  const FontFace* open(std::string_view file, int index);

  std::filesystem::path folder;
  FT_LibraryRec_* library = nullptr;
  int eastAsianIndex;
  /// The opened faces, by file and index within the file.
  std::map<std::pair<std::string_view, int>, std::unique_ptr<FontFace>> faces;
  std::set<std::string, std::less<>> unknown;
};

}  // namespace engine
