#include "game/gameplay/scoring/information/PlayersInformation.h"

#include "engine/interface/FlowGroup.h"
#include "engine/interface/LayoutElement.h"
#include "engine/interface/LineGroup.h"
#include "engine/interface/ScrollView.h"
#include "game/gameplay/controller/GameOfScene.h"
#include "game/gameplay/panels/PanelParts.h"
#include "game/rules/model/ReadableGame.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/services/texts/FillText.h"
#include "game/services/texts/LanguageManager.h"
#include "game/windows/controls/buttons/PlaySoundOnClick.h"
#include "game/windows/controls/effects/Fading.h"
#include "game/windows/input/PadlinkDozezInputManager.h"
#include "game/windows/look/Controls.h"
#include "game/windows/look/Outline.h"
#include "game/windows/look/Tabs.h"

namespace game {

using engine::Node;

namespace {

constexpr float PlayerHeight = 56;
/// The least height of a player's button. Six such buttons fit into the window on a phone.
constexpr float LeastPlayerHeight = 46;
constexpr float PlayerWidth = 190;
/// The height of the hint to select an item, which has one line.
constexpr float InvitationHeight = 30;
/// The width of the line around the selected item.
constexpr float ChosenBorder = 5;
/// Room for the scroll bar beside the items.
constexpr float BarWidth = 28;
constexpr double StickDelay = 0.3;
constexpr float ChosenScale = 1.05f;
constexpr double ScaleTime = 0.2;

engine::Toggle& addPlayer(Node& column, engine::ToggleGroup& group, const ReadableGame& model, int32_t playerId) {
  Node& row = look::AddRow(column, "Player", 8, {10, 10, 4, 8});
  look::SetSize(row, -1, PlayerHeight);
  row.Find<engine::LayoutElement>()->SetMin(engine::Vertical, LeastPlayerHeight);
  auto& background = row.Add<engine::PictureView>();
  background.SetPicture("button");
  PlayerNameView name;
  AddPlayerName(row, name, PlayerHeight - 16, look::SmallTextSize);
  scoring::ShowPlayer(name, model, playerId);
  auto& toggle = row.Add<engine::Toggle>();
  toggle.SetTarget(background);
  toggle.SetCheckMark(look::AddTabLine(row));
  toggle.SetGroup(group);
  row.Add<PlaySoundOnClick>();
  look::MakeSelectable(toggle);
  return toggle;
}

}  // namespace

void PlayersInformation::OnCreated() {
  // Forget the shown items when the language changes, so that the next call of Setup builds them again.
  Listen(LanguageManager::OnTextsChanged(), [this] { shown.reset(); });
}

void PlayersInformation::OnEnabled() {
  // Begin anew with the first player, and with no item selected.
  shown.reset();
  if (!players.empty()) currentPlayerSelected = players.front();
  for (engine::Node* player : Players->Children()) {
    player->Find<engine::Toggle>()->SetOnQuietly(player == &Players->Child(0));
  }
  ListenWhileEnabled(PadlinkDozezInputManager::Instance().OnRightStickDirectionSelected,
                     [this](NavigationDirection direction) {
                       if (!rightStickDelay.IsRunning()) StartRoutine(stepTo(direction), rightStickDelay);
                     });
}

void PlayersInformation::Setup(const ReadableGame& model) {
  if (players.empty()) addPlayers(model);
  if (currentPlayerSelected < 0) currentPlayerSelected = players.front();
  show(model);
}

void PlayersInformation::ShowOnly(const ReadableGame& model, int32_t playerId) {
  Players->SetActive(false);
  currentPlayerSelected = playerId;
  show(model);
}

void PlayersInformation::addPlayers(const ReadableGame& model) {
  for (int32_t player = 0; player < model.GetSystem<PlayersSystem>().GetPlayersCount(); ++player) {
    players.push_back(player);
    auto& toggle = addPlayer(*Players, *ChosenPlayer, model, player);
    toggle.SetOnQuietly(player == 0);
    Listen(toggle.Changed, [this, player](bool on) {
      if (on) select(player);
    });
  }
}

void PlayersInformation::select(int32_t playerId) {
  currentPlayerSelected = playerId;
  show(GameOf(*this));
  Items->FindAbove<engine::ScrollView>()->SetNormalizedPosition({0, 1});
}

void PlayersInformation::show(const ReadableGame& model) {
  auto items = itemsOf(model, currentPlayerSelected);
  if (items == shown) return;
  shown = std::move(items);
  for (Node* item : Items->Children()) item->DestroyNow();
  tellOf("");
  list(model, currentPlayerSelected);
}

engine::Routine PlayersInformation::stepTo(NavigationDirection direction) {
  const int step = direction == NavigationDirection::DOWN ? 1 : direction == NavigationDirection::UP ? -1 : 0;
  const int next = currentPlayerSelected + step;
  if (step == 0 || next < 0 || next >= std::ssize(players)) co_return;
  ChosenPlayer->Members().at(static_cast<size_t>(next))->SetOn(true);
  auto wait = engine::Seconds(StickDelay);
  co_await wait;
}

void PlayersInformation::tellOf(const std::string& item) {
  Description->SetText(item.empty() ? Translate(invitation()) : item);
  look::SetSize(Description->GetNode(), 0, item.empty() ? InvitationHeight : DescriptionHeight);
}

Node& PlayersInformation::addItem(const glm::vec2& size, std::string description) {
  Node& item = look::AddBox(*Items, "Item", size).GetNode();
  look::SetSize(item, size.x, size.y);
  item.Add<engine::Graphic>();
  auto& toggle = item.Add<engine::Toggle>();
  toggle.SetGroup(*ChosenItem);
  auto& mark = look::AddOutline(item, ChosenBorder);
  mark.SetAlpha(1);
  toggle.SetCheckMark(mark);
  item.Add<PlaySoundOnClick>();
  look::MakeSelectable(toggle);
  Listen(toggle.Changed, [this, &item, description = std::move(description)](bool on) {
    ScaleTo(item, on ? ChosenScale : 1, ScaleTime);
    tellOf(on ? description : "");
  });
  return item;
}

void FurnishPlayersInformation(PlayersInformation& information) {
  Node& row = look::AddRow(information.GetNode(), "Row", 18, {.Right = BarWidth});
  row.Find<engine::LayoutGroup>()->SetAlignment({0, 1});
  Node& players = look::AddColumn(row, "Players", 8);
  look::SetSize(players, PlayerWidth, -1);
  players.Find<engine::LayoutElement>()->SetFlexible(engine::Horizontal, 0);
  information.Players = players;
  information.ChosenPlayer = players.Add<engine::ToggleGroup>();

  Node& column = look::AddColumn(row, "Column", 10);
  look::Stretch(column, engine::Horizontal);
  look::Stretch(column, engine::Vertical);
  Node& items = look::AddLayer(look::AddScrolledPage(column, "Page"), "Items");
  auto& rows = items.Add<engine::FlowGroup>();
  rows.SetSpacing(glm::vec2(ItemGap));
  rows.SetAlignment({0.5f, 1});
  information.Items = items;
  information.ChosenItem = items.Add<engine::ToggleGroup>();
  auto& description = look::AddText(column, "Description", "", look::SmallTextSize);
  information.Description = description;
}

}  // namespace game
