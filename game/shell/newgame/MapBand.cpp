#include "game/shell/newgame/MapBand.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/graphics/Pictures.h"
#include "game/catalogue/LocalizationHelper.h"
#include "game/catalogue/SpritesManager.h"
#include "game/foundation/Enums.h"
#include "game/rules/model/NewGameData.h"
#include "game/shell/newgame/ActiveModulesView.h"
#include "game/shell/newgame/GameSetup.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

constexpr float LeastHeight = 90;
constexpr float TextGap = 24;

class ChosenMap : public engine::Component {
protected:
  void OnEnabled() override {
    const auto& data = NewGameData::Instance();
    auto& band = *GetNode().Find<MapBand>();
    band.Show(data.MapName);
    const auto rules = data.RulesDataContainer ? ActiveModulesView::Name(*data.RulesDataContainer) : std::string();
    band.Description->SetText(fmt::format("{}\n{}\n{}", LocalizationHelper::GetLocalizedMapName(data.MapName),
                                          GameSetup::RecommendedPlayers(data.MapName), rules));
  }
};

}  // namespace

void MapBand::Show(MapName map) {
  isShown = map != MapName::Invalid;
  if (!isShown) return;
  Image->SetPicture(SpritesManager::GetSelectionPreviewSpriteForMap(map));
  OnRectangleChanged();
}

bool MapBand::hasRoom() const {
  return GetRectangle().Size().y >= LeastHeight;
}

/// Not while the layout runs, which this changes.
void MapBand::OnUpdate() {
  for (const auto& substitute : Substitutes) substitute->SetActive(!hasRoom());
}

void MapBand::OnRectangleChanged() {
  const auto* picture = Image->GetPicture();
  if (!isShown || !picture || picture->Size.x <= 0) return;
  const glm::vec2 room = GetRectangle().Size();
  const glm::vec2 scales = room / glm::vec2(picture->Size);
  const glm::vec2 size = glm::vec2(picture->Size) * std::min(scales.x, scales.y);
  Image->GetRectangle().SetSizeDelta(size);
  const float alpha = hasRoom() ? 1 : 0;
  Image->SetAlpha(alpha);
  Description->GetRectangle().SetOffsetMin({size.x + TextGap, 0});
  Description->SetAlpha(alpha);
}

MapBand& AddWholeMap(engine::Node& column) {
  engine::Node& node = look::AddLayer(column, "MapBand");
  look::SetSize(node, -1, 0);
  look::Stretch(node, engine::Vertical);
  auto& band = node.Add<MapBand>();
  auto& image = look::AddPicture(node, "Image", "White");
  image.SetTakesHits(false);
  image.SetAlpha(0);
  image.GetRectangle().SetAnchors({0, 0.5f}, {0, 0.5f});
  image.GetRectangle().SetPivot({0, 0.5f});
  band.Image = image;
  auto& text = look::AddText(band.GetNode(), "Description");
  text.Restyle([](engine::TextStyle& style) { style.Alignment = engine::TextAlignment::MiddleLeft; });
  look::FitText(text);
  text.GetRectangle().Stretch();
  band.Description = text;
  return band;
}

MapBand& AddChosenGame(engine::Node& column) {
  auto& band = AddWholeMap(column);
  band.GetNode().Add<ChosenMap>();
  return band;
}

}  // namespace game
