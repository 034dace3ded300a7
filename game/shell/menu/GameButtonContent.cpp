#include "game/shell/menu/GameButtonContent.h"

#include "engine/interface/LayoutElement.h"
#include "engine/interface/LineGroup.h"
#include "game/catalogue/LocalizationHelper.h"
#include "game/catalogue/SpritesManager.h"
#include "game/services/texts/JoinTexts.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

constexpr float Height = 84;
constexpr float MapSize = 58;
constexpr float MapInset = 14;
constexpr float DetailHeight = 32;
constexpr float DetailRise = 10;

}  // namespace

void GameButtonContent::Show(MapName map, const std::string& detail) {
  Map->SetPicture(SpritesManager::GetSpriteForMapSquare(map));
  Detail->SetText(Enumerate({LocalizationHelper::GetLocalizedMapName(map), detail}));
}

engine::Button& AddGameButton(engine::Node& column, std::string name, std::string_view key) {
  auto& button = look::AddButton(column, std::move(name), key);
  engine::Node& node = button.GetNode();
  look::SetSize(node, -1, Height);
  const float beside = 2 * MapInset + MapSize;
  node.Find<engine::LayoutGroup>()->SetPadding(
      {.Left = beside, .Right = MapInset, .Top = 6, .Bottom = DetailRise + DetailHeight - 6});

  auto& offer = node.Add<GameButtonContent>();
  offer.Map = look::AddPicture(node, "Map", "White");
  offer.Map->SetTakesHits(false);
  offer.Map->GetNode().Add<engine::LayoutElement>().SetIgnored(true);
  auto& map = offer.Map->GetRectangle();
  map.SetAnchors({0, 0.5f}, {0, 0.5f});
  map.SetSizeDelta(glm::vec2(MapSize));
  map.SetAnchoredPosition({MapInset + MapSize / 2, 2});

  offer.Detail = look::AddText(node, "Detail", "", look::SmallTextSize);
  look::FitText(*offer.Detail);
  offer.Detail->Restyle([](engine::TextStyle& style) { style.Alignment = engine::TextAlignment::MiddleCenter; });
  offer.Detail->GetNode().Add<engine::LayoutElement>().SetIgnored(true);
  auto& detail = offer.Detail->GetRectangle();
  detail.SetAnchors({0, 0}, {1, 0});
  detail.SetPivot({0.5f, 0});
  detail.SetSizeDelta({-beside - MapInset, DetailHeight});
  detail.SetAnchoredPosition({(beside - MapInset) / 2, DetailRise});
  return button;
}

}  // namespace game
