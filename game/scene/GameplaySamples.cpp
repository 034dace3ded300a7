#include <algorithm>
#include <array>

#include "engine/input/Input.h"
#include "game/foundation/GlobalPrefsExtensions.h"
#include "game/foundation/GlobalPrefs_core.h"
#include "game/gameplay/controller/GameOfScene.h"
#include "game/gameplay/controller/GameplayController.h"
#include "game/gameplay/controller/windows/IFinalWindows.h"
#include "game/gameplay/controller/windows/IInformationAboutPlayersController.h"
#include "game/gameplay/goods/trade/TradeSamples.h"
#include "game/gameplay/panels/bars/TopLeftPanelController.h"
#include "game/online/menus/OnlineStandIn.h"
#include "game/rules/board/BuildHousesSystem.h"
#include "game/rules/board/CitiesSystem.h"
#include "game/rules/board/ColonistHolderSystem.h"
#include "game/rules/board/LinesSystem.h"
#include "game/rules/board/MoveColonistsToTradingPostsSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/GameModel.h"
#include "game/rules/model/State.h"
#include "game/rules/timeline/TimelineSystem.h"
#include "game/scene/GameChat.h"
#include "game/scene/GameplayScene.h"
#include "game/services/statistics/PlayerStatisticsAndAchievementsManager.h"
#include "game/windows/samples/Samples.h"

namespace game {

namespace {

void putNextToCastle(ReadableGame& game) {
  const Entity castle = game.World().Entities(engine::With<RomanCastleComponent>()).front();
  game.World().Edit<RomanCastleComponent>(castle).GoodTypeToGet.Quantity = 1;
  const auto& lines = game.GetSystem<LinesSystem>();
  auto& holders = game.GetSystem<ColonistHolderSystem>();
  const auto all = lines.GetAllLines();
  const auto line = std::ranges::find_if(
      all, [&](Entity each) { return lines.GetEnds(each)[1] == castle && holders.GetColonistsCount(each) == 0; });
  holders.ChangeColonistsCount({}, 0, ColonistType::LandColonist, 1, *line, false);
  Stock(game, {{GoodType::FOOD, 1}, {GoodType::TOOL, 1}});
}

/// Gives the player a house in a second harbour. With only one harbour, there would be no choice: his ship would go
/// there automatically.
void buildInAnotherHarbour(ReadableGame& game) {
  auto& cities = game.GetSystem<CitiesSystem>();
  for (const Entity city : cities.GetAllCities()) {
    if (game.HasComponent<HarborTag>(city) && cities.CanPlayerBuildHouseInACity(0, city)) {
      return cities.BuildAHouse(city, 0);
    }
  }
}

/// Gives the player enough goods for three houses, but most of them are salt.
void payWithSalt(ReadableGame& game) {
  Stock(game, {{GoodType::SALT, 5}, {GoodType::BRICK, 2}});
  game.World().Set(game.GetPlayerEntityWithID(0), Coins{30});

  const auto& cities = game.GetSystem<CitiesSystem>();
  auto& holders = game.GetSystem<ColonistHolderSystem>();
  const auto& lines = game.GetSystem<LinesSystem>();
  const auto all = lines.GetAllLines();
  const auto line = std::ranges::find_if(all, [&](Entity each) {
    return holders.GetColonistsCount(each) == 0 && holders.HasHolderOfType(each, ColonistType::LandColonist) &&
           std::ranges::all_of(lines.GetEnds(each),
                               [&](Entity end) { return cities.CanPlayerBuildHouseInACity(0, end); });
  });
  holders.ChangeColonistsCount({}, 0, ColonistType::LandColonist, 1, *line, false);
  game.GetSystem<BuildHousesSystem>().OfferCitiesInReach();
}

void sendAnotherShipToThePost(ReadableGame& game) {
  const auto offered = game.World().GetBuffer<MoveColonistsToTradingPostsE>(game.GetExpected(0));
  const auto& posts = game.GetSystem<MoveColonistsToTradingPostsSystem>();
  const Entity line = offered[0].AvailableLines;
  for (const Entity other : game.GetSystem<LinesSystem>().GetAllLines()) {
    const Entity post = posts.GetTradingPostEntityConnectedWithLine(other);
    if (other == line || !post || post != posts.GetTradingPostEntityConnectedWithLine(line)) continue;
    game.GetSystem<ColonistHolderSystem>().ChangeColonistsCount({}, 0, ColonistType::SeaColonist, 1, other, false);
    offered.Add({other});
  }
}

/// Shows the chat of a game in which the other players are online.
void chat(engine::Node& game, ChatAndNotificationsWindowState state) {
  auto& server = game.GetScene().Service<OnlineStandIn>();
  server.Room = RoomEntry{.RoomName = "Ostia"};
  for (int32_t player = 1; player < 4; ++player) {
    server.SeatList.push_back(
        {.Nickname = "Cassius", .PlayerInGameID = player, .PlayerType = PlayerType::Human, .IsActive = player == 1});
    GameModel::Instance()->World().Set(GameOf(game).GetPlayerEntityWithID(player),
                                       PlayerTypeComponent{PlayerType::Human});
  }
  server.Awaited[3] = 100'000;
  for (const char* text : {"Ave!", "Who needs wine?", "I do. Two cloth for three?", "Deal."}) {
    const size_t index = server.ChatLines[Chat::Room].size();
    server.ChatLines[Chat::Room].push_back({.Message = text,
                                            .SenderName = index % 2 == 0 ? "Cassius" : "Drusilla",
                                            .SenderColor = index % 2 == 0 ? PlayerColor::Yellow : PlayerColor::Green,
                                            .IsSenderOnline = index % 2 == 0});
  }
  game.FindBelow<GameChat>()->ChatAndNotificationsWindow->SwitchToState(state);
  if (state == ChatAndNotificationsWindowState::HIDDEN) {
    server.OnLines(Chat::Room, server.ChatLines[Chat::Room]);
  }
}

}  // namespace

void AddGameplaySamples(Samples& samples) {
  const SampleGame turn{.Expects = engine::ComponentTypes::Of<SelectCardFromHandE>(), .Round = 6, .Seats = 4};
  samples.Add("Scenes/Gameplay", "Chats during a turn", turn,
              [](engine::Node& game) { chat(game, ChatAndNotificationsWindowState::ROOM_CHAT); });
  samples.Add("Scenes/Gameplay", "Hears from others during a turn", turn,
              [](engine::Node& game) { chat(game, ChatAndNotificationsWindowState::HIDDEN); });
  const auto achieve = [](engine::Node&) {
    const auto& achievements = PlayerStatisticsAndAchievementsManager::Instance().AchievementsController;
    for (const char* key : {"A_07", "A_13"}) {
      achievements.OnAchievementUnlocked(*achievements.GetAchievementByKeyName(key));
    }
  };
  samples.Add("Scenes/Gameplay", "Hears what he has achieved", turn, achieve);
  samples.Add("Scenes/Gameplay", "Cards are bought",
              {.Expects = engine::ComponentTypes::Of<BuyCardsFromBankE>(), .Seats = 4});
  samples.Add("Scenes/Gameplay", "A player's turn",
              {.Expects = engine::ComponentTypes::Of<SelectCardFromHandE>(), .Round = 6, .Seats = 4});
  for (const auto& [map, state] : {std::pair{MapName::Hispania, "Late in a game of six, in Spain"},
                                   std::pair{MapName::Gallia, "Late in a game of six, in Gaul"}}) {
    samples.Add("Scenes/Gameplay", state,
                {.Expects = engine::ComponentTypes::Of<SelectCardFromHandE>(), .Round = 14, .Map = map, .Seats = 6});
  }
  samples.Add(
      "Scenes/Gameplay", "Late in a game of six, with symbols",
      {.Expects = engine::ComponentTypes::Of<SelectCardFromHandE>(), .Round = 14, .Map = MapName::Hispania, .Seats = 6},
      [](engine::Node&) { GlobalPrefs_core::Instance().ColorblindModeOn.Set(true); });
  samples.Add("Scenes/Gameplay", "Moves colonists",
              {.Expects = engine::ComponentTypes::Of<TriggerMoveColonistsE>(), .Round = 4, .Seats = 4});
  samples.Add("Scenes/Gameplay", "Moves wooden colonists",
              {.Expects = engine::ComponentTypes::Of<TriggerMoveColonistsE>(), .Round = 4, .Seats = 4},
              [](engine::Node&) {
                GlobalPrefsExtensions::Instance().PerspectiveColonistType.Set(PerspectiveColonistType::Meeple3D);
              });
  samples.Add("Scenes/Gameplay", "Builds houses",
              {.Expects = engine::ComponentTypes::Of<BuildHousesE>(), .Round = 4, .Seats = 4});
  samples.Add("Scenes/Gameplay", "Buys colonists",
              {.Expects = engine::ComponentTypes::Of<BuyColonistE>(), .Round = 1, .Seats = 4});
  const int64_t teams = RulesWith([](auto& rules) { rules.ruleVariantTeamPlay = RuleVariantTeamPlay::Enabled; });
  samples.Add("Scenes/Gameplay", "Chooses where to start",
              {.Expects = engine::ComponentTypes::Of<SelectStartingPlaceForColonistsE>(),
               .Player = 3,
               .Seats = 4,
               .Rules = teams});
  samples.Add("Scenes/Gameplay", "Six players in teams",
              {.Expects = engine::ComponentTypes::Of<SelectCardFromHandE>(), .Round = 3, .Seats = 6, .Rules = teams});
  const int64_t forum =
      RulesWith([](auto& rules) { rules.ruleVariantForumTabelum = RuleVariantForumTabelum::Enabled; });
  samples.Add("Scenes/Gameplay", "Played with a gamepad",
              {.Expects = engine::ComponentTypes::Of<SelectCardFromHandE>(), .Round = 2, .Seats = 2, .Rules = forum},
              [](engine::Node& scene) {
                auto& input = scene.GetScene().Service<engine::Input>();
                input.Play(engine::GamepadConnectionEvent{1});
                input.Play(engine::GamepadButtonEvent{1, SDL_CONTROLLER_BUTTON_BACK});
              });
  samples.Add(
      "Scenes/Gameplay", "The look of the map",
      {.Expects = engine::ComponentTypes::Of<SelectCardFromHandE>(), .Round = 2, .Seats = 2},
      [](engine::Node& scene) { scene.FindBelow<TopLeftPanelController>()->ShowPanelAndHideOld(LeftPage::Map); });
  samples.Add("Scenes/Gameplay", "Sails from the open sea",
              {.Expects = engine::ComponentTypes::Of<TriggerMoveColonistsE>(), .Map = MapName::Balearica});
  samples.Add("Scenes/Gameplay", "Reaches trading posts",
              {.Expects = engine::ComponentTypes::Of<MoveColonistsToTradingPostsE>(), .Map = MapName::Aegyptus});
  samples.Add("Scenes/Gameplay", "Two ships for one trading post",
              {.Expects = engine::ComponentTypes::Of<MoveColonistsToTradingPostsE>(),
               .Map = MapName::Aegyptus,
               .Change = sendAnotherShipToThePost});
  samples.Add("Scenes/Gameplay", "Lands in a harbour",
              {.Expects = engine::ComponentTypes::Of<MoveColonistToHarborCityE>(),
               .Map = MapName::Gallia,
               .Seats = 6,
               .Change = buildInAnotherHarbour});
  samples.Add(
      "Scenes/Gameplay", "Next to a Roman castle",
      {.Expects = engine::ComponentTypes::Of<BuyColonistE>(),
       .Round = 3,
       .When =
           [](const ReadableGame& game) {
             // A Tribune can take the good of only one castle, so the player must not have taken one yet.
             return game.GetSystem<TimelineSystem>()
                 .GetAllDoneEntitiesOfTypeTillAnotherAction<SelectRomanCastleToGetGoodFromA, SelectCardFromHandA>(0)
                 .empty();
           },
       .Map = MapName::Germania,
       .Change = putNextToCastle});
  samples.Add("Scenes/Gameplay", "Pays houses with salt",
              {.Expects = engine::ComponentTypes::Of<BuildHousesE>(), .Round = 4, .Seats = 4, .Change = payWithSalt});
  samples.Add("Scenes/Gameplay", "The history and everybody's points",
              {.Expects = engine::ComponentTypes::Of<SelectCardFromHandE>(), .Round = 6, .Seats = 4},
              [](engine::Node& scene) {
                scene.FindBelow<TopLeftPanelController>()->ShowPanelAndHideOld(LeftPage::Log);
                scene.FindBelow<IInformationAboutPlayersController>(engine::Search::All)->RequestOpening();
              });
  samples.Add("Scenes/Gameplay", "The last round once more",
              {.Expects = engine::ComponentTypes::Of<SelectCardFromHandE>(),
               .Round = 5,
               .When =
                   [](const ReadableGame& game) {
                     // An opponent has collected coins, so that the replay shows how they fly to his panel.
                     return std::ranges::any_of(std::array{1, 2, 3}, [&](int32_t player) {
                       return !game.GetSystem<TimelineSystem>()
                                   .GetAllDoneEntitiesOfTypeTillAnotherAction<TriggerGainCoinsFromProvincesA,
                                                                              SelectCardFromHandA>(player)
                                   .empty();
                     });
                   },
               .Seats = 4},
              [](engine::Node& scene) { scene.FindBelow<GameplayController>()->PlayReplay(); });
  const SampleGame end{.Expects = engine::ComponentTypes::Of<EndGameFlagE>(), .Seats = 4};
  samples.Add("Scenes/Gameplay", "The end", end);
  samples.Add("Scenes/Gameplay", "Hears at the end what he has achieved", end, achieve);
  samples.Add("Scenes/Gameplay", "Points are counted at the end", end, [](engine::Node& game) {
    game.FindBelow<IFinalScoringController>(engine::Search::All)->Close(false);
    game.FindBelow<IFinalScreenViewController>(engine::Search::All)->Open(false);
  });
  samples.Add("Scenes/Gameplay", "Chats at the end", end,
              [](engine::Node& game) { chat(game, ChatAndNotificationsWindowState::ROOM_CHAT); });
}

}  // namespace game
