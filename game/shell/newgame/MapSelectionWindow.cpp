#include "game/shell/newgame/MapSelectionWindow.h"

#include "game/rules/model/NewGameData.h"

namespace game {

namespace {

/// The title in the rulebook under which the rules of a map are explained.
std::string_view ruleKeyOf(MapName map) {
  using enum MapName;
  switch (map) {
    case DivoziduRevorav:
    case Italy:
      return "LKey_Base Game Subcategory";
    case Ionium:
    case Hellas:
      return "LKey_Venus Subcategory";
    case Byzantium:
    case Hispania:
      return "LKey_Brindel Subcategory";
    case Balearica:
    case Cyprvs:
      return "LKey_Fishmarket Module Subcategory";
    case Aegyptus:
    case Creta:
      return "LKey_DLCName_Aegyptus/Creta";
    case Britannia:
    case Germania:
      return "LKey_DLCName_Britannia/Germania";
    case Gallia:
    case Corsica:
      return "LKey_DLCName_Gallia/Corsica";
    case IoniumSmall:
    case Invalid:
      break;
  }
  return {};
}

}  // namespace

void MapSelectionWindow::OnCreated() {
  ChoiceWindow::OnCreated();
  Listen(Preview->MapButton->Clicked, &MapSelectionWindow::OnConfirmButtonClicked);
}

void MapSelectionWindow::OnEnabled() {
  gameNetworkModeType.Read(showParameters());
  refresh();
  ChoiceWindow::OnEnabled();
}

void MapSelectionWindow::refresh() {
  const auto& maps = MapDataHelper::GetMapList();
  while (mapElementList.size() < maps.size()) {
    auto& element = *MapContainer->AddChild("Map", MapElementTemplate).Find<MapListElement>();
    mapElementList.emplace_back(element);
    add(*element.Card);
  }
  for (size_t index = 0; index < maps.size(); ++index) mapElementList[index]->Setup(maps[index]);
}

MapListElement* MapSelectionWindow::chosenElement() const {
  const auto* card = CurrentSelected();
  return card ? card->GetNode().Find<MapListElement>() : nullptr;
}

void MapSelectionWindow::RefreshButtons() {
  ChoiceWindow::RefreshButtons();
  const auto* element = chosenElement();
  ViewSpecificRuleLocalizationKey = element ? ruleKeyOf(element->MapData().Name) : "";
  Preview->Setup(element ? element->MapData().Name : mapElementList.front()->MapData().Name);
}

void MapSelectionWindow::OnConfirmButtonClicked() {
  const auto* element = chosenElement();
  if (!element) return ChoiceWindow::OnConfirmButtonClicked();
  RememberSelection(*element);
  NewGameData::Instance().MapName = element->MapData().Name;
  // While it isn't known whether the game is local or online, there is no next window.
  if (gameNetworkModeType.Get() == GameNetworkMode{}) return;
  SwitchToWindow(ModulesWindow.Get(), NetworkModeParameter::Of(gameNetworkModeType.Get()));
}

}  // namespace game
