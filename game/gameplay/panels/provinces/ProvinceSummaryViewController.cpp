#include "game/gameplay/panels/provinces/ProvinceSummaryViewController.h"

#include <algorithm>

#include "engine/interface/LineGroup.h"
#include "engine/interface/SameTextSize.h"
#include "game/catalogue/SpritesManager.h"
#include "game/gameplay/controller/GameOfScene.h"
#include "game/gameplay/controller/GameplayHelper.h"
#include "game/gameplay/controller/ViewControllersManager.h"
#include "game/gameplay/controller/board/IBoardCanvas.h"
#include "game/gameplay/controller/board/IBoardView.h"
#include "game/gameplay/controller/board/ICameraControllerBase.h"
#include "game/gameplay/controller/board/IProvinceView.h"
#include "game/gameplay/panels/PanelParts.h"
#include "game/gameplay/panels/bars/SheetsInPage.h"
#include "game/rules/board/CitiesSystem.h"
#include "game/rules/board/ProvincesSystem.h"
#include "game/rules/cards/TriggerGainCoinsFromProvincesSystem.h"
#include "game/rules/model/State.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/windows/controls/scrolling/ScrollRectEnsureVisible.h"
#include "game/windows/look/Column.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

constexpr float ViewFactor = 1.25f;
constexpr float HeadHeight = 54;

/// Sorts provinces by name, with those in which the player has houses first.
void sort(const ReadableGame& model, int32_t player, std::vector<Entity>& provinces) {
  const auto& cities = model.GetSystem<CitiesSystem>();
  std::ranges::stable_sort(provinces, {}, [&](Entity province) {
    return std::pair(cities.GetPlayerCitiesWithHousesInAProvince(player, province).empty(),
                     model.GetComponentData<Name>(province).Value.String());
  });
}

/// Adds a sheet with one line. Returns the line.
engine::Node& addHead(engine::Node& column, std::string name) {
  engine::Node& sheet = look::AddPanel(column, std::move(name)).GetNode();
  look::SetSize(sheet, -1, HeadHeight);
  return look::AddRow(sheet, "Row", 8, {14, 12, 6, 6});
}

engine::Label& addWords(engine::Node& row, std::string name, std::string text = {}) {
  auto& words = look::AddText(row, std::move(name), std::move(text), look::SmallTextSize);
  look::FitText(words);
  look::SetSize(words.GetNode(), 0, 34);
  look::Stretch(words.GetNode(), engine::Horizontal);
  return words;
}

void addCoins(engine::Node& column, ProvinceSummaryViewController& summary) {
  engine::Node& row = addHead(column, "Coins");
  addWords(row, "Name", "LKey_Production Reactivation Subcategory");
  summary.Coins = panels::AddCounter(row, "Coins", "ic_coin", 28);
}

void addHolder(engine::Node& column, ProvinceSummaryViewController& summary) {
  engine::Node& row = addHead(column, "Holder");
  summary.HolderSheet = *row.Parent();
  summary.Title = panels::AddIcon(row, "Title", "ic_pm", 32);
  summary.Holder = addWords(row, "Name");
}

}  // namespace

void ProvinceSummaryViewController::OnCreated() {
  Listen(OfPartner->Changed, [this](bool) { Refresh(); });
}

int32_t ProvinceSummaryViewController::findPlayer() const {
  const int32_t player = HelperOf(*this).GetLastLocalAndHumanOrReplayRequester();
  const int32_t partner = GameOf(*this).GetSystem<PlayersSystem>().GetPartnersId(player);
  OfPartner->GetNode().Parent()->SetActive(partner >= 0);
  return partner >= 0 && OfPartner->IsOn() ? partner : player;
}

void ProvinceSummaryViewController::Refresh() {
  const auto& model = GameOf(*this);
  if (!GetNode().IsActive()) return;
  const int32_t player = findPlayer();
  auto provinces = model.GetSystem<ProvincesSystem>().GetAllActiveProvinces();
  auto spent = model.GetSystem<ProvincesSystem>().GetAllNotActiveProvinces();
  sort(model, player, provinces);
  sort(model, player, spent);
  provinces.insert(provinces.end(), spent.begin(), spent.end());
  while (elements.size() < provinces.size()) {
    auto& element = AddProvinceListElement(*Rows);
    Listen(element.Button->Clicked, [this, &element] { onClicked(element.Province); });
    elements.emplace_back(element);
  }
  for (size_t i = 0; i < provinces.size(); ++i) {
    elements[i]->Province = provinces[i];
    elements[i]->Show(model, player);
    elements[i]->SetSelected(provinces[i] == selected);
  }
  showHolder();
  Coins->SetText(std::to_string(model.GetSystem<TriggerGainCoinsFromProvincesSystem>().GetCoinsToGain()));
}

void ProvinceSummaryViewController::showHolder() {
  const auto& model = GameOf(*this);
  const Entity holder = model.GetPlayerEntityWithID(model.GetPlayerIdWithPreafectusMagnusTag());
  Holder->SetPlainText(model.Exists(holder) ? model.GetComponentData<Name>(holder).Value.String() : "");
  HolderSheet->SetActive(model.Exists(holder));
  HolderSheet->SetLast();
  Title->SetPicture(SpritesManager::GetPraefectusIcon(model.GetRules().ruleVariantFishMarket));
}

void ProvinceSummaryViewController::onClicked(Entity province) {
  auto& windows = *GetNode().FindAbove<ViewControllersManager>();
  SelectProvince(province);
  auto& board = windows.BoardView();
  // Shows the province's cities and its sign, but not all of its land, which may reach far below the panels.
  std::vector<glm::vec3> places{board.PositionOf(province)};
  for (const Entity city : GameOf(*this).GetSystem<ProvincesSystem>().GetAllCitiesInAProvince(province)) {
    places.push_back(board.PositionOf(city));
  }
  windows.CameraControllerBase().MoveClearViewToTransformList(places, ViewFactor);
  // Has the same effect as a click on the province on the map.
  board.OnProvinceCliceked(province);
}

void ProvinceSummaryViewController::SelectProvince(Entity province) {
  selected = province;
  for (const auto& element : elements) element->SetSelected(isChoosing && element->Province == province);
  if (isChoosing) scrollTo(province);
}

void ProvinceSummaryViewController::scrollTo(Entity province) {
  const auto element = std::ranges::find(elements, province, [](const auto& row) { return row->Province; });
  if (element == elements.end()) return;
  auto& row = (*element)->GetRectangle();
  // Scrolls only if the row isn't visible, so that a row that was clicked stays under the pointer.
  auto& view = *row.GetNode().FindAbove<ScrollRectEnsureVisible>();
  if (!view.IsSeen(row)) view.CenterOnItemWithFrameDelay(row);
}

void AddProvinceSummary(engine::Node& page) {
  auto& summary = page.Add<ProvinceSummaryViewController>();
  engine::Node& column = look::AddColumn(page, "Column", 8);
  addCoins(column, summary);
  engine::Node& partner = look::AddPanel(column, "Partner").GetNode();
  look::MakeColumn(partner, 0, {14, 12, 2, 2});
  summary.OfPartner = look::AddToggle(partner, "OfPartner", "LKey_TeammateProduction");
  engine::Node& rows = AddSheetsInPage(column, "Provinces");
  rows.Find<engine::VerticalGroup>()->SetSpacing(6);
  rows.Add<engine::SameTextSize>();
  addHolder(rows, summary);
  summary.Rows = rows;
}

}  // namespace game
