#include "game/shell/newgame/MapBand.h"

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
constexpr float SheetAlpha = 0.07f;
constexpr float Margin = 12;
constexpr float TextGap = 24;
/// Where two texts have less room beside each other, they stand below each other.
constexpr float TextWidth = 300;
constexpr float NameSize = 31;
constexpr float NameHeight = 40;
/// On the line of the name, which is larger.
constexpr float FirstLineDrop = 5;

class ChosenMap : public engine::Component {
protected:
  void OnEnabled() override {
    const auto& data = NewGameData::Instance();
    GetNode().Find<MapBand>()->Show(data.MapName, data.RulesDataContainer.value_or(RulesDataContainer{}));
  }
};

/// At the left end. Its size follows.
engine::PictureView& addImage(engine::Node& band) {
  auto& image = look::AddPicture(band, "Image", "White");
  image.SetTakesHits(false);
  image.SetAlpha(0);
  image.GetRectangle().SetAnchors({0, 0.5f}, {0, 0.5f});
  image.GetRectangle().SetPivot({0, 0.5f});
  image.GetRectangle().SetAnchoredPosition({Margin, 0});
  return image;
}

engine::Label& addText(engine::Node& band, std::string name, float size) {
  auto& text = look::AddText(band, std::move(name), "", size);
  look::FitText(text);
  text.Restyle([](engine::TextStyle& style) { style.Alignment = engine::TextAlignment::UpperLeft; });
  return text;
}

/// As large as it can be there. Answers its width.
float fit(engine::PictureView& image, const glm::vec2& room) {
  const auto* picture = image.GetPicture();
  if (!picture || picture->Size.x <= 0) return 0;
  const glm::vec2 scales = room / glm::vec2(picture->Size);
  const glm::vec2 size = glm::vec2(picture->Size) * std::min(scales.x, scales.y);
  image.GetRectangle().SetSizeDelta(size);
  return size.x;
}

}  // namespace

void MapBand::Show(MapName map, const RulesDataContainer& rules) {
  isShown = map != MapName::Invalid;
  if (!isShown) return;
  Image->SetPicture(SpritesManager::GetSelectionPreviewSpriteForMap(map));
  Name->SetText(LocalizationHelper::GetLocalizedMapName(map));
  Players->SetText(GameSetup::RecommendedPlayers(map));
  Modules->SetText(ActiveModulesView::Name(rules, true));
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
  if (!isShown) return;
  const glm::vec2 room = glm::max(GetRectangle().Size() - glm::vec2(2 * Margin), glm::vec2(0));
  const float left = Margin + fit(*Image, room) + TextGap;
  const float half = (GetRectangle().Width() - left - Margin - TextGap) / 2;
  const bool isWide = half >= TextWidth;
  // Below each other, the rules have the lower half.
  const float bottom = isWide ? Margin : GetRectangle().Height() / 2;
  const float right = isWide ? Margin + half + TextGap : Margin;
  const float nameHeight = std::min(NameHeight, (GetRectangle().Height() - Margin - bottom) / 2);
  Sheet->SetAlpha(hasRoom() ? SheetAlpha : 0);
  Image->SetAlpha(hasRoom() ? 1 : 0);
  Name->GetRectangle().Stretch({left, GetRectangle().Height() - Margin - nameHeight, right, Margin});
  Players->GetRectangle().Stretch({left, bottom, right, Margin + nameHeight});
  Modules->GetRectangle().Stretch(
      {isWide ? left + half + TextGap : left, Margin, Margin, isWide ? Margin + FirstLineDrop : bottom});
  for (const auto& text : {Name, Players, Modules}) text->SetAlpha(hasRoom() ? 1 : 0);
}

MapBand& AddWholeMap(engine::Node& column) {
  engine::Node& node = look::AddLayer(column, "MapBand");
  look::SetSize(node, -1, 0);
  look::Stretch(node, engine::Vertical);
  auto& band = node.Add<MapBand>();
  band.Sheet = look::AddSurface(node, "Sheet", ColorExtender::ModifyAlpha(look::Ink, 0));
  band.Sheet->SetTakesHits(false);
  band.Image = addImage(node);
  band.Name = addText(node, "Name", NameSize);
  band.Name->Restyle([](engine::TextStyle& style) { style.Bold = true; });
  band.Players = addText(node, "Players", look::TextSize);
  band.Modules = addText(node, "Modules", look::TextSize);
  return band;
}

MapBand& AddChosenGame(engine::Node& column) {
  auto& band = AddWholeMap(column);
  band.GetNode().Add<ChosenMap>();
  return band;
}

}  // namespace game
