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

/// Shows a text. The graphic's colour is that of all letters without one of their own.
class Label : public Graphic {
public:
  Label();
  ~Label() override;

  const std::string& Text() const { return text; }
  void SetText(std::string_view value);
  /// Exactly these letters: what players type or send is never read as tags.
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

  /// The text as it is set within the element now.
  const TextLayout& Layout();

  /// Colours the picture of that place among the boxes of the text, also in later texts.
  void TintBox(size_t index, const glm::vec4& color);
  void ResetBoxTints();
  /// Stands before the names in <prefab=name>.
  std::string PrefabFolder;
  /// What the text's <prefab=name> have made, in their order.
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
  /// The letters, ready to be set at any size. None when they have changed.
  std::unique_ptr<TextSetter> setter;
  TextLayout layout;
  std::optional<Rect> layoutArea;
  /// The size without limits, and the height for one width.
  std::optional<glm::vec2> naturalSize;
  glm::vec2 wrappedSize{-1};
};

}  // namespace engine
