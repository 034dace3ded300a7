/*
 * Turns a text with tags into plain text, spans of one look and boxes for icons and prefabs.
 * ReadTags goes through the letters and hands whatever stands between "<" and ">" to a TagReader,
 * which changes its current look or adds a box. Spans begin at byte offsets of the output, so a
 * tag must be taken before the letters that follow it are appended. What the reader refuses stays
 * in the text as ordinary letters.
 */
#include "engine/graphics/TextTags.h"

#include <algorithm>
#include <charconv>
#include <optional>

#include "engine/storage/Utf8.h"

namespace engine {

namespace {

struct NamedColor {
  std::string_view Name;
  uint32_t Value;
};

constexpr NamedColor NamedColors[] = {
    {"black", 0x000000FF}, {"blue", 0x0000FFFF},  {"brown", 0xA52A2AFF},  {"gray", 0x808080FF},
    {"green", 0x008000FF}, {"grey", 0x808080FF},  {"orange", 0xFFA500FF}, {"purple", 0x800080FF},
    {"red", 0xFF0000FF},   {"white", 0xFFFFFFFF}, {"yellow", 0xFFFF00FF},
};

std::string_view trim(std::string_view text) {
  while (!text.empty() && text.front() == ' ') text.remove_prefix(1);
  while (!text.empty() && text.back() == ' ') text.remove_suffix(1);
  return text;
}

// The highest byte is red and the lowest is alpha: 0xFFA500FF becomes about (1, 0.65, 0, 1).
glm::vec4 colorFrom(uint32_t value) {
  return glm::vec4(value >> 24, value >> 16 & 0xFF, value >> 8 & 0xFF, value & 0xFF) / 255.0f;
}

/// Reads a colour: "#rrggbb", "#rrggbbaa" or a name. Returns nullopt for any other text.
std::optional<glm::vec4> readColor(std::string_view text) {
  if (text.starts_with('"') && text.ends_with('"') && text.size() > 1) text = text.substr(1, text.size() - 2);
  const auto* named = std::ranges::find(NamedColors, text, &NamedColor::Name);
  if (named != std::end(NamedColors)) return colorFrom(named->Value);
  if (!text.starts_with('#') || (text.size() != 7 && text.size() != 9)) return std::nullopt;
  uint32_t value = 0;
  const char* end = text.data() + text.size();
  // from_chars stops at the first character that is no hex digit, so "#12x456" doesn't reach the
  // end and is refused.
  if (std::from_chars(text.data() + 1, end, value, 16).ptr != end) return std::nullopt;
  // Six digits leave no alpha, so it is added as opaque: "#ff0000" gives 0xFF0000, then
  // 0xFF0000FF.
  return colorFrom(text.size() == 7 ? value << 8 | 0xFF : value);
}

/// Parses a text from start to end, and keeps track of the open tags.
class TagReader {
public:
  explicit TagReader(const TextStyle& style) : colors{style.Color}, bold(style.Bold), italic(style.Italic) { mark(); }

  /// Interprets the text between "<" and ">". Returns false if it isn't a tag.
  bool Take(std::string_view tag) {
    // Bold and italic are switches and not stacks: one "/b" ends bold however often it was begun,
    // even if the style itself is bold.
    if (tag == "b" || tag == "/b") return change(bold, tag == "b");
    if (tag == "i" || tag == "/i") return change(italic, tag == "i");
    if (tag == "/color") {
      // The style's own colour stays at the bottom, so a surplus "/color" changes nothing and
      // colors.back() remains valid.
      if (colors.size() > 1) colors.pop_back();
      return mark();
    }
    const size_t equals = tag.find('=');
    if (equals == tag.npos) return false;
    const auto kind = trim(tag.substr(0, equals));
    const auto value = trim(tag.substr(equals + 1));
    if (kind == "color") {
      const auto color = readColor(value);
      if (!color) return false;
      colors.push_back(*color);
      return mark();
    }
    if (value.empty() || (kind != "icon" && kind != "prefab")) return false;
    result.Boxes.push_back({kind == "icon" ? TextBox::Kind::Icon : TextBox::Kind::Prefab, std::string(value), {}});
    // The letter and its box are added together, which keeps both in the same order and number.
    AppendLetter(result.Text, TaggedText::BoxLetter);
    return true;
  }

  TaggedText result;

private:
  bool change(bool& look, bool value) {
    look = value;
    return mark();
  }
  bool mark() {
    // Tags in a row would leave spans without letters, so a span that begins at the same offset is
    // replaced: "<b><i>x" yields one span at 0 that is bold and italic.
    if (!result.Spans.empty() && result.Spans.back().Begin == result.Text.size()) result.Spans.pop_back();
    result.Spans.push_back({result.Text.size(), bold, italic, colors.back()});
    return true;
  }

  std::vector<glm::vec4> colors;
  bool bold;
  bool italic;
};

}  // namespace

TaggedText ReadTags(std::string_view text, const TextStyle& style) {
  TagReader reader(style);
  const auto letters = ReadLetters(text);
  for (size_t i = 0; i < letters.size(); ++i) {
    if (style.ReadsTags && letters[i].Code == '<') {
      const size_t end = text.find('>', letters[i].Byte);
      if (end != text.npos && reader.Take(trim(text.substr(letters[i].Byte + 1, end - letters[i].Byte - 1)))) {
        while (letters[i].Byte < end) ++i;
        // The index now stands on the ">", and the loop's own step moves past it.
        continue;
      }
    }
    const char32_t code = letters[i].Code;
    // Dropped without a substitute, so "\r\n" becomes a single line break.
    if (code == '\r') continue;
    const bool isControl = code < ' ' && code != '\n';
    // Only tags may make boxes, so a U+FFFC in the text itself is dropped.
    AppendLetter(reader.result.Text, isControl ? ' ' : code == TaggedText::BoxLetter ? 0xFFFD : code);
  }
  // A member isn't moved implicitly on return; without std::move the whole result would be copied.
  return std::move(reader.result);
}

}  // namespace engine
