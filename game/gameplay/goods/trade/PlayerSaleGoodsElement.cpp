#include "game/gameplay/goods/trade/PlayerSaleGoodsElement.h"

#include <fmt/format.h>

#include "engine/interface/LayoutElement.h"
#include "game/catalogue/SpritesManager.h"
#include "game/gameplay/controller/PlayerColors.h"
#include "game/gameplay/goods/GoodsGroup.h"
#include "game/services/texts/PictureInText.h"
#include "game/windows/look/Controls.h"

namespace game {

using engine::Node;

namespace {

constexpr float RowHeight = 52;
constexpr float IconSize = 44;
constexpr float SoldGoodSize = 40;
constexpr float NameWidth = 160;
constexpr float CoinsWidth = 90;
/// The width for goods of one kind, which may be a whole storehouse.
constexpr float GroupWidth = 200;

engine::PictureView& addLayer(Node& icon, std::string name) {
  auto& layer = look::AddPicture(icon, std::move(name), "White");
  layer.GetRectangle().Stretch();
  return layer;
}

}  // namespace

void PlayerSaleGoodsElement::Setup(PlayerColor color, std::string_view name,
                                   const std::vector<GoodTypeWithQuantity>& goods, int32_t coins) {
  PlayerStroke->SetPicture(SpritesManager::GetPlayerIconStroke(color));
  PlayerFill->SetPicture(SpritesManager::GetPlayerIconFill(color));
  PlayerFill->SetColor(TintOf(color, false));
  PlayerName->SetPlainText(name);

  const auto count = static_cast<int>(goods.size());
  while (Goods->ChildCount() < count) AddGoodsGroup(*Goods, "Group", SoldGoodSize, GroupWidth);
  while (Goods->ChildCount() > count) Goods->Child(Goods->ChildCount() - 1).DestroyNow();
  for (int i = 0; i < count; ++i) {
    const auto& [good, quantity] = goods[static_cast<size_t>(i)];
    Goods->Child(i).Find<GoodsGroup>()->Setup(good, quantity, good == GoodType::SALT ? GoodType::ANY : GoodType::NONE);
  }
  Coins->SetText(fmt::format("<b>{}</b> {}", coins, CoinInText));
  SetDivider(true);
}

PlayerSaleGoodsElement& AddPlayerSale(Node& rows) {
  Node& row = look::AddRow(rows, "Player", 12);
  look::SetSize(row, -1, RowHeight);
  auto& element = row.Add<PlayerSaleGoodsElement>();
  Node& icon = look::AddBox(row, "Icon").GetNode();
  look::SetSize(icon, IconSize, IconSize);
  element.PlayerFill = addLayer(icon, "Fill");
  element.PlayerStroke = addLayer(icon, "Stroke");
  auto& name = look::AddText(row, "Name");
  look::FitText(name);
  look::SetSize(name.GetNode(), NameWidth, RowHeight);
  element.PlayerName = name;
  Node& goods = look::AddRow(row, "Goods", 10);
  look::SetSize(goods, 0, SoldGoodSize);
  look::Stretch(goods, engine::Horizontal);
  element.Goods = goods;
  auto& coins = look::AddText(row, "Coins");
  look::SetSize(coins.GetNode(), CoinsWidth, RowHeight);
  coins.Restyle([](engine::TextStyle& style) { style.Alignment = engine::TextAlignment::MiddleRight; });
  element.Coins = coins;

  auto& divider = look::AddSurface(row, "Divider", ColorExtender::ModifyAlpha(look::Ink, 0.25f));
  divider.SetTakesHits(false);
  divider.GetNode().Add<engine::LayoutElement>().SetIgnored(true);
  divider.GetRectangle().SetAnchors({0, 0}, {1, 0});
  divider.GetRectangle().SetSizeDelta({0, 2});
  divider.GetRectangle().SetAnchoredPosition({0, 0});
  element.Divider = divider.GetNode();
  return element;
}

}  // namespace game
