#include "game/gameplay/log/TurnTeller.h"

#include <algorithm>
#include <ranges>

#include "engine/scene/Scene.h"
#include "engine/scene/Tempo.h"
#include "game/foundation/GlobalPrefs_core.h"
#include "game/gameplay/animations/AnimationsManager.h"
#include "game/gameplay/board/canvas/BoardCanvas.h"
#include "game/gameplay/controller/GameOfScene.h"
#include "game/gameplay/controller/GameplayController.h"
#include "game/gameplay/controller/GameplayHelper.h"
#include "game/gameplay/controller/PlayerColors.h"
#include "game/gameplay/controller/ViewControllersManager.h"
#include "game/gameplay/controller/board/IBoardView.h"
#include "game/gameplay/controller/board/IProvinceView.h"
#include "game/gameplay/controller/panels/IHintController.h"
#include "game/gameplay/controller/panels/IPauseMenuController.h"
#include "game/gameplay/controller/panels/IPlayersPanelController.h"
#include "game/gameplay/log/history/TurnReader.h"
#include "game/gameplay/panels/hints/HintController.h"
#include "game/rules/board/ProvincesSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"
#include "game/rules/timeline/TimelineSystem.h"
#include "game/services/texts/LanguageManager.h"

namespace game {

namespace {

/// The number of the player's first games in which the next move of an opponent waits until he has read about the last
/// one.
constexpr int32_t FirstGames = 3;
/// The time in seconds that a player needs to notice a sentence.
constexpr double TimePerSentence = 0.5;
/// The time in seconds that a player needs to read a letter.
constexpr double TimePerLetter = 0.033;
/// The longest time in seconds that a move waits for the reader. AnimationsManager takes a longer wait for an animation
/// that is stuck, and aborts it.
constexpr double LongestTime = 6;
/// The number of sentences that fit into the hint bar.
constexpr size_t MostSentences = 2;

/// Counts the letters of a rich text. Each picture counts as one.
size_t countLetters(std::string_view text) {
  size_t count = 0;
  bool isInTag = false;
  for (const char letter : text) {
    if (!isInTag) ++count;
    if (letter == '<') isInTag = true;
    if (letter == '>') isInTag = false;
  }
  return count;
}

}  // namespace

void TurnTeller::OnStarted() {
  controller = GetScene().Find<GameplayController>();
  if (!controller) return;
  Listen(controller->OnOpponentActionMade, [this](const ActionInfo& action) { tell(action); });
  Listen(GetNode().FindAbove<ViewControllersManager>()->PauseMenuController().RequestReplay,
         [this] { isReplayWanted = true; });
}

void TurnTeller::OnUpdate() {
  if (!controller || !controller->gameModel()) return;
  if (!litSentence.empty()) {
    const auto* bar = GetScene().Find<HintController>();
    if (bar && bar->Says(litSentence)) return;
    darken();
  }
  markNewHouses();
}

/// Marks the houses that were built since the player's last turn, while he chooses a card at the beginning of his turn.
void TurnTeller::markNewHouses() {
  const auto& model = GameOf(*this);
  const auto& timeline = model.GetSystem<TimelineSystem>();
  const int32_t player = model.GetCurrentPlayerId();
  const bool isOwnTurn = model.GameModeType() != GameModeType::Tutorial &&
                         !controller->AIOrNotLocalPlayerProceedingItsTurn() &&
                         HelperOf(*this).IsPlayerLocalAndHuman(player) && model.Expects<SelectCardFromHandE>(player);
  const int32_t moment = isOwnTurn ? timeline.GetDoneCount() : -1;
  if (std::exchange(doneCountAtMarking, moment) == moment) return;
  std::vector<PlaceMark> marks;
  const auto done = isOwnTurn ? timeline.GetDoneList() : std::vector<Entity>();
  for (const Entity action : std::views::reverse(done)) {
    const int32_t actor = model.HasComponent<PlayerID>(action) ? model.GetComponentData<PlayerID>(action).Value : -1;
    if (actor == player && model.HasComponent<ConfirmEndTurnA>(action)) break;
    for (const auto& [city] : model.GetBetterList<BuildHousesA>(action)) marks.push_back({city, TintOf(model, actor)});
  }
  if (auto* canvas = GetScene().Find<BoardCanvas>()) canvas->MarkPlaces(marks);
}

void TurnTeller::tell(const ActionInfo& action) {
  const auto& model = GameOf(*this);
  if (model.GameModeType() == GameModeType::Tutorial) return;
  // Don't describe short decisions of opponents in the local player's own turn.
  if (!controller->ProceedingReplay() && HelperOf(*this).IsPlayerLocalAndHuman(model.GetCurrentPlayerId())) return;
  isReplayWanted = isReplayWanted && controller->ProceedingReplay();
  auto& bar = GetNode().FindAbove<ViewControllersManager>()->HintController();
  // The last action of a turn is described at once, even if a payment or a gain follows.
  const bool isOver = model.HasComponent<ConfirmEndTurnA>(model.GetLastDoneMoveEntity(-1));
  // In the middle of a turn, wait for the payment or the gain, because the sentence contains it.
  if (!isOver && IsOneOf<PayGoodsE, PayCoinsE, GainGoodE, GainCoinsE>(model.GetCurrentExpectedComponentType(-1))) {
    return;
  }
  const auto rows = ReadLatestTurn(model);
  // The text in the hint bar is about an earlier turn.
  if (rows.empty() && !handledTexts.empty()) bar.Close();
  if (!std::ranges::equal(rows, handledTexts, {}, &LogRow::Text)) {
    // `action` may be the gain of another player. The places get the colour of the player whose turn it is.
    show(rows, isOver ? action.PlayerID : model.GetCurrentPlayerId());
  }
  handledTexts.clear();
  for (const LogRow& row : rows) handledTexts.push_back(row.Text);

  // The next move only has to wait if its text would replace one that the player hasn't had time to read.
  const double time = readAt - GetScene().GetClock().Time();
  auto* animations = GetScene().Find<AnimationsManager>();
  if (animations && time > 0 && (isOver || handledTexts.size() >= MostSentences) && isWaitingForReader()) {
    animations->Play(engine::Later(engine::Seconds(std::min(time, LongestTime) * engine::Tempo::Now()), [] {}));
  }
}

void TurnTeller::show(const std::vector<LogRow>& rows, int32_t playerId) {
  if (rows.empty()) return;
  readAt = std::max(readAt, GetScene().GetClock().Time());
  const auto known = std::ranges::mismatch(rows, handledTexts, {}, &LogRow::Text).in1;
  // Show the new lines, after the name of the card that the player has played.
  const auto first = std::max(std::min(known, rows.end() - 1), rows.end() - std::min(rows.size(), MostSentences));
  const auto isCard = [](const LogRow& row) { return !row.PlayedCard.empty(); };
  const auto card = std::find_if(std::reverse_iterator(first), rows.rend(), isCard);
  std::string text = card == rows.rend() ? "" : card->PlayedCard + " – ";
  for (auto row = first; row != rows.end(); ++row) {
    text += (row == first ? "" : " ") + row->Text;
    if (row >= known) readAt += TimePerSentence + TimePerLetter * static_cast<double>(countLetters(row->Text));
  }
  // Begin with the word for a replay. Otherwise a player who continues a saved game would take the replay for new
  // moves.
  if (known == rows.begin() && controller->ProceedingReplay()) {
    text = LanguageManager::GetLocalized("LKey_Replay") + " " + text;
  }
  auto& windows = *GetNode().FindAbove<ViewControllersManager>();
  windows.HintController().Setup(text, "");
  windows.HintController().Show();
  darken();
  light({first, rows.end()}, playerId);
  litSentence = text;
  // Update the opponents' coins and goods together with the text.
  windows.PlayersPanelController().CustomRefreshPlayersPanel(HelperOf(*this).GetLastLocalAndHumanOrReplayRequester());
}

void TurnTeller::light(std::span<const LogRow> rows, int32_t playerId) {
  const auto& model = GameOf(*this);
  std::vector<PlaceMark> marks;
  const auto mark = [&marks, tint = TintOf(model, playerId)](const std::vector<Entity>& places) {
    for (const Entity place : places) marks.push_back({place, tint});
  };
  for (const LogRow& row : rows) {
    mark(row.Cities);
    if (!row.Province) continue;
    litProvinces.push_back(row.Province);
    mark(model.GetSystem<ProvincesSystem>().GetAllCitiesInAProvince(row.Province));
  }
  auto& windows = *GetNode().FindAbove<ViewControllersManager>();
  for (const Entity province : litProvinces) {
    windows.BoardView().GetProvinceViewByEntity(province).FadeInSelectHover();
  }
  if (auto* canvas = GetScene().Find<BoardCanvas>()) canvas->MarkPlaces(marks);
}

void TurnTeller::darken() {
  auto& board = GetNode().FindAbove<ViewControllersManager>()->BoardView();
  for (const Entity province : std::exchange(litProvinces, {})) board.GetProvinceViewByEntity(province).FadeOutSelect();
  if (auto* canvas = GetScene().Find<BoardCanvas>()) canvas->MarkPlaces({});
  litSentence.clear();
  doneCountAtMarking = -1;
}

bool TurnTeller::isWaitingForReader() const {
  if (isReplayWanted) return true;
  const auto& settings = GlobalPrefs_core::Instance();
  // In online games the moves don't wait, because the other players go on playing.
  return GameOf(*this).GameNetworkMode() == GameNetworkMode::Local && settings.NumberOfStartedGames() <= FirstGames &&
         !settings.SkipOppnentsAnimations.Get() &&
         !(settings.AnimationTimeScale.IsSet() && settings.AnimationTimeScale.Get() > 1);
}

}  // namespace game
