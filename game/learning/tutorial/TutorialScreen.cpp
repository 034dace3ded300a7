#include "game/learning/tutorial/TutorialScreen.h"

#include <algorithm>
#include <ranges>

#include "game/gameplay/board/colonists/BuyColonistPopup.h"
#include "game/gameplay/board/places/LineView.h"
#include "game/gameplay/board/places/PlaceView.h"
#include "game/gameplay/board/provinces/ProvinceTokenViewController.h"
#include "game/gameplay/cards/bank/CardBankController.h"
#include "game/gameplay/cards/hand/PlayersCardsPanel.h"
#include "game/gameplay/controller/GameplayController.h"
#include "game/gameplay/controller/ViewControllersManager.h"
#include "game/gameplay/controller/board/IBoardCanvas.h"
#include "game/gameplay/controller/services/IAnimationsManager.h"
#include "game/gameplay/goods/payment/GoodSelectionViewController.h"
#include "game/gameplay/goods/trade/TradeController.h"
#include "game/gameplay/panels/bars/TopLeftPanelController.h"
#include "game/gameplay/panels/bars/UpperPanelController.h"
#include "game/gameplay/panels/menu/YourTurnWindow.h"
#include "game/gameplay/panels/player/CurrentPlayerPanelController.h"
#include "game/gameplay/panels/players/PlayersPanelController.h"
#include "game/gameplay/panels/provinces/ProvinceSummaryViewController.h"
#include "game/gameplay/scoring/personal/PersonalPointsViewController.h"
#include "game/rules/board/CitiesSystem.h"
#include "game/rules/board/ProvincesSystem.h"
#include "game/rules/goods/StorehouseSystem.h"
#include "game/rules/goods/TradeSystem.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/State.h"
#include "game/windows/manager/BaseMinimizedView.h"

namespace game {

namespace {

using Lights = TutorialScreen::Lights;

/// Returns a spotlight on a component. The list is empty if the component isn't visible.
template <typename Component>
Lights light(const Component* component, bool isToPress) {
  if (!component || !component->GetNode().IsActive()) return {};
  return {{&component->GetNode(), isToPress}};
}

/// Returns a spotlight on a good or a card in a window, which the player has to press.
Lights thingToChoose(const engine::Component& thing) {
  return {{.Target = &thing.GetNode(), .IsToPress = true, .IsAmongWords = true}};
}

/// Returns a spotlight on a number and the picture beside it.
Lights counter(const engine::Ref<engine::Label>& number) {
  return {{number->GetNode().Parent(), false}};
}

}  // namespace

const PlayersCardsPanel* TutorialScreen::hand() const {
  return windows.Find<PlayersCardsPanel>();
}

bool TutorialScreen::IsOpponentMoving() const {
  const auto* controller = windows.Find<GameplayController>();
  return controller->AIOrNotLocalPlayerProceedingItsTurn() || windows.AnimationsManager().IsAnimating();
}

bool TutorialScreen::IsCardLookedAt() const {
  return hand() && hand()->IsCardDetailsPanelVisible();
}

bool TutorialScreen::IsCardLookedAt(const Lights& stacks) const {
  return IsCardLookedAt() && std::ranges::any_of(stacks, [&](const Spotlight& light) {
           const auto* stack = light.Target->Find<CardContainer>();
           return stack && stack->TopCard() == hand()->CurrentSelected();
         });
}

Lights TutorialScreen::TargetsToReach(const Lights& lights) const {
  if (IsCardLookedAt()) {
    const auto& details = hand()->Details->GetNode();
    const bool isThere = std::ranges::any_of(lights, [&](const auto& light) { return light.Target->IsBelow(details); });
    return isThere ? lights : TargetsToPutCardBack();
  }
  const auto* window = windows.CurrentActiveViewController();
  const bool isOpen = window && window->State() == ViewState::OPENED && window->HasCloseButton();
  const bool isNeeded = isOpen && window == windows.Find<GameplayController>()->GetCurrentViewController();
  return isOpen && !isNeeded ? light(window->View->CloseButton.Get(), true) : lights;
}

bool TutorialScreen::IsCovered() const {
  const auto* window = windows.CurrentActiveViewController();
  const auto* banner = windows.Find<YourTurnWindow>();
  const auto* colonists = windows.Find<BuyColonistPopup>();
  return IsCardLookedAt() || (hand() && hand()->IsChooseOptionPanelVisible()) ||
         (window && window->State() == ViewState::OPENED) || (banner && banner->Banner->GetNode().IsActive()) ||
         (colonists && colonists->State() == ViewState::OPENED);
}

bool TutorialScreen::CloseBanner() const {
  auto* banner = windows.Find<YourTurnWindow>();
  const bool isThere = banner && banner->Banner->GetNode().IsActive();
  if (isThere) banner->Close();
  return isThere;
}

Entity TutorialScreen::SelectedPlace() const {
  return windows.BoardCanvas().CurrentSelected();
}

Entity TutorialScreen::SelectedProvince() const {
  const auto* list = windows.Find<ProvinceSummaryViewController>();
  return list ? list->Selected() : Entity();
}

// Targets among the buttons of a turn.

Lights TutorialScreen::TargetsToConfirm() const {
  const auto* panel = windows.Find<CurrentPlayerPanelController>();
  return panel && panel->Confirm->IsCustomInteractable() ? light(panel->Confirm.Get(), true) : Lights();
}

Lights TutorialScreen::targetsToUndo() const {
  const auto* panel = windows.Find<CurrentPlayerPanelController>();
  return panel ? light(panel->Back.Get(), true) : Lights();
}

// Targets among cards.

/// Returns a spotlight on a stack of cards in the player's hand, except for the part that the next stack covers.
Lights TutorialScreen::stackOf(const CardContainer& stack, bool isToPress) const {
  const auto row = hand()->GetNode().FindAllBelow<CardContainer>();
  const auto next = std::ranges::find(row, &stack) + 1;
  return {{&stack.GetNode(), isToPress, next == row.end() ? nullptr : &(*next)->GetNode(), stack.Raised()}};
}

Lights TutorialScreen::TargetsToPutCardBack() const {
  return hand() ? light(hand()->Details->Back.Get(), true) : Lights();
}

bool TutorialScreen::isCard(Entity card, PersonalityType personality) const {
  const auto personalities = game.Model().GetBetterList<Personality>(card);
  return !personalities.empty() && personalities.front().PersonalityType == personality;
}

Lights TutorialScreen::Card(PersonalityType personality, bool isToPress) const {
  if (!hand()) return {};
  for (const auto* stack : hand()->GetNode().FindAllBelow<CardContainer>()) {
    if (isCard(stack->TopCard(), personality)) return stackOf(*stack, isToPress);
  }
  return {};
}

Lights TutorialScreen::TargetsToPlayCard(PersonalityType personality, int32_t action) const {
  if (!hand()) return {};
  if (hand()->IsChooseOptionPanelVisible()) {
    return light(hand()->Options->Options[static_cast<size_t>(action)].Button.Get(), true);
  }
  if (IsCardLookedAt()) {
    const auto& details = *hand()->Details;
    return light(isCard(hand()->CurrentSelected(), personality) ? details.Play.Get() : details.Back.Get(), true);
  }
  if (game.IsAskedFor<SelectCardFromHandE>()) return Card(personality, true);
  if (game.IsAskedFor<TradeE>()) return targetsToTrade();
  if (game.IsAskedFor<BuyCardsFromBankE>()) return targetsToBuyCards();
  if (game.IsAskedFor<PayGoodsE>()) return targetsToPayGoods();
  return TargetsToConfirm();
}

/// What has to be pressed to sell one of each good, the most expensive first. When nothing is left to sell, the button
/// that skips the trade.
Lights TutorialScreen::targetsToTrade() const {
  const auto* market = windows.Find<TradeController>();
  const auto* panel = windows.Find<CurrentPlayerPanelController>();
  if (!market || !panel || market->State() != ViewState::OPENED) return TargetsToConfirm();
  if (market->TradeType() != TradeActionType::NoType) return TargetsToConfirm();
  if (market->CurrentSelectedGood() != GoodType::NONE) return light(market->SellButton.Get(), true);
  const auto& model = game.Model();
  const auto traded = model.GetSystem<TradeSystem>().GetGoodsForWhichTradeActionWasAlreadyMade(game.Player());
  const auto& storehouses = model.GetSystem<StorehouseSystem>();
  const Entity storehouse = storehouses.GetStorehouseEntityWithPlayerID(game.Player());
  for (const auto& toggle : std::views::reverse(market->Goods)) {
    const bool isNew = std::ranges::find(traded, toggle->Good()) == traded.end();
    if (isNew && storehouses.CanFullfillCost(storehouse, std::vector<GoodTypeWithQuantity>{{toggle->Good(), 1}})) {
      return thingToChoose(*toggle);
    }
  }
  return light(panel->Skip.Get(), true);
}

/// What has to be pressed to buy a single card. If the player can't pay for any card, the button that skips the
/// purchase.
Lights TutorialScreen::targetsToBuyCards() const {
  const auto* bank = windows.Find<CardBankController>();
  const auto* panel = windows.Find<CurrentPlayerPanelController>();
  if (!bank || !panel || bank->State() != ViewState::OPENED || !bank->GetSelectedCards().empty())
    return TargetsToConfirm();
  const auto offered = std::ranges::find_if(bank->Slots, [&](const auto& slot) { return bank->CanBuy(*slot); });
  return offered == bank->Slots.end() ? light(panel->Skip.Get(), true) : thingToChoose(**offered);
}

/// What has to be pressed to pay a price that leaves the choice of goods to the player.
Lights TutorialScreen::targetsToPayGoods() const {
  const auto* choice = windows.Find<GoodSelectionViewController>();
  const auto* panel = windows.Find<CurrentPlayerPanelController>();
  const bool isOpen = choice && panel && choice->State() == ViewState::OPENED;
  if (!isOpen || panel->Confirm->IsCustomInteractable()) return TargetsToConfirm();
  const auto goods = choice->Goods->FindAllBelow<GoodToggle>();
  const auto next = std::ranges::find_if(goods, [](const auto* good) { return !good->IsOn(); });
  return next == goods.end() ? TargetsToConfirm() : thingToChoose(**next);
}

// Targets on the board.

Lights TutorialScreen::City(std::string_view name, bool isToPress) const {
  const auto* place = dynamic_cast<const PlaceView*>(&windows.BoardCanvas().GetCityElement(game.City(name)));
  return place ? light(place->Body.Get(), isToPress) : Lights();
}

Lights TutorialScreen::ColonistsInCapital() const {
  const auto* capital =
      dynamic_cast<const PlaceView*>(&windows.BoardCanvas().GetCityElement(game.City(TutorialHelper::CapitalName)));
  if (!capital) return {};
  return light(capital->Land->GetPlayerColonistInHolder(game.Player()), false) +
         light(capital->Sea->GetPlayerColonistInHolder(game.Player()), false);
}

/// What has to be pressed to move the colonists: first the city where they are, then their target lines.
Lights TutorialScreen::TargetsToMoveColonists() const {
  if (game.ValidateTargetLines() == TutorialHelper::ValidateTargetLineResult::WrongLines) return targetsToUndo();
  if (!game.IsNamed(SelectedPlace(), TutorialHelper::CapitalName)) return City(TutorialHelper::CapitalName, true);
  return TargetLines(true);
}

Lights TutorialScreen::TargetLines(bool isToPress) const {
  Lights lights;
  for (const Entity line : game.TargetLines()) {
    const auto* view = dynamic_cast<const LineView*>(&windows.BoardCanvas().GetLineViewUIByLineEntity(line));
    if (view && !game.IsOccupied(line)) lights.push_back({view->Marker.Get(), isToPress});
  }
  return lights;
}

Lights TutorialScreen::TargetsToBuild() const {
  const auto chosen = ChosenCities();
  if (chosen.empty()) return City(TutorialHelper::CityToBuildName, true);
  const bool isRight =
      std::ranges::all_of(chosen, [&](Entity city) { return game.IsNamed(city, TutorialHelper::CityToBuildName); });
  return isRight ? TargetsToConfirm() : targetsToUndo();
}

std::vector<Entity> TutorialScreen::ChosenCities() const {
  std::vector<Entity> chosen;
  if (!game.IsAskedFor<BuildHousesE>()) return chosen;
  for (const Entity city : game.Model().GetSystem<CitiesSystem>().GetAllCities()) {
    const auto* view = dynamic_cast<const PlaceView*>(&windows.BoardCanvas().GetCityElement(city));
    if (view && view->IsSelected()) chosen.push_back(city);
  }
  return chosen;
}

Lights TutorialScreen::TargetsToBuyColonist() const {
  if (!game.IsAskedFor<BuyColonistE>()) return TargetsToConfirm();
  const auto* choice = windows.Find<BuyColonistPopup>();
  if (!choice || choice->State() != ViewState::OPENED) return City(TutorialHelper::CapitalName, true);
  return {{choice->Land->GetNode().Parent(), true}, {choice->Sea->GetNode().Parent(), true}};
}

// Targets that belong to provinces.

Lights TutorialScreen::Province(bool isToPress) const {
  const auto* signs = windows.Find<ProvinceTokenViewController>();
  return signs ? light(signs->Find(game.Province()), isToPress) : Lights();
}

Lights TutorialScreen::ProvincesAtRest() const {
  Lights lights;
  const auto* signs = windows.Find<ProvinceTokenViewController>();
  if (!signs) return lights;
  for (const Entity province : game.Model().GetSystem<ProvincesSystem>().GetAllNotActiveProvinces()) {
    lights = lights + light(signs->Find(province), false);
  }
  return lights;
}

// Targets on panels.

Lights TutorialScreen::Storehouse() const {
  const auto* panel = windows.Find<CurrentPlayerPanelController>();
  return panel ? light(panel->Storehouse.Get(), false) : Lights();
}

/// The goods that the player is about to get, which are shown above his panel.
Lights TutorialScreen::Gains() const {
  const auto* panel = windows.Find<CurrentPlayerPanelController>();
  if (!panel || !panel->Storehouse->Changes->IsActive()) return Storehouse();
  return {{panel->Storehouse->Changes->Parent(), false}};
}

Lights TutorialScreen::PraefectusMagnus() const {
  const auto* panel = windows.Find<CurrentPlayerPanelController>();
  return panel ? light(panel->PraefectusIcon.Get(), false) : Lights();
}

Lights TutorialScreen::Moves() const {
  const auto* panel = windows.Find<CurrentPlayerPanelController>();
  return panel ? counter(panel->Moves) : Lights();
}

Lights TutorialScreen::CardBank(bool isToPress) const {
  const auto* bar = windows.Find<UpperPanelController>();
  return bar ? light(bar->Cards.Get(), isToPress) : Lights();
}

const CardBankController* TutorialScreen::openBank() const {
  const auto* bank = windows.Find<CardBankController>();
  return bank && bank->State() == ViewState::OPENED ? bank : nullptr;
}

void TutorialScreen::ShowCardBank(bool visible) const {
  auto* bank = windows.Find<CardBankController>();
  if (!bank || visible == IsCardBankOpen()) return;
  if (visible) {
    bank->RequestOpening();
  } else {
    bank->RequestClosing();
  }
}

bool TutorialScreen::IsCardChosenInBank() const {
  return openBank() && openBank()->IsAnyCardChosen();
}

Lights TutorialScreen::TargetsToChooseCardInBank() const {
  if (!openBank()) return CardBank(true);
  const auto& slots = openBank()->Slots;
  return thingToChoose(*slots.front()) + Lights{{slots.back()->Goods.Get(), false}};
}

Lights TutorialScreen::TargetsToCloseCardBank() const {
  if (!openBank()) return {};
  return light(openBank()->View->CloseButton.Get(), true) +
         Lights{{openBank()->Slots.front()->Card->Scoring.Get(), false}};
}

Lights TutorialScreen::Menu() const {
  const auto* bar = windows.Find<UpperPanelController>();
  return bar ? light(bar->Pause.Get(), false) : Lights();
}

Lights TutorialScreen::PersonalPoints() const {
  return light(windows.Find<PersonalPointsViewController>(), false);
}

/// What ends the game when it runs out: the cards on sale, and the houses of each player.
Lights TutorialScreen::EndOfGame() const {
  Lights lights = CardBank(false);
  if (const auto* panel = windows.Find<CurrentPlayerPanelController>()) lights = lights + counter(panel->Houses);
  if (const auto* players = windows.Find<PlayersPanelController>()) {
    for (const auto* row : players->GetNode().FindAllBelow<PlayersPanelElement>()) {
      lights = lights + counter(row->Houses);
    }
  }
  return lights;
}

}  // namespace game
