/*
 * Adds a sample view with two texts in a column: one that is shortened to a single line, and one
 * that gets its look from a style set in code.
 */
#include "game/windows/look/Controls.h"
#include "game/windows/samples/Samples.h"
#include "kit/controls/ControlSamples.h"
#include "kit/controls/texts/TextStyleController_core.h"
#include "kit/controls/texts/TextWrapper_Core.h"

namespace game {

using engine::Node;

namespace {

constexpr std::string_view Sentence = "A ship leaves Ostia with wine and cloth for Massilia.";

void buildTexts(Node& view) {
  Node& column = look::AddColumn(look::AddBox(view, "Place", {500, 220}).GetNode(), "Texts", 30);
  const auto addText = [&](std::string name) -> Node& {
    auto& text = look::AddTitle(column, std::move(name));
    text.SetColor(look::Parchment);
    return text.GetNode();
  };
  // The wrapper keeps its default mode, which shortens. With false, the sentence goes to the label
  // as it is and isn't looked up as a key.
  addText("Cut").Add<TextWrapper_Core>().SetText(Sentence, false);

  Node& styled = addText("Styled");
  styled.Find<engine::Label>()->SetText(Sentence);
  auto& style = styled.Add<TextStyleController_core>();
  style.Style = {.FontSize = 24, .Italic = true, .Color = {1, 0.8f, 0.4f, 1}, .Thickness = 2};
  // Setting Style alone doesn't change the label, so the style is applied by hand. This also
  // replaces the colour that addText has set.
  style.UpdateText(*styled.Find<engine::Label>());
}

}  // namespace

void AddTextSamples(Samples& samples) {
  samples.AddView("Widgets/Texts", buildTexts);
}

}  // namespace game
