#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/graphics/TextLayout.h"
#include "engine/interface/Graphic.h"

namespace engine {

class TextSetter;

/// Shows a text. The graphic's colour counts for all letters without a colour tag.
class Label : public Graphic {
public:
  Label();
  ~Label() override;

  const std::string& Text() const { return text; }
  void SetText(std::string_view value);
  /// Sets a text whose tags aren't interpreted. Use it for everything that players type or send.
  void SetPlainText(std::string_view value);

  const TextStyle& Style() const { return style; }
  void SetStyle(const TextStyle& value);
  /// Changes a part of the style: label.Restyle([](TextStyle& style) { style.Size = 30; }).
  template <typename Change>
  void Restyle(const Change& change) {
    TextStyle changed = style;
    change(changed);
    SetStyle(changed);
  }

  /// The present layout of the text.
  const TextLayout& Layout();

  /// Sets the colour of the icon with this index in the text. The colour also holds for later texts.
  void TintBox(size_t index, const glm::vec4& color);
  void ResetBoxTints();
  /// The folder of the templates that <prefab=name> names.
  std::string PrefabFolder;
  /// The nodes made for the text's <prefab=name> tags, in their order.
  const std::vector<Ref<Node>>& Prefabs() const { return prefabs; }

  Need Measure(Axis axis) override;
  void Arrange(Axis axis) override;
  void Draw(DrawList& list, const glm::mat4& place, const glm::vec4& tint) override;

protected:
  void OnCopied(const Component& original) override;

private:
  void forgetLayout();
  TextSetter& shaped();
  glm::vec2 boxSize(TextBox::Kind kind, std::string_view name);
  glm::vec2 prefabSize(std::string_view name);
  Node& makePrefab(std::string_view name);
  void placePrefabs();

  std::string text;
  TextStyle style;
  std::vector<glm::vec4> boxTints;
  std::vector<Ref<Node>> prefabs;

  const TextBoxSizes boxSizes;
  /// The shaped letters, for a layout at any size. Null after the text has changed.
  std::unique_ptr<TextSetter> setter;
  TextLayout layout;
  std::optional<Rect> layoutArea;
  /// The size of the text if its width isn't limited. wrappedSize is a limited width, with the height that the text has
  /// then.
  std::optional<glm::vec2> naturalSize;
  glm::vec2 wrappedSize{-1};
};

}  // namespace engine
