#include "game/gameplay/panels/PanelParts.h"

#include "game/windows/input/SelectableComponentUI.h"
#include "game/windows/look/Controls.h"

namespace game::panels {

engine::PictureView& AddIcon(engine::Node& row, std::string name, std::string_view picture, float size) {
  auto& icon = look::AddPicture(row, std::move(name), picture);
  icon.SetTakesHits(false);
  look::SetSize(icon.GetNode(), size, size);
  return icon;
}

engine::PictureView& AddLayer(engine::Node& parent, std::string name, std::string_view picture, float margin) {
  auto& layer = look::AddPicture(parent, std::move(name), picture);
  layer.SetTakesHits(false);
  layer.GetRectangle().Stretch(glm::vec4(margin));
  return layer;
}

engine::PictureView& AddGlow(engine::Node& panel) {
  // The negative margin places the light of the picture on the edge of the panel.
  auto& glow = AddLayer(panel, "Glow", "player_glow", -18);
  glow.SetKeepsAspect(false);
  return glow;
}

engine::Label& AddCounter(engine::Node& row, std::string name, std::string_view icon, float size) {
  engine::Node& counter = look::AddRow(row, std::move(name), 4);
  AddIcon(counter, "Icon", icon, size);
  auto& number = look::AddText(counter, "Number", "", size < IconSize ? look::SmallTextSize : look::TextSize);
  number.Restyle([](engine::TextStyle& style) {
    style.Bold = true;
    style.Wraps = false;
  });
  return number;
}

TextTooltipTrigger& AddTooltip(engine::Node& part, std::string localizationKey) {
  auto* graphic = part.Find<engine::Graphic>();
  if (!graphic) graphic = &part.Add<engine::Graphic>();
  graphic->SetTakesHits(true);
  auto& tooltip = part.Add<TextTooltipTrigger>();
  tooltip.SetLocalizationKey(std::move(localizationKey));
  return tooltip;
}

void LeadToTooltips(engine::Node& part) {
  for (auto* tooltip : part.FindAllBelow<TextTooltipTrigger>(engine::Search::All)) {
    engine::Node& explained = tooltip->GetNode();
    if (explained.Find<engine::Control>()) continue;
    look::MakeSelectable(explained.Add<engine::Control>()).CanBeClicked = false;
  }
}

void ShowPicture(engine::PictureView& view, const engine::Picture* picture) {
  view.GetNode().SetActive(picture != nullptr);
  if (picture) view.SetPicture(picture);
}

}  // namespace game::panels
