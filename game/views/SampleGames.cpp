#include "game/views/SampleGames.h"

#include <fmt/format.h>

#include <map>
#include <stdexcept>

#include "engine/storage/Log.h"
#include "game/ai/conversion/AITurn.h"
#include "game/ai/driver/AIMoveCalculation.h"
#include "game/foundation/EnumNames.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/GameModel.h"
#include "game/rules/model/LogicConsts.h"
#include "game/rules/model/State.h"
#include "game/rules/timeline/TimelineSystem.h"
#include "game/workbench/AIGame.h"

namespace game {

namespace {

constexpr int32_t Controller = LogicConsts::ControllerActionPlayerID;
/// How many seeds are tried, one after the other. When the AI changes, the game of the first seed may no longer lead to
/// the wanted decision.
constexpr int32_t MostGames = 12;
constexpr std::string_view Names[] = {"Aurelia", "Cassius", "Drusilla", "Fabius", "Octavia", "Titus"};

/// A game among AI players, which is only played as far as samples need its moves.
class PlayedGame {
public:
  explicit PlayedGame(const SampleGame& wanted) : game(settingsOf(wanted)), start(ai::CopyOf(game.Model())) {}

  const ReadableGame& Start() const { return *start; }
  /// Returns the move with this index, and plays the game up to it if needed. Null after the last move.
  const ActionInfo* Move(size_t index) {
    // Keeps the AI players' log lines out of the log, where they would hide those of the views.
    const engine::LogCapture thoughts;
    while (index >= game.Moves().size()) {
      const size_t before = game.Moves().size();
      if (!game.Play(game.Decisions().size() + 1)) {
        throw std::runtime_error("the game of a sample cannot be played: " + game.Error());
      }
      if (game.Moves().size() == before) return nullptr;
    }
    return &game.Moves()[index];
  }

private:
  static AIGameSettings settingsOf(const SampleGame& wanted) {
    AIGameSettings settings{
        wanted.Map, std::vector(static_cast<size_t>(wanted.Seats), PlayerType::AIMedium), {}, wanted.Seed};
    settings.Rules.SetupFromHashedValue(wanted.Rules);
    return settings;
  }

  AIGame game;
  std::unique_ptr<GameModel> start;
};

PlayedGame& find(const SampleGame& wanted) {
  static std::map<std::tuple<MapName, int32_t, int64_t, int32_t>, PlayedGame> games;
  return games.try_emplace({wanted.Map, wanted.Seats, wanted.Rules, wanted.Seed}, wanted).first->second;
}

void setPlayers(GameModel& model, int32_t human) {
  for (int32_t seat = 0; const std::string_view name : Names) {
    const Entity player = model.GetPlayerEntityWithID(seat);
    if (!player) break;
    model.World().Set(player, Name{name});
    if (seat == human) model.World().Set(player, PlayerTypeComponent{PlayerType::Human});
    ++seat;
  }
}

/// Marks hints as already seen by all players. Only people are asked about them, and these questions would change all
/// later random draws.
void leaveOutHints(GameModel& model) {
  for (const Entity readers : model.World().Entities(engine::With<PlayersThatTriggeredShowHint>())) {
    model.World().Set(readers, PlayersThatTriggeredShowHint{-1});
  }
}

/// The game of a sample at the wanted decision. Null if the game ends without such a decision.
std::unique_ptr<GameModel> leadTo(const SampleGame& wanted) {
  PlayedGame& played = find(wanted);
  auto model = ai::CopyOf(played.Start());
  setPlayers(*model, wanted.Player);
  if (wanted.Expects != engine::ComponentTypes::Of<ShowHintRuleE>()) leaveOutHints(*model);
  const auto expects = [&](int32_t player) { return model->World().Has(model->GetExpected(player), wanted.Expects); };
  const auto isThere = [&] {
    return (expects(wanted.Player) || expects(Controller)) &&
           model->GetSystem<TimelineSystem>().GetRoundNumber() >= wanted.Round && (!wanted.When || wanted.When(*model));
  };

  for (size_t moves = 0; !isThere();) {
    // Questions about hints get a plain answer here. The recorded moves contain none, because AI players are never
    // asked about hints.
    const int32_t next = model->GetExpectedPlayerId();
    const bool isPlain = next == Controller || model->HasComponent<ShowHintRuleE>(model->GetExpected(next));
    if (isPlain && ai::AITurn(*model, next).AnswerPlainly() == ActionStatus::OK) continue;
    const ActionInfo* const move = played.Move(moves++);
    if (!move || model->MakeMove(*move) != ActionStatus::OK) return nullptr;
  }
  return model;
}

}  // namespace

std::unique_ptr<GameModel> MakeSampleGame(const SampleGame& wanted) {
  SampleGame next = wanted;
  for (; next.Seed < wanted.Seed + MostGames; ++next.Seed) {
    auto model = leadTo(next);
    if (model && wanted.Change) wanted.Change(*model);
    if (model) return model;
  }
  throw std::runtime_error(fmt::format("no game of a sample on {} comes to {} of player {}", NameOf(wanted.Map),
                                       engine::ComponentTypes::Info(wanted.Expects).Name, wanted.Player));
}

}  // namespace game
