#include "game/learning/tutorial/TutorialSteps.h"

#include <algorithm>

#include "game/rules/board/ProvincesSystem.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/State.h"

namespace game {

namespace {

using Screen = const TutorialScreen&;
using enum WindowPosition;
using enum TutorialStateType;

// When steps are done.

template <typename Expected>
bool isAskedFor(Screen screen) {
  return screen.Game().IsAskedFor<Expected>();
}

/// The other player may already have moved.
bool isTurnOver(Screen screen) {
  return !screen.Game().IsAskedFor<ConfirmEndTurnE>();
}

/// The other one's moves have been shown, too.
bool mayPlayCard(Screen screen) {
  return screen.Game().IsPlayersTurn() && screen.Game().IsAskedFor<SelectCardFromHandE>() && !screen.IsOpponentMoving();
}

template <PersonalityType Card>
bool hasPlayed(Screen screen) {
  return screen.Game().HasPlayed(Card) && screen.Game().IsAskedFor<ConfirmEndTurnE>();
}

bool isCapitalSelected(Screen screen) {
  return screen.Game().IsNamed(screen.SelectedPlace(), TutorialHelper::CapitalName);
}

bool areColonistsMoved(Screen screen) {
  return screen.Game().ValidateTargetLines() == TutorialHelper::ValidateTargetLineResult::OK;
}

bool areLinesWrong(Screen screen) {
  return screen.Game().ValidateTargetLines() == TutorialHelper::ValidateTargetLineResult::WrongLines;
}

bool areMovesMissing(Screen screen) {
  return !areColonistsMoved(screen);
}

bool isCityWrong(Screen screen) {
  return !std::ranges::all_of(
      screen.ChosenCities, [&](Entity city) { return screen.Game().IsNamed(city, TutorialHelper::CityToBuildName); });
}

bool isHouseBuilt(Screen screen) {
  return screen.Game().HasHouseInCityToBuild() && screen.Game().IsAskedFor<ConfirmEndTurnE>();
}

bool isProvinceSelected(Screen screen) {
  return screen.SelectedProvince() && screen.SelectedProvince() == screen.Game().Province();
}

bool hasProvinceProduced(Screen screen) {
  return !screen.Game().Model().GetSystem<ProvincesSystem>().IsProvinceActive(screen.Game().Province());
}

bool areProvincesRested(Screen screen) {
  return screen.Game().Model().GetSystem<ProvincesSystem>().GetAllNotActiveProvinces().empty() &&
         screen.Game().IsAskedFor<ConfirmEndTurnE>();
}

bool isCardLookedAt(Screen screen) {
  return screen.IsCardLookedAt();
}

bool isCardPutBack(Screen screen) {
  return !screen.IsCardLookedAt();
}

// What they point at.

template <PersonalityType Card, int32_t Action = 0>
TutorialScreen::Lights playCard(Screen screen) {
  return screen.PlayCard(Card, Action);
}

template <PersonalityType Card>
TutorialScreen::Lights card(Screen screen) {
  return screen.Card(Card, false);
}

TutorialScreen::Lights pressCapital(Screen screen) {
  return screen.City(TutorialHelper::CapitalName, true);
}

TutorialScreen::Lights showCityToBuild(Screen screen) {
  return screen.City(TutorialHelper::CityToBuildName, false);
}

TutorialScreen::Lights confirm(Screen screen) {
  return screen.Confirm();
}

TutorialScreen::Lights confirmWithProvince(Screen screen) {
  auto lights = screen.Confirm();
  for (const auto& light : screen.Province(false)) lights.push_back(light);
  return lights;
}

template <bool IsToPress>
TutorialScreen::Lights province(Screen screen) {
  return screen.Province(IsToPress);
}

TutorialScreen::Lights gains(Screen screen) {
  auto lights = screen.Gains();
  for (const auto& light : screen.Province(false)) lights.push_back(light);
  return lights;
}

/// The same for all that need nothing else.
template <TutorialScreen::Lights (TutorialScreen::*Find)() const>
TutorialScreen::Lights at(Screen screen) {
  return (screen.*Find)();
}

// What they change in the game.

void takeTitle(const TutorialHelper& game) {
  game.SetHoldsPraefectusMagnus(false);
}

void giveTitle(const TutorialHelper& game) {
  game.SetHoldsPraefectusMagnus(true);
}

void givePriceOfColonist(const TutorialHelper& game) {
  game.GivePriceOfColonist();
}

constexpr TutorialStep OpponentsTurn{.Page = WaitingPage, .IsDone = mayPlayCard};

constexpr TutorialStep endOfTurn(int page) {
  return {
      .Page = page, .Position = BottomRight, .Type = TutorialEndTurnState, .IsDone = isTurnOver, .PointsAt = confirm};
}

constexpr TutorialStep inCardBank(int page, TutorialScreen::Lights (*pointsAt)(Screen)) {
  return {.Page = page, .Position = LowerEdge, .PointsAt = pointsAt, .ShowsCardBank = true};
}

constexpr TutorialStep Steps[] = {
    OpponentsTurn,
    {.Page = 1},
    {.Page = 2, .Position = BottomLeft, .PointsAt = at<&TutorialScreen::Storehouse>},
    {.Page = 3, .PointsAt = at<&TutorialScreen::ColonistsInCapital>},
    {.Page = 4, .Position = Bottom, .PointsAt = at<&TutorialScreen::Hand>},

    // A house in another city.
    {5, Bottom, TutorialPlayArchitectState, isAskedFor<TriggerMoveColonistsE>, playCard<PersonalityType::Architect>},
    {.Page = 6, .IsDone = isCapitalSelected, .PointsAt = pressCapital},
    {.Page = 7},
    {.Page = 8, .Position = BottomLeft, .PointsAt = at<&TutorialScreen::Moves>},
    {.Page = 9},
    {.Page = 10, .IsDone = areColonistsMoved, .PointsAt = at<&TutorialScreen::MoveColonists>, .IsWrong = areLinesWrong},
    {.Page = 11, .Position = BottomRight, .PointsAt = at<&TutorialScreen::ConfirmAndUndo>},
    {12, BottomRight, TutorialConfirmMoveState, isAskedFor<BuildHousesE>, confirm, areMovesMissing},
    {.Page = 13, .PointsAt = showCityToBuild},
    {14, Top, TutorialBuildState, isHouseBuilt, at<&TutorialScreen::Build>, isCityWrong},
    endOfTurn(15),

    // Its first goods.
    OpponentsTurn,
    {16, Bottom, TutorialPlayPrefectState, isAskedFor<TriggerProductionInAProvinceE>,
     playCard<PersonalityType::Prefect, 0>},
    {.Page = 17,
     .Position = TopRight,
     .Type = TutorialSelectGalliaState,
     .IsDone = isProvinceSelected,
     .PointsAt = province<true>,
     .LeftPanel = LeftPage::Provinces},
    {.Page = 18, .Position = TopRight, .PointsAt = gains, .LeftPanel = LeftPage::Provinces, .Begin = takeTitle},
    {.Page = 19,
     .Position = TopRight,
     .PointsAt = at<&TutorialScreen::PraefectusMagnus>,
     .LeftPanel = LeftPage::Provinces,
     .Begin = giveTitle},
    {.Page = 20, .Position = TopRight, .PointsAt = gains, .LeftPanel = LeftPage::Provinces},
    {.Page = 21,
     .Position = BottomRight,
     .Type = TutorialConfirmGainFromGalliaState,
     .IsDone = hasProvinceProduced,
     .PointsAt = confirm,
     .LeftPanel = LeftPage::Provinces},
    {22, TopRight, TutorialEndTurnState, isTurnOver, confirmWithProvince},

    // The coins of the provinces.
    OpponentsTurn,
    {.Page = 23,
     .Position = TopRight,
     .PointsAt = at<&TutorialScreen::ProvincesAtRest>,
     .LeftPanel = LeftPage::Provinces},
    {24, Bottom, TutorialRefreshProvincesState, areProvincesRested, playCard<PersonalityType::Prefect, 1>},
    endOfTurn(24),

    // A trade.
    OpponentsTurn,
    {.Page = 25, .Position = Bottom, .PointsAt = card<PersonalityType::Mercator3>},
    {.Page = 26, .Position = Bottom},
    {27, Bottom, TutorialMercatorState, hasPlayed<PersonalityType::Mercator3>, playCard<PersonalityType::Mercator3>},
    endOfTurn(27),

    // New cards and their gods.
    OpponentsTurn,
    {.Page = 28, .Position = Bottom, .PointsAt = at<&TutorialScreen::Hand>},
    {.Page = 29, .Position = TopRight, .PointsAt = at<&TutorialScreen::CardBank>},
    inCardBank(30, at<&TutorialScreen::CardName>),
    inCardBank(31, at<&TutorialScreen::CardPrice>),
    inCardBank(32, at<&TutorialScreen::HighestPrice>),
    inCardBank(33, at<&TutorialScreen::CardGod>),
    {.Page = 34,
     .Position = TopLeft,
     .PointsAt = at<&TutorialScreen::PersonalPoints>,
     .LeftPanel = LeftPage::PersonalPoints},
    {35, Bottom, TutorialPlaySenatorState, hasPlayed<PersonalityType::Senator>, playCard<PersonalityType::Senator>},
    endOfTurn(35),

    // All cards come back.
    OpponentsTurn,
    {.Page = 36, .Position = Bottom, .PointsAt = card<PersonalityType::Tribune>},
    {.Page = 37,
     .Position = Bottom,
     .Type = TutorialTribuneState,
     .IsDone = isAskedFor<BuyColonistE>,
     .PointsAt = playCard<PersonalityType::Tribune>,
     .Begin = givePriceOfColonist},
    {.Page = 38, .IsDone = isAskedFor<ConfirmEndTurnE>, .PointsAt = at<&TutorialScreen::BuyColonist>},
    endOfTurn(39),

    // What remains to be known.
    OpponentsTurn,
    {.Page = 40, .PointsAt = at<&TutorialScreen::EndOfGame>},
    {.Page = 41, .Position = TopRight, .PointsAt = at<&TutorialScreen::Menu>},
    {.Page = 42, .Position = Bottom, .IsDone = isCardLookedAt, .PointsAt = at<&TutorialScreen::AnyCard>},
    {.Page = 42, .Position = Bottom, .IsDone = isCardPutBack, .PointsAt = at<&TutorialScreen::PutCardBack>},
    {.Page = EndPage},
};

}  // namespace

std::span<const TutorialStep> TutorialSteps() {
  return Steps;
}

}  // namespace game
