#pragma once

#include <glm/vec4.hpp>
#include <map>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

/// Named numbers and colours that determine how a shape in the world looks.
class Material {
public:
  /// The colour by which the picture or the surface is multiplied.
  static constexpr std::string_view Color = "_Color";
  /// The width of the outline, in units of the world; 0 for no outline.
  static constexpr std::string_view OutlineWidth = "_OutlineWidth";
  static constexpr std::string_view OutlineColor = "_OutlineColor";
  /// The shown part of a picture: its left edge and its width, as fractions from 0 to 1.
  static constexpr std::string_view OffsetX = "_OffsetX";
  static constexpr std::string_view ScaleX = "_ScaleX";

  void SetNumber(std::string_view name, float value) { SetColor(name, glm::vec4(value)); }
  void SetColor(std::string_view name, const glm::vec4& value) { values.insert_or_assign(std::string(name), value); }
  void Clear() { values.clear(); }

  std::optional<glm::vec4> Find(std::string_view name) const {
    const auto found = values.find(name);
    return found == values.end() ? std::nullopt : std::optional(found->second);
  }

private:
  std::map<std::string, glm::vec4, std::less<>> values;
};

}  // namespace engine
