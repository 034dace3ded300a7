#include "game/ai/driver/TutorialMoves.h"

#include <algorithm>

#include "game/ai/conversion/AITurn.h"
#include "game/ai/driver/AIMoveCalculation.h"
#include "game/foundation/DebugLogger_core.h"
#include "game/rules/board/CitiesSystem.h"
#include "game/rules/board/LinesSystem.h"
#include "game/rules/board/ProvincesSystem.h"
#include "game/rules/cards/PersonalitiesSystem.h"
#include "game/rules/cards/PlayerCardsSystem.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/GameModel.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game::ai {
namespace {

struct Script {
  PersonalityType Personality;
  /// The province that a Prefect harvests.
  std::string_view Province;
  /// The cities that an Architect's colonist passes. The house is built in the second city.
  std::array<std::string_view, 3> Way;
};

constexpr Script Rounds[] = {
    {PersonalityType::Architect, "", {"ROMA", "NOVARIA", "AQVILEIA"}},
    {PersonalityType::Prefect, "ITALIA", {}},
    {PersonalityType::Prefect, "HISPANIA", {}},
};

class ScriptedTurn {
public:
  ScriptedTurn(GameModel& model, int32_t playerId, const Script& script) : turn(model, playerId), script(script) {}

  std::optional<MoveInfo> Play() {
    constexpr int32_t MaxAnswers = 30;
    for (int32_t count = 0; count < MaxAnswers && turn.ExpectedType(); ++count) {
      const bool isEnd = turn.Expects<ConfirmEndTurnE>();
      if (answer() != ActionStatus::OK) {
        DebugLogger_core::LogError("The tutorial's AI player cannot make his scripted move");
        return std::nullopt;
      }
      if (isEnd) break;
    }
    return turn.Finish();
  }

private:
  bool isNamed(Entity place, std::string_view name) const {
    return turn.Model.HasComponent<Name>(place) && turn.Model.GetComponentData<Name>(place).Value.View() == name;
  }
  Entity find(const std::vector<Entity>& places, std::string_view name) const {
    const auto found = std::ranges::find_if(places, [&](Entity place) { return isNamed(place, name); });
    return found == places.end() ? Entity() : *found;
  }

  ActionStatus answer() {
    if (turn.Expects<SelectCardFromListE>()) return AddSelectCardFromList();
    if (turn.Expects<SelectPersonalityE>()) return turn.Answer(SelectPersonalityA{script.Personality});
    if (turn.Expects<SelectActionE>()) return turn.Answer(SelectActionA{0});
    if (turn.Expects<MoveColonistsE>()) return hasMoved ? turn.Skip() : moveColonist();
    if (turn.Expects<BuildHousesE>()) {
      const Entity city = find(turn.Model.GetSystem<CitiesSystem>().GetAllCities(), script.Way[1]);
      return turn.AnswerWithList(std::vector<BuildHousesA>{{city}});
    }
    if (turn.Expects<TriggerProductionInAProvinceE>()) {
      return turn.Answer(TriggerProductionInAProvinceA{
          find(turn.Model.GetSystem<ProvincesSystem>().GetAllActiveProvinces(), script.Province)});
    }
    return turn.Expects<PayGoodsE>() ? turn.AddPayGoods() : turn.AnswerWithFirstAccepted();
  }

  ActionStatus AddSelectCardFromList() {
    for (const SelectCardFromListE& offered : turn.Offered<SelectCardFromListE>()) {
      if (turn.Model.GetSystem<PersonalitiesSystem>().GetFirstPersonality(offered.Card) == script.Personality) {
        return turn.Answer(SelectCardFromListA{offered.Card});
      }
    }
    return ActionStatus::AICantChooseCard;
  }

  ActionStatus moveColonist() {
    hasMoved = true;
    const auto& lines = turn.Model.GetSystem<LinesSystem>();
    ActionInfo answer(turn.PlayerId);
    answer.ComponentDataList.push_back(engine::Record::Of(MoveColonistsA{ColonistType::LandColonist}));
    const Entity start =
        find(turn.Model.GetSystem<CitiesSystem>().GetAllCitiesWithColonistsOfPlayer(turn.PlayerId), script.Way.front());
    answer.BufferElementDataList.push_back({engine::Record::Of(MoveData{start})});
    for (size_t step = 0; step + 1 < script.Way.size(); ++step) {
      for (const Entity line : lines.GetAllLines()) {
        const auto ends = lines.GetEnds(line);
        if (!find(ends, script.Way[step]) || !find(ends, script.Way[step + 1])) continue;
        answer.BufferElementDataList.back().push_back(engine::Record::Of(MoveData{line}));
        break;
      }
    }
    return turn.Play(answer);
  }

  AITurn turn;
  const Script& script;
  bool hasMoved = false;
};

}  // namespace

std::optional<MoveInfo> GetTutorialMove(const ReadableGame& gameModel, int32_t playerId) {
  if (gameModel.GameModeType() != GameModeType::Tutorial) return std::nullopt;
  const Entity expected = gameModel.GetExpected(playerId);
  const int32_t round = gameModel.GetSystem<TimelineSystem>().GetTotalTurnsCount() /
                        gameModel.GetSystem<PlayersSystem>().GetPlayersCount();
  if (!gameModel.HasComponent<SelectCardFromHandE>(expected) || round >= static_cast<int32_t>(std::size(Rounds))) {
    return std::nullopt;
  }
  const auto copy = CopyOf(gameModel);
  return ScriptedTurn(*copy, playerId, Rounds[round]).Play();
}

}  // namespace game::ai
