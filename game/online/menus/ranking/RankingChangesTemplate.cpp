#include "engine/interface/LineGroup.h"
#include "game/online/menus/ranking/PopUpWithRankingChanges_core.h"
#include "game/windows/look/Controls.h"
#include "game/windows/popups/PopUpTemplates.h"

namespace game {

using engine::Horizontal;
using engine::Node;

namespace {

constexpr float Width = 800;
constexpr float RowHeight = 52;

engine::Label& addNumber(Node& row, std::string name, float width) {
  auto& number = look::AddText(row, std::move(name));
  look::FitText(number);
  number.Restyle([](engine::TextStyle& style) { style.Alignment = engine::TextAlignment::MiddleRight; });
  look::SetSize(number.GetNode(), width, RowHeight);
  return number;
}

void buildRow(Node& node) {
  look::SetSize(node, -1, RowHeight);
  auto& line = node.Add<engine::HorizontalGroup>();
  line.SetSpacing(20);
  auto& row = node.Add<RankingChangeRow>();
  row.RankLabel = addNumber(node, "Rank", 90);
  auto& name = look::AddText(node, "Name");
  look::FitText(name);
  look::SetSize(name.GetNode(), 0, RowHeight);
  look::Stretch(name.GetNode(), Horizontal);
  row.NameLabel = name;
  row.PointsLabel = addNumber(node, "Points", 110);
  row.GainLabel = addNumber(node, "Gain", 90);
}

}  // namespace

void BuildRankingChanges(Node& node) {
  auto& popUp = node.Add<PopUpWithRankingChanges_core>();
  FurnishPopUp(popUp, Width);
  AddPopUpTitle(popUp, "LKey_Ranking_Changes");
  popUp.Rows = engine::ItemList<RankingChangeRow>(look::AddColumn(*popUp.MainWindow, "Players"), buildRow);
  Node& buttons = look::AddRow(*popUp.MainWindow, "Buttons", 24);
  buttons.Find<engine::HorizontalGroup>()->SetAlignment({0.5f, 0.5f});
  popUp.AbandonButton = look::AddButton(buttons, "Abandon", "LKey_Core_Abandon");
  popUp.MainMenuButton = look::AddButton(buttons, "MainMenu", "LKey_Menu_MainMenu");
  popUp.ConfirmButton = look::AddButton(buttons, "Continue", "LKey_Core_Continue");
  look::Emphasise(*popUp.ConfirmButton);
}

}  // namespace game
