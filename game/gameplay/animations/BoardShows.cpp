/*
 * Animates what players do with colonists and houses on the board. Each Show function turns the
 * answer of an action into cities or ways, starts the flights or one-shot animations for them, and
 * lets the stage wait for their end. Moves, purchases and buildings of a local player start at
 * once. For other players the camera travels to the places first, and before that, moves and
 * buildings show the forum tiles that have helped.
 */
#include "game/gameplay/animations/BoardShows.h"

#include <algorithm>
#include <span>

#include "game/gameplay/animations/AnimationsManager.h"
#include "game/gameplay/animations/ShownAction.h"
#include "game/gameplay/controller/ViewControllersManager.h"
#include "game/gameplay/controller/board/IBoardCanvas.h"
#include "game/gameplay/controller/board/IBoardView.h"
#include "game/gameplay/controller/board/ICityElementBase.h"
#include "game/gameplay/controller/board/IColonistsController.h"
#include "game/gameplay/controller/panels/IForumPanelViewController.h"
#include "game/rules/board/BuyColonistSystem.h"
#include "game/rules/board/MoveColonistsToTradingPostsSystem.h"
#include "game/rules/board/SelectStartingPlaceForColonistsSystem.h"
#include "game/rules/board/StartingPlaceSystem.h"
#include "game/rules/forum/ForumTilesSystem.h"
#include "game/rules/forum/PubliusTileSystem.h"
#include "game/rules/model/ForumModifiers.h"
#include "game/rules/model/ReadableGame.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/rules/timeline/TimelineSystem.h"
#include "game/services/media/FxSingleton_core.h"

namespace game {

namespace {

constexpr double BuildingTime = 1;

std::vector<glm::vec3> positionsOf(const AnimationsManager& stage, const std::vector<Entity>& places) {
  std::vector<glm::vec3> positions;
  for (const Entity place : places) positions.push_back(stage.Windows().BoardView().PositionOf(place));
  return positions;
}

// Functions that each tell whether one certain forum tile has helped the player in an action. `places` are the places
// that he has chosen for the action.

bool isLastStep(const ReadableGame& model, const ShownAction& action, const std::vector<Entity>&) {
  if (!model.HasComponent<DoneMovesCount>(action.Done)) return false;
  // Adds up the moves since the last TriggerMoveColonistsA to tell whether this one used up the
  // range. With a range of 4 and moves of 3 and 1, only the second brings the total to 4. The test
  // for more than 0 keeps a later move of 0 from showing the tile again.
  int32_t moves = 0;
  for (const DoneMovesCount& done :
       model.GetSystem<TimelineSystem>()
           .GetAllDoneActionsComponentsOfTypeTillAnotherAction<DoneMovesCount, TriggerMoveColonistsA>(
               action.PlayerId)) {
    moves += done.Value;
  }
  return model.GetComponentData<DoneMovesCount>(action.Done).Value > 0 &&
         moves == model.GetSystem<PlayersSystem>().GetMaximumPossibleMoveRange(action.PlayerId);
}

bool hasPassedOthers(const ReadableGame& model, const ShownAction& action, const std::vector<Entity>&) {
  return model.HasComponent<MoveThroughColonistsForFreeTag>(action.Done) &&
         model.GetComponentData<MoveThroughColonistsForFreeTag>(action.Done).MovedOverColonist;
}

bool isCheaper(const ReadableGame& model, const ShownAction& action, const std::vector<Entity>&) {
  return model.HasComponent<BuildHousesForOneSestertriiLessEachTag>(action.Done);
}

bool usesNeighbour(const ReadableGame& model, const ShownAction& action, const std::vector<Entity>& cities) {
  return std::ranges::any_of(
      model.GetBetterList<BuildUsingOneOtherAdjacentColonist>(action.Done),
      [&](const auto& place) { return std::ranges::find(cities, place.LegalPlace) != cities.end(); });
}

// Links a kind of forum tile to the test that tells whether it has helped. tilesFor runs the test
// only if the player's tile is found, and keeps the order of the table.
struct Help {
  ForumTileType Tile;
  bool (*IsGiven)(const ReadableGame& model, const ShownAction& action, const std::vector<Entity>& places);
};
constexpr Help HelpForMoves[] = {{ForumTileType::AppiusArcadius, isLastStep},
                                 {ForumTileType::CursusArcadius, hasPassedOthers}};
constexpr Help HelpForBuilding[] = {{ForumTileType::AulusArcadius, isCheaper},
                                    {ForumTileType::AnnaeusArcadius, usesNeighbour}};

/// The player's forum tiles that have helped in an action.
std::vector<Entity> tilesFor(const ReadableGame& model, std::span<const Help> helps, const ShownAction& action,
                             const std::vector<Entity>& places) {
  std::vector<Entity> tiles;
  if (!model.ForumTilesSystem()) return tiles;
  for (const auto& [type, isGiven] : helps) {
    const Entity tile = model.ForumTilesSystem()->GetPlayerForumTileOfType(type, action.PlayerId);
    if (tile && isGiven(model, action, places)) tiles.push_back(tile);
  }
  return tiles;
}

engine::Routine showTiles(AnimationsManager& stage, std::vector<Entity> tiles) {
  if (tiles.empty()) co_return;
  const auto played = stage.Windows().ForumPanelViewController().AnimatePlayTileForNonLocal(tiles).Settled();
  co_await played;
}

// Each flight gets a completion of its own, so the stage waits for the slowest one. The delay lets
// the camera arrive before the colonist leaves.
void fly(AnimationsManager& stage, int32_t player, ColonistType type, const std::vector<Entity>& way, double delay) {
  stage.Windows().ColonistsController().MoveColonistWithAnimation(player, type, way, delay, stage.Completion());
}

// The flight adds its ticket while this routine still runs under Play, so IsAnimating has no gap
// between tiles and flight. The way must not be empty; ShowColonistsMove passes at least two
// places. The camera gets only the first and last place, the colonist the whole way.
engine::Routine travelWith(AnimationsManager& stage, ShownAction action, ColonistType type, std::vector<Entity> way) {
  auto tiles = showTiles(stage, tilesFor(stage.Model(), HelpForMoves, action, way));
  co_await tiles;
  fly(stage, action.PlayerId, type, way, stage.Travel(positionsOf(stage, {way.front(), way.back()})));
}

/// The colonists that a player has bought in one city.
struct Purchase {
  Entity City;
  ColonistType First;
  bool IsOfBothKinds = false;
};

void animatePurchases(AnimationsManager& stage, int32_t player, const std::vector<Purchase>& purchases) {
  auto& canvas = stage.Windows().BoardCanvas();
  // The cities are refreshed before their elements are fetched, so the animations play on the new
  // state.
  canvas.RefreshCities();
  for (const Purchase& purchase : purchases) {
    auto& city = canvas.GetCityElement(purchase.City);
    city.PlayOneShotOfRecruitAnimation(purchase.IsOfBothKinds);
    city.AnimateBuyColonists(player, stage.Completion());
  }
}

void showPurchase(AnimationsManager& stage, const ShownAction& action, const std::vector<BuyColonistA>& bought) {
  std::vector<Purchase> purchases;
  std::vector<Entity> cities;
  // Groups the colonists by city, so that each city is animated once. A land and a sea colonist in
  // city A and a land colonist in B give two purchases, with IsOfBothKinds set for A only. Two
  // land colonists in A leave it false.
  for (const auto& [city, type] : bought) {
    const auto known = std::ranges::find(purchases, city, &Purchase::City);
    if (known == purchases.end()) {
      purchases.push_back({city, type});
      cities.push_back(city);
    } else if (known->First != type) {
      known->IsOfBothKinds = true;
    }
  }
  if (cities.empty()) return;
  // The purchases are copied into the function, since it may run only when the camera has arrived,
  // after showPurchase has returned. The stage is held by reference and has to live until then.
  const auto animate = [&stage, player = action.PlayerId, purchases] { animatePurchases(stage, player, purchases); };
  if (action.IsLocal) {
    animate();
  } else {
    stage.PlayAt(positionsOf(stage, cities), animate);
  }
  // The sound starts at once, even when the animation still waits for the camera. For houses,
  // animateBuilding plays sound and animation together.
  FxSingleton_core::Instance().PlayFx(SoundType::BuyColonist);
}

void animateBuilding(AnimationsManager& stage, int32_t player, const std::vector<Entity>& cities) {
  FxSingleton_core::Instance().PlayFx(SoundType::BuildHouse);
  auto& canvas = stage.Windows().BoardCanvas();
  canvas.RefreshCities();
  for (const Entity city : cities) canvas.GetCityElement(city).PlayOneShotOfBuildingAnimation(player);
  // The one-shot animations take no completion, so an empty task after one second stands for their
  // end. Without it, IsAnimating could turn false while the houses are still being animated.
  stage.Play(engine::Later(engine::Seconds(BuildingTime), [] {}));
}

engine::Routine buildWith(AnimationsManager& stage, ShownAction action, std::vector<Entity> cities) {
  // A free building shows no tiles, even if one of the tests would pass.
  const bool isFree = stage.Model().HasComponent<FreeHouseBuildingTag>(action.Done);
  auto tiles =
      showTiles(stage, isFree ? std::vector<Entity>() : tilesFor(stage.Model(), HelpForBuilding, action, cities));
  co_await tiles;
  stage.PlayAt(positionsOf(stage, cities),
               [&stage, player = action.PlayerId, cities] { animateBuilding(stage, player, cities); });
}

}  // namespace

void ShowColonistsMove(AnimationsManager& stage, const ShownAction& action, const MoveColonistsA& answer) {
  std::vector<Entity> way;
  // The steps of all lists are joined into one way, in their order. A way needs a start and an
  // end, so fewer than two places show nothing.
  for (const auto& list : action.Answer.BufferElementDataList) {
    for (const auto& step : list) way.push_back(step.As<MoveData>().Place);
  }
  if (way.size() < 2) return;
  if (action.IsLocal) return fly(stage, action.PlayerId, answer.ColonistType, way, 0);
  stage.Play(travelWith(stage, action, answer.ColonistType, way));
}

void ShowBoughtColonists(AnimationsManager& stage, const ShownAction& action, const ConfirmBuyColonistA&) {
  const auto& model = stage.Model();
  // The expected input of the current player is looked at only for a local player; for others the
  // flag stays false.
  const bool isPublius = action.IsLocal && model.GetSystem<PubliusTileSystem>().IsExceptedPublius(
                                               model.GetExpected(model.GetCurrentPlayerId()));
  showPurchase(stage, action, model.GetSystem<BuyColonistSystem>().GetLastBoughtColonists(isPublius));
}

void ShowBoughtColonist(AnimationsManager& stage, const ShownAction& action, const BuyColonistA& answer) {
  if (!answer.ChosenPlace) ShowBoughtColonists(stage, action, {});
}

void ShowFirstColonists(AnimationsManager& stage, const ShownAction& action,
                        const SelectStartingPlaceForColonistsA& answer) {
  const Entity city = answer.SelectedPlace;
  const auto [land, sea] =
      stage.Model().GetSystem<SelectStartingPlaceForColonistsSystem>().HowManyColonistsCanBePlaced(city);
  // One entry per colonist lets showPurchase group them: 1 on land and 1 at sea give a single
  // purchase of both kinds, and 0 of each shows nothing. Neither number may be negative, because
  // the cast would turn it into a huge count.
  std::vector<BuyColonistA> placed(static_cast<size_t>(land), {city, ColonistType::LandColonist});
  placed.insert(placed.end(), static_cast<size_t>(sea), {city, ColonistType::SeaColonist});
  showPurchase(stage, action, placed);
}

void ShowColonistToHarbor(AnimationsManager& stage, const ShownAction& action,
                          const MoveColonistToHarborCityA& answer) {
  const auto starts = stage.Model().GetSystem<StartingPlaceSystem>().GetAllSeaStartingPlaces();
  if (starts.empty()) return;
  // The flight begins at the first sea starting place, however many there are. Here the camera
  // travels for a local player too.
  const std::vector<Entity> way{starts.front(), answer.CityEntity};
  fly(stage, action.PlayerId, answer.ColonistType, way, stage.Travel(positionsOf(stage, way)));
}

void ShowColonistsToTradingPosts(AnimationsManager& stage, const ShownAction& action,
                                 const std::vector<MoveColonistsToTradingPostsA>& answer) {
  const auto& posts = stage.Model().GetSystem<MoveColonistsToTradingPostsSystem>();
  std::vector<std::vector<Entity>> ways;
  std::vector<Entity> places;
  for (const auto& [line] : answer) {
    ways.push_back({line, posts.GetTradingPostEntityConnectedWithLine(line)});
    places.insert(places.end(), ways.back().begin(), ways.back().end());
  }
  // All ways are collected first, so that the camera moves once, to a view of all their places.
  // The shared delay makes the colonists leave together.
  const double delay = stage.Travel(positionsOf(stage, places));
  for (const auto& way : ways) fly(stage, action.PlayerId, ColonistType::SeaColonist, way, delay);
}

void ShowBuiltHouses(AnimationsManager& stage, const ShownAction& action, const std::vector<BuildHousesA>& answer) {
  std::vector<Entity> cities;
  for (const auto& [city] : answer) cities.push_back(city);
  if (action.IsLocal) return animateBuilding(stage, action.PlayerId, cities);
  stage.Play(buildWith(stage, action, cities));
}

}  // namespace game
