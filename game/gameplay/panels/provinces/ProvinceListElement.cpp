#include "game/gameplay/panels/provinces/ProvinceListElement.h"

#include "game/catalogue/LocalizationHelper.h"
#include "game/catalogue/SpritesManager.h"
#include "game/gameplay/board/places/HouseIcon.h"
#include "game/gameplay/controller/PlaceNames.h"
#include "game/gameplay/controller/PlayerColors.h"
#include "game/gameplay/panels/PanelParts.h"
#include "game/rules/board/CitiesSystem.h"
#include "game/rules/board/ProvincesSystem.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/rules/model/ReadableGame.h"
#include "game/rules/model/State.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/windows/controls/buttons/PlaySoundOnClick.h"
#include "game/windows/look/Column.h"
#include "game/windows/look/Controls.h"
#include "game/windows/look/Sign.h"

namespace game {

namespace {

constexpr float NameWidth = 112;
constexpr float ProvinceLineHeight = 32;
constexpr float GoodSize = 26;
constexpr float CoinsWidth = 44;
constexpr float Spacing = 3;

// The opacity of the ground of a row.
constexpr float SelectedGround = 0.3f;
constexpr float ActiveGround = 0.14f;
constexpr float RestingGround = 0.05f;

bool hasBonusFood(const ReadableGame& model) {
  return model.MapName() == MapName::Aegyptus;
}

void clear(engine::Node& line) {
  for (engine::Node* child : line.Children()) child->DestroyNow();
}

void addGood(engine::Node& line, const GoodTypeWithQuantity& good) {
  auto& icon = look::AddSign(line, "Good", "White", GoodSize);
  icon.SetPicture(SpritesManager::GetGoodIconSmall(good));
  panels::AddTooltip(icon.GetNode(), std::string(EnumsLogic::ToLKey(good.GoodType)));
}

/// Keeps the place of a good that the province doesn't give.
void addGap(engine::Node& line, float width = GoodSize) {
  look::SetSize(look::AddBox(line, "Gap").GetNode(), width, GoodSize);
}

void addPlayerIcon(engine::Node& line, const ReadableGame& model, int32_t player) {
  const PlayerColor color = model.GetSystem<PlayersSystem>().GetPlayerColor(player);
  auto& icon = look::AddSign(line, "Player", "White", GoodSize);
  icon.SetPicture(SpritesManager::GetPlayerIconFill(color));
  icon.SetColor(TintOf(model, color));
}

void addGoodsOfCities(engine::Node& line, const ReadableGame& model, int32_t player, Entity province) {
  const auto& cities = model.GetSystem<CitiesSystem>();
  for (const Entity city : cities.GetPlayerCitiesWithHousesInAProvince(player, province)) {
    const auto good = cities.GetProductionGood(city);
    for (int32_t i = 0; i < good.Quantity; ++i) addGood(line, {good.GoodType, 1});
  }
}

/// Adds what the province gives besides the goods of its cities. ShowProductionSigns has the same columns.
void addBonuses(engine::Node& line, const ReadableGame& model, const Producer& producer, Entity province) {
  const auto bonus = model.GetSystem<ProvincesSystem>().GetProductionGood(province);
  const bool isFish = bonus.GoodType == GoodType::FISH;
  const GoodType good = producer.HasLinusPompeius ? GoodType::ANY : bonus.GoodType;
  addGood(line, {good, good == GoodType::FISH ? bonus.Quantity : 1});
  if (producer.HasTitle) addGood(line, {isFish ? GoodType::FISH : good, 1});
  if (hasBonusFood(model)) {
    if (model.HasComponent<BonusFoodActiveProvinceTag>(province)) {
      addGood(line, {GoodType::FOOD, 1});
    } else {
      addGap(line);
    }
  }
  if (producer.HasDonatusPompeius) {
    auto& coins = panels::AddCounter(line, "Coins", "ic_coin", GoodSize - 4);
    coins.SetText(std::to_string(model.GetSystem<ProvincesSystem>().GetProductionCoins(province)));
    look::SetSize(*coins.GetNode().Parent(), CoinsWidth, GoodSize);
  }
}

}  // namespace

void ProvinceListElement::Show(const ReadableGame& model, const Producer& producer) {
  isActive = model.GetSystem<ProvincesSystem>().IsProvinceActive(Province);
  Name->SetPlainText(ProvinceNameOf(model, Province));
  clear(*Goods);
  clear(*PartnersGoods);
  const bool isInTeam = producer.Partner >= 0;
  if (isInTeam) addPlayerIcon(*Goods, model, producer.Player);
  addBonuses(*Goods, model, producer, Province);
  addGoodsOfCities(*Goods, model, producer.Player, Province);
  PartnersGoods->Parent()->SetActive(isInTeam);
  if (!isInTeam) return;
  addPlayerIcon(*PartnersGoods, model, producer.Partner);
  addGoodsOfCities(*PartnersGoods, model, producer.Partner, Province);
}

void ProvinceListElement::SetSelected(bool selected) {
  Ground->SetAlpha(selected ? SelectedGround : isActive ? ActiveGround : RestingGround);
  Name->SetColor(selected || isActive ? look::Ink : look::FadedInk);
  Underline->GetNode().SetActive(selected);
}

ProvinceListElement& AddProvinceListElement(engine::Node& column) {
  auto& ground = look::AddPicture(column, "Province", "White");
  ground.SetColor(look::Ink);
  ground.SetKeepsAspect(false);
  engine::Node& node = ground.GetNode();
  node.Add<engine::HorizontalGroup>().SetPadding({6, 4, 0, 0});
  auto& element = node.Add<ProvinceListElement>();
  element.Ground = ground;
  auto& name = look::AddText(node, "Name", "", look::SmallTextSize);
  look::FitText(name);
  look::SetSize(name.GetNode(), NameWidth, ProvinceLineHeight);
  element.Name = name;
  auto& underline = look::AddSurface(name.GetNode(), "Underline", look::Ink);
  underline.SetTakesHits(false);
  underline.GetRectangle().SetAnchors({0, 0}, {0.9f, 0});
  underline.GetRectangle().SetSizeDelta({0, 2});
  underline.GetRectangle().SetAnchoredPosition({0, 3});
  element.Underline = underline;
  engine::Node& lines = look::AddColumn(node, "Lines");
  look::Stretch(lines, engine::Horizontal);
  element.Goods = panels::AddShrinkingLine(lines, "Goods", ProvinceLineHeight, Spacing);
  element.PartnersGoods = panels::AddShrinkingLine(lines, "PartnersGoods", ProvinceLineHeight, Spacing);
  auto& button = node.Add<engine::Button>();
  button.SetTarget(ground);
  node.Add<PlaySoundOnClick>();
  look::MakeSelectable(button);
  element.Button = button;
  return element;
}

engine::Node& AddProductionSigns(engine::Node& column) {
  return panels::AddShrinkingLine(column, "Signs", ProvinceLineHeight, Spacing);
}

void ShowProductionSigns(engine::Node& signs, const ReadableGame& model, const Producer& producer) {
  clear(signs);
  const auto addTile = [&](ForumTileType tile, float width) {
    auto& icon = look::AddSign(signs, "Tile", "White", GoodSize);
    icon.SetPicture(SpritesManager::GetForumTileIllustration(tile));
    look::SetSize(icon.GetNode(), width, GoodSize);
    panels::AddTooltip(icon.GetNode()).SetMessage(LocalizationHelper::GetLocalizedForumTileName(tile));
  };
  addGap(signs, NameWidth + 6 - Spacing);
  if (producer.Partner >= 0) addGap(signs);
  if (producer.HasLinusPompeius) {
    addTile(ForumTileType::LinusPompeius, GoodSize);
  } else {
    look::AddSign(signs, "Bonus", "ic_action_selectprovince", GoodSize);
  }
  if (producer.HasTitle) {
    look::AddSign(signs, "Title", "White", GoodSize)
        .SetPicture(SpritesManager::GetPraefectusIcon(model.GetRules().ruleVariantFishMarket));
  }
  if (hasBonusFood(model)) look::AddSign(signs, "BonusFood", "ic_plus", GoodSize);
  if (producer.HasDonatusPompeius) addTile(ForumTileType::DonatusPompeius, CoinsWidth);
  const PlayerColor color = model.GetSystem<PlayersSystem>().GetPlayerColor(producer.Player);
  AddHouseIcon(signs, IsTeamPlay(model) ? PlayerColor::Invalid : color, false, GoodSize);
}

}  // namespace game
