#include "game/gameplay/panels/provinces/ProvinceWithCitiesElement.h"

#include <fmt/format.h>

#include <algorithm>

#include "game/catalogue/SpritesManager.h"
#include "game/gameplay/board/places/HouseIcon.h"
#include "game/gameplay/controller/PlaceNames.h"
#include "game/gameplay/controller/PlayerColors.h"
#include "game/rules/board/CitiesSystem.h"
#include "game/rules/board/ProvincesSystem.h"
#include "game/rules/model/ReadableGame.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/services/texts/FillText.h"
#include "game/services/texts/PictureInText.h"
#include "game/windows/look/Column.h"
#include "game/windows/look/Controls.h"
#include "game/windows/look/Sign.h"

namespace game {

namespace {

constexpr float HeaderHeight = 32;
constexpr float CityHeight = 24;
constexpr glm::vec4 RestingTint{0.82f, 0.82f, 0.82f, 1};
constexpr glm::vec4 SelectedTint{0.8f, 0.95f, 0.72f, 1};

void addCity(engine::Node& column, const ReadableGame& model, Entity city, int32_t player) {
  const auto& cities = model.GetSystem<CitiesSystem>();
  engine::Node& row = look::AddRow(column, "City", 4);
  look::SetSize(row, -1, CityHeight);
  look::AddSign(row, "Good", "White", CityHeight)
      .SetPicture(SpritesManager::GetGoodIconSmall(cities.GetProductionGood(city)));
  auto& name = look::AddText(row, "Name", "", look::SmallTextSize);
  look::FitText(name);
  look::SetSize(name.GetNode(), 0, CityHeight);
  look::Stretch(name.GetNode(), engine::Horizontal);
  name.SetPlainText(CityNameOf(model, city));
  auto owners = cities.GetPlayersWithHouses(city);
  std::ranges::stable_partition(owners, [&](int32_t owner) { return owner == player; });
  for (const int32_t owner : owners) {
    AddHouseIcon(row, model.GetSystem<PlayersSystem>().GetPlayerColor(owner), IsTeamPlay(model), CityHeight);
  }
}

}  // namespace

void ProvinceWithCitiesElement::Show(const ReadableGame& model, int32_t player) {
  const auto& provinces = model.GetSystem<ProvincesSystem>();
  isActive = provinces.IsProvinceActive(Province);
  const std::string good =
      PictureInText(SpritesManager::GetGoodSpriteName(provinces.GetProductionGood(Province).GoodType, true));
  const std::string coins = fmt::format("{}{}", CoinInText, provinces.GetProductionCoins(Province));
  const std::string name = WithoutTags(ProvinceNameOf(model, Province));
  // In brackets stands what the province gives in its other state.
  Header->SetText(fmt::format("{} ({}) {}", isActive ? good : coins, isActive ? coins : good, name));
  Header->SetColor(isActive ? look::Ink : look::FadedInk);
  for (engine::Node* child : Cities->Children()) child->DestroyNow();
  for (const Entity city : provinces.GetAllCitiesInAProvince(Province)) addCity(*Cities, model, city, player);
}

void ProvinceWithCitiesElement::SetSelected(bool selected) {
  Background->SetColor(selected ? SelectedTint : isActive ? glm::vec4(1) : RestingTint);
}

ProvinceWithCitiesElement& AddProvinceWithCitiesElement(engine::Node& column) {
  engine::Node& node = look::AddPanel(column, "ProvinceWithCities").GetNode();
  look::MakeColumn(node, 2, {14, 12, 8, 10});
  auto& element = node.Add<ProvinceWithCitiesElement>();
  element.Background = node.FindChild("Sheet")->Find<engine::PictureView>();
  auto& header = look::AddText(node, "Header");
  header.Restyle([](engine::TextStyle& style) { style.Bold = true; });
  look::FitText(header);
  look::SetSize(header.GetNode(), -1, HeaderHeight);
  element.Header = header;
  element.Cities = look::AddColumn(node, "Cities", 1);
  return element;
}

}  // namespace game
