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

struct PlayedGame {
  std::unique_ptr<GameModel> Start;
  std::vector<ActionInfo> Moves;
};

PlayedGame play(const SampleGame& wanted) {
  // Keeps the AI players' log lines out of the log, where they would hide those of the views.
  const engine::LogCapture thoughts;
  AIGameSettings settings{
      wanted.Map, std::vector(static_cast<size_t>(wanted.Seats), PlayerType::AIMedium), {}, wanted.Seed};
  settings.Rules.SetupFromHashedValue(wanted.Rules);
  AIGame game(settings);
  PlayedGame played{ai::CopyOf(game.Model()), {}};
  if (!game.Play()) throw std::runtime_error("the game of a sample cannot be played: " + game.Error());
  played.Moves = game.Moves();
  return played;
}

const PlayedGame& find(const SampleGame& wanted) {
  static std::map<std::tuple<MapName, int32_t, int64_t, int32_t>, PlayedGame> games;
  auto& game = games[{wanted.Map, wanted.Seats, wanted.Rules, wanted.Seed}];
  if (!game.Start) game = play(wanted);
  return game;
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

/// The game of a sample at the wanted decision; null if it ends without one.
std::unique_ptr<GameModel> leadTo(const SampleGame& wanted) {
  const PlayedGame& played = find(wanted);
  auto model = ai::CopyOf(*played.Start);
  setPlayers(*model, wanted.Player);
  if (wanted.Expects != engine::ComponentTypes::Of<ShowHintRuleE>()) leaveOutHints(*model);
  const auto expects = [&](int32_t player) { return model->World().Has(model->GetExpected(player), wanted.Expects); };
  const auto isThere = [&] {
    return (expects(wanted.Player) || expects(Controller)) &&
           model->GetSystem<TimelineSystem>().GetRoundNumber() >= wanted.Round && (!wanted.When || wanted.When(*model));
  };

  for (auto move = played.Moves.begin(); !isThere();) {
    // AI players are never asked about hints, so the recorded moves hold no answer to them.
    const int32_t next = model->GetExpectedPlayerId();
    const bool isPlain = next == Controller || model->HasComponent<ShowHintRuleE>(model->GetExpected(next));
    if (isPlain && ai::AITurn(*model, next).AnswerPlainly() == ActionStatus::OK) continue;
    if (move == played.Moves.end() || model->MakeMove(*move++) != ActionStatus::OK) return nullptr;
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
