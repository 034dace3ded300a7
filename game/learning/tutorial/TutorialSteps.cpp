#include "game/learning/tutorial/TutorialSteps.h"

#include <algorithm>

#include "game/rules/board/ProvincesSystem.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/State.h"

namespace game {

namespace {

using Screen = const TutorialScreen&;
using enum TutorialStateType;

// Functions for TutorialStep::IsDone and IsWrong.

template <typename Expected>
bool isAskedFor(Screen screen) {
  return screen.Game().IsAskedFor<Expected>();
}

/// Whether the player has ended his turn. The opponent may already have moved.
bool isTurnOver(Screen screen) {
  return !screen.Game().IsAskedFor<ConfirmEndTurnE>();
}

/// Whether the player can play a card, and the opponent's moves have been shown.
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
      screen.ChosenCities(), [&](Entity city) { return screen.Game().IsNamed(city, TutorialHelper::CityToBuildName); });
}

bool isHouseBuilt(Screen screen) {
  return screen.Game().HasHouseInCityToBuild() && screen.Game().IsAskedFor<ConfirmEndTurnE>();
}

bool isProvinceSelected(Screen screen) {
  return screen.SelectedProvince() && screen.SelectedProvince() == screen.Game().Province();
}

bool isProvinceWrong(Screen screen) {
  return screen.SelectedProvince() && !isProvinceSelected(screen);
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

bool isCardBankOpen(Screen screen) {
  return screen.IsCardBankOpen();
}

bool isCardBankClosed(Screen screen) {
  return !screen.IsCardBankOpen();
}

bool isCardChosenInBank(Screen screen) {
  return screen.IsCardChosenInBank();
}

// Functions for TutorialStep::PointsAt.

template <PersonalityType Card, int32_t Action = 0>
TutorialScreen::Lights playCard(Screen screen) {
  return screen.TargetsToPlayCard(Card, Action);
}

template <PersonalityType Card>
TutorialScreen::Lights card(Screen screen) {
  return screen.Card(Card, false);
}

TutorialScreen::Lights lookAtDiplomat(Screen screen) {
  return screen.Card(PersonalityType::Diplomat, true);
}

TutorialScreen::Lights openCardBank(Screen screen) {
  return screen.CardBank(true);
}

TutorialScreen::Lights storehouseAndColonists(Screen screen) {
  return screen.Storehouse() + screen.ColonistsInCapital();
}

TutorialScreen::Lights pressCapital(Screen screen) {
  return screen.City(TutorialHelper::CapitalName, true);
}

TutorialScreen::Lights movesAndLines(Screen screen) {
  return screen.Moves() + screen.TargetLines(false);
}

TutorialScreen::Lights confirm(Screen screen) {
  return screen.TargetsToConfirm();
}

TutorialScreen::Lights confirmWithProvince(Screen screen) {
  return screen.TargetsToConfirm() + screen.Province(false);
}

/// The confirm button with what it brings. If the player has chosen a wrong province, the right province instead.
TutorialScreen::Lights confirmProduction(Screen screen) {
  return isProvinceSelected(screen) ? screen.TargetsToConfirm() + screen.PraefectusMagnus() + screen.Gains()
                                    : screen.Province(true);
}

TutorialScreen::Lights collectCoins(Screen screen) {
  return screen.TargetsToPlayCard(PersonalityType::Prefect, 1) + screen.ProvincesAtRest();
}

template <bool IsToPress>
TutorialScreen::Lights province(Screen screen) {
  return screen.Province(IsToPress);
}

TutorialScreen::Lights gains(Screen screen) {
  return screen.Gains() + screen.Province(false);
}

/// Calls a function of TutorialScreen that has no parameters.
template <TutorialScreen::Lights (TutorialScreen::*Find)() const>
TutorialScreen::Lights at(Screen screen) {
  return (screen.*Find)();
}

// Functions for TutorialStep::Begin.

void takeTitle(const TutorialHelper& helper, GameModel& game) {
  helper.SetHoldsPraefectusMagnus(game, false);
}

void giveTitle(const TutorialHelper& helper, GameModel& game) {
  helper.SetHoldsPraefectusMagnus(game, true);
}

void givePriceOfColonist(const TutorialHelper& helper, GameModel& game) {
  helper.GivePriceOfColonist(game);
}

constexpr TutorialStep OpponentsTurn{.Page = WaitingPage, .IsDone = mayPlayCard};

constexpr TutorialStep endOfTurn(int page, TutorialScreen::Lights (*pointsAt)(Screen) = confirm) {
  return {.Page = page, .Type = TutorialEndTurnState, .IsDone = isTurnOver, .PointsAt = pointsAt};
}

/// The end of a turn, when everything else on its page has been done. Only the note is shown.
constexpr TutorialStep restOfTurn(int page) {
  auto step = endOfTurn(page);
  step.FirstPage = page + 1;
  step.Note = "LKey_EndTurn_1";
  return step;
}

constexpr TutorialStep Steps[] = {
    OpponentsTurn,
    {.Page = 1, .ExplainsGamepad = true},
    {.Page = 3, .FirstPage = 2, .PointsAt = storehouseAndColonists},

    // A house in another city.
    {.Page = 5,
     .FirstPage = 4,
     .Type = TutorialPlayArchitectState,
     .IsDone = isAskedFor<TriggerMoveColonistsE>,
     .PointsAt = playCard<PersonalityType::Architect>},
    {.Page = 6, .IsDone = isCapitalSelected, .PointsAt = pressCapital},
    {.Page = 8, .FirstPage = 7, .PointsAt = movesAndLines},
    {.Page = 10,
     .FirstPage = 9,
     .IsDone = areColonistsMoved,
     .PointsAt = at<&TutorialScreen::TargetsToMoveColonists>,
     .IsWrong = areLinesWrong},
    {.Page = 12,
     .FirstPage = 11,
     .Type = TutorialConfirmMoveState,
     .IsDone = isAskedFor<BuildHousesE>,
     .PointsAt = confirm,
     .IsWrong = areMovesMissing},
    {.Page = 14,
     .FirstPage = 13,
     .Type = TutorialBuildState,
     .IsDone = isHouseBuilt,
     .PointsAt = at<&TutorialScreen::TargetsToBuild>,
     .IsWrong = isCityWrong},
    endOfTurn(15),

    // The first goods of a province.
    OpponentsTurn,
    {.Page = 16,
     .PointerNote = "LKey_Tutorial_Drag",
     .Type = TutorialPlayPrefectState,
     .IsDone = isAskedFor<TriggerProductionInAProvinceE>,
     .PointsAt = playCard<PersonalityType::Prefect, 0>},
    {.Page = 17,
     .Type = TutorialSelectGalliaState,
     .IsDone = isProvinceSelected,
     .PointsAt = province<true>,
     .IsWrong = isProvinceWrong,
     .LeftPanel = LeftPage::Provinces},
    {.Page = 18, .PointsAt = gains, .LeftPanel = LeftPage::Provinces, .Begin = takeTitle},
    {.Page = 21,
     .FirstPage = 19,
     .Type = TutorialConfirmGainFromGalliaState,
     .IsDone = hasProvinceProduced,
     .PointsAt = confirmProduction,
     .LeftPanel = LeftPage::Provinces,
     .Begin = giveTitle},
    endOfTurn(22, confirmWithProvince),

    // The coins of the provinces.
    OpponentsTurn,
    {.Page = 24,
     .FirstPage = 23,
     .Type = TutorialRefreshProvincesState,
     .IsDone = areProvincesRested,
     .PointsAt = collectCoins,
     .LeftPanel = LeftPage::Provinces},
    restOfTurn(24),

    // A trade.
    OpponentsTurn,
    {.Page = 25, .PointsAt = card<PersonalityType::Mercator3>},
    {.Page = 27,
     .FirstPage = 26,
     .Type = TutorialMercatorState,
     .IsDone = hasPlayed<PersonalityType::Mercator3>,
     .PointsAt = playCard<PersonalityType::Mercator3>},
    restOfTurn(27),

    // New cards and their gods.
    OpponentsTurn,
    {.Page = 29, .FirstPage = 28, .Note = "LKey_Tutorial_OpenBank", .IsDone = isCardBankOpen, .PointsAt = openCardBank},
    {.Page = 32,
     .FirstPage = 30,
     .IsDone = isCardChosenInBank,
     .PointsAt = at<&TutorialScreen::TargetsToChooseCardInBank>,
     .ShowsCardBank = true},
    {.Page = 33,
     .Note = "LKey_Tutorial_CloseBank",
     .IsDone = isCardBankClosed,
     .PointsAt = at<&TutorialScreen::TargetsToCloseCardBank>,
     .ShowsCardBank = true},
    {.Page = 34, .PointsAt = at<&TutorialScreen::PersonalPoints>, .LeftPanel = LeftPage::PersonalPoints},
    {.Page = 35,
     .Type = TutorialPlaySenatorState,
     .IsDone = hasPlayed<PersonalityType::Senator>,
     .PointsAt = playCard<PersonalityType::Senator>,
     .LeftPanel = LeftPage::PersonalPoints},
    restOfTurn(35),

    // All cards come back.
    OpponentsTurn,
    {.Page = 37,
     .FirstPage = 36,
     .Type = TutorialTribuneState,
     .IsDone = isAskedFor<BuyColonistE>,
     .PointsAt = playCard<PersonalityType::Tribune>,
     .Begin = givePriceOfColonist},
    {.Page = 38, .IsDone = isAskedFor<ConfirmEndTurnE>, .PointsAt = at<&TutorialScreen::TargetsToBuyColonist>},
    endOfTurn(39),

    // What remains to be known.
    OpponentsTurn,
    {.Page = 40, .PointsAt = at<&TutorialScreen::EndOfGame>},
    {.Page = 41, .PointsAt = at<&TutorialScreen::Menu>},
    {.Page = 42, .IsDone = isCardLookedAt, .PointsAt = lookAtDiplomat},
    {.Page = 42, .IsDone = isCardPutBack, .PointsAt = at<&TutorialScreen::TargetsToPutCardBack>},
    {.Page = EndPage},
};

}  // namespace

std::span<const TutorialStep> TutorialSteps() {
  return Steps;
}

int TextNumberOf(int page) {
  int count = 0;
  int last = WaitingPage;
  for (const TutorialStep& step : Steps) {
    if (step.Page <= last || step.Page > page) continue;
    last = step.Page;
    ++count;
  }
  return count;
}

}  // namespace game
