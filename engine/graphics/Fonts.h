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

/// One file of letters, of one weight and slant.
class FontFace {
public:
  FontFace(FT_LibraryRec_* library, const std::filesystem::path& file, int index);
  ~FontFace();
  FontFace(const FontFace&) = delete;
  FontFace& operator=(const FontFace&) = delete;

  /// Above and below the base line, as multiples of the font's size.
  float Ascent() const { return ascent; }
  float Descent() const { return descent; }
  bool Has(char32_t letter) const;

  FT_FaceRec_* Outlines() const { return outlines; }
  /// Its units are EmUnits to the font's size.
  hb_font_t* Shapes() const { return shapes; }
  static constexpr int EmUnits = 1 << 16;

private:
  hb_blob_t* bytes = nullptr;
  FT_FaceRec_* outlines = nullptr;
  hb_font_t* shapes = nullptr;
  float ascent = 0;
  float descent = 0;
};

/// A face for a stretch of text, and what must be drawn by force because the family has no such face.
struct FontChoice {
  const FontFace* Face;
  bool ThickenedBold;
  bool SlantedItalic;
};

/// The families of letters: scene.Service<Fonts>(). Each file is opened when its first letter is needed.
class Fonts {
public:
  /// The installed ones.
  Fonts();
  explicit Fonts(std::filesystem::path folder);
  ~Fonts();

  /// Chinese, Japanese and Korean share codes for letters that they write differently: "zh", "zh-Hant", "ja", "ko".
  void SetLanguage(std::string_view language);

  /// The family's own face, or the first other one that has the letter.
  FontChoice Choose(std::string_view family, bool bold, bool italic, char32_t letter);
  /// The one that gives a text its line height; none if no such font is installed.
  const FontFace* Main(std::string_view family);

private:
  const FontFace* open(std::string_view file, int index);

  std::filesystem::path folder;
  FT_LibraryRec_* library = nullptr;
  int eastAsianIndex;
  /// By file and place within it.
  std::map<std::pair<std::string_view, int>, std::unique_ptr<FontFace>> faces;
  std::set<std::string, std::less<>> unknown;
};

}  // namespace engine
