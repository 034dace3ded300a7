#include "game/gameplay/panels/provinces/ProvinceListElement.h"

#include <fmt/format.h>

#include "engine/interface/LayoutElement.h"
#include "game/catalogue/SpritesManager.h"
#include "game/gameplay/board/places/HouseIcon.h"
#include "game/gameplay/controller/PlaceNames.h"
#include "game/gameplay/controller/PlayerColors.h"
#include "game/gameplay/panels/PanelParts.h"
#include "game/gameplay/panels/player/PlayerSummary.h"
#include "game/rules/board/CitiesSystem.h"
#include "game/rules/board/ProvincesSystem.h"
#include "game/rules/cards/TriggerProductionInAProvinceSystem.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/rules/model/ReadableGame.h"
#include "game/rules/model/State.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/windows/controls/buttons/PlaySoundOnClick.h"
#include "game/windows/look/Column.h"
#include "game/windows/look/Controls.h"
#include "game/windows/look/Outline.h"

namespace game {

namespace {

constexpr float GoodSize = 30;
constexpr float SmallSize = 24;
constexpr float SelectionRim = 5;

void addGood(engine::Node& row, const GoodTypeWithQuantity& good, float size) {
  auto& icon = look::AddPicture(row, "Good", "White");
  icon.SetPicture(SpritesManager::GetGoodIconSmall(good));
  icon.SetTakesHits(false);
  look::SetSize(icon.GetNode(), size, size);
}

void addCoins(engine::Node& row, int32_t coins) {
  panels::AddIcon(row, "Coins", "ic_coin", GoodSize);
  look::AddText(row, "Number").SetText(std::to_string(coins));
}

void clear(const engine::Ref<engine::Node>& node) {
  for (engine::Node* child : node->Children()) child->DestroyNow();
}

}  // namespace

void ProvinceListElement::Show(const ReadableGame& model, int32_t playerId) {
  Name->SetPlainText(ProvinceNameOf(model, Province));
  const bool isActive = model.GetSystem<ProvincesSystem>().IsProvinceActive(Province);
  Name->SetColor(isActive ? look::Ink : look::FadedInk);
  showGains(model, playerId);
  showCities(model);
}

void ProvinceListElement::showGains(const ReadableGame& model, int32_t playerId) {
  clear(Gains);
  const auto& provinces = model.GetSystem<ProvincesSystem>();
  if (!provinces.IsProvinceActive(Province)) {
    return addCoins(*Gains, provinces.GetProductionCoins(Province));
  }
  const auto gain = model.GetSystem<TriggerProductionInAProvinceSystem>().GetOwnGain(playerId, Province);
  for (const auto& [good, quantity] : gain.Goods) {
    for (int32_t i = 0; i < quantity; ++i) addGood(*Gains, {good, 1}, GoodSize);
  }
  if (gain.Coins > 0) addCoins(*Gains, gain.Coins);
}

void ProvinceListElement::showCities(const ReadableGame& model) {
  clear(Cities);
  const auto& cities = model.GetSystem<CitiesSystem>();
  for (const Entity city : model.GetSystem<ProvincesSystem>().GetAllCitiesInAProvince(Province)) {
    engine::Node& row = look::AddRow(*Cities, "City", 4);
    look::SetSize(row, -1, SmallSize);
    addGood(row, cities.GetProductionGood(city), SmallSize);
    auto& name = look::AddText(row, "Name", "", look::SmallTextSize);
    look::FitText(name);
    look::SetSize(name.GetNode(), 0, SmallSize);
    look::Stretch(name.GetNode(), engine::Horizontal);
    name.SetPlainText(CityNameOf(model, city));
    for (const int32_t owner : cities.GetPlayersWithHouses(city)) {
      AddHouseIcon(row, model.GetSystem<PlayersSystem>().GetPlayerColor(owner), IsTeamPlay(model), SmallSize);
    }
  }
}

void ProvinceListElement::SetSelected(bool selected) {
  SelectionMark->GetNode().SetActive(selected);
}

engine::PictureView& AddSelectionMark(engine::Node& node) {
  auto& mark = look::AddOutline(node, SelectionRim);
  mark.SetAlpha(1);
  mark.GetNode().Add<engine::LayoutElement>().SetIgnored(true);
  // The frame is drawn between the sheet and its shadow.
  mark.GetNode().SetIndex(node.FindChild("Sheet")->Index());
  mark.GetNode().SetActive(false);
  return mark;
}

ProvinceListElement& AddProvinceListElement(engine::Node& column) {
  engine::Node& node = look::AddPanel(column, "Province").GetNode();
  look::MakeColumn(node, 2, {14, 12, 10, 10});
  auto& element = node.Add<ProvinceListElement>();
  auto& name = look::AddText(node, "Name");
  name.Restyle([](engine::TextStyle& style) { style.Bold = true; });
  look::FitText(name);
  look::SetSize(name.GetNode(), -1, 30);
  element.Name = name;
  element.Gains = look::AddRow(node, "Gains", 3);
  element.Cities = look::AddColumn(node, "Cities", 1);
  auto& button = node.Add<engine::Button>();
  button.SetTarget(*node.FindChild("Sheet")->Find<engine::PictureView>());
  node.Add<PlaySoundOnClick>();
  look::MakeSelectable(button);
  element.Button = button;
  element.SelectionMark = AddSelectionMark(node);
  return element;
}

}  // namespace game
