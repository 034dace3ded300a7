#include "game/gameplay/panels/player/CurrentPlayerPanelController.h"

#include <fmt/format.h>

#include "engine/interface/Button.h"
#include "game/gameplay/controller/GameOfScene.h"
#include "game/gameplay/controller/GameplayHelper.h"
#include "game/gameplay/controller/PlayerColors.h"
#include "game/gameplay/controller/StorehousePreview.h"
#include "game/gameplay/controller/ViewControllersManager.h"
#include "game/gameplay/controller/panels/IHintController.h"
#include "game/gameplay/controller/windows/IInformationsAboutCardsController.h"
#include "game/gameplay/panels/player/PlayerSummary.h"
#include "game/rules/goods/StorehouseSystem.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/rules/model/State.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/services/texts/LanguageManager.h"
#include "game/windows/controls/tooltips/TextTooltipTrigger.h"
#include "game/windows/input/PadlinkDozezInputManager.h"
#include "game/windows/look/Look.h"

namespace game {

namespace {

/// Seconds for which the gamepad's button must be held to end a turn or to skip.
constexpr double HoldTime = 0.5;

}  // namespace

void CurrentPlayerPanelController::OnCreated() {
  Listen(Confirm->Clicked, &CurrentPlayerPanelController::ConfirmAction);
  Listen(Back->Clicked, [this] { OnBackClicked(); });
  Listen(Skip->Clicked, [this] {
    if (skipPause.Accept(GetScene().GetClock())) OnSkipClicked();
  });
  Listen(CardsButton->Clicked, &CurrentPlayerPanelController::toggleCardsWindow);
}

void CurrentPlayerPanelController::toggleCardsWindow() {
  auto& cards = GetNode().FindAbove<ViewControllersManager>()->Get<IInformationsAboutCardsController>();
  if (cards.State() == ViewState::OPENED) {
    cards.RequestClosing();
  } else {
    cards.RequestOpening();
  }
}

void CurrentPlayerPanelController::OnEnabled() {
  auto& input = PadlinkDozezInputManager::Instance();
  ListenWhileEnabled(input.OnButtonDown, &CurrentPlayerPanelController::onButtonDown);
  ListenWhileEnabled(input.OnButtonPressed, &CurrentPlayerPanelController::onButtonHeld);
  ListenWhileEnabled(input.OnButtonUp, &CurrentPlayerPanelController::onButtonUp);
}

void CurrentPlayerPanelController::OnDisabled() {
  resetHold();
}

void CurrentPlayerPanelController::ConfirmAction() {
  if (Confirm->AcceptPress()) OnConfirmTurnClicked();
}

void CurrentPlayerPanelController::SetBackButtonInteractable(bool interactable) {
  Back->SetCustomInteractable(interactable);
}

void CurrentPlayerPanelController::SetConfirmButtonInteractable(bool interactable) {
  Confirm->SetCustomInteractable(interactable);
}

void CurrentPlayerPanelController::SetConfirmButtonStateIcon(ConfirmButtonType type) {
  Confirm->Show(type);
  if (ConfirmHoldRing) ConfirmHoldRing->SetActive(waitsForHold());
}

void CurrentPlayerPanelController::SetConfirmButtonTooltip(ConfirmButtonType type, const std::string& text) {
  ConfirmTooltip->SetTaggedMessage(ConfirmButton::TooltipFor(type, text));
}

void CurrentPlayerPanelController::SetSkipButtonVisible(bool visible) {
  Skip->GetNode().SetActive(visible);
}

void CurrentPlayerPanelController::Refresh() {
  const auto& model = GameOf(*this);
  const auto& helper = HelperOf(*this);
  const int32_t id = helper.GetLastLocalAndHumanOrReplayRequester();
  RefreshCurrentPlayerPanel(id, model.GetPlayerEntityWithID(id));
  Glow->GetNode().SetActive(id == helper.GetPlayerInFocus());
}

void CurrentPlayerPanelController::RefreshCurrentPlayerPanel(int32_t id, Entity player) {
  const auto& model = GameOf(*this);
  if (!model.Exists(player) || model.GetPlayerEntityWithID(id) != player) return;
  playerId = id;
  const auto summary = Summarise(model, id);
  SetCoins(model.GetComponentData<game::Coins>(player).Value);
  SetAdditionalCoins(0);
  ShowSummary(summary);
  showColors(summary);
  // While players gain goods, the input state shows a preview in the storehouse, which must stay.
  if (model.Expects<GainGoodE>(-1)) return;
  RefreshStorehouse(GetStorageGoodList(id, model.GetStorehouseEntityWithPlayerID(id)), id, TransactionType::NORMAL);
}

std::vector<StorehouseGoodStatus> CurrentPlayerPanelController::GetStorageGoodList(int32_t /*playerId*/,
                                                                                   Entity storehouse) const {
  const auto& model = GameOf(*this);
  return GoodsArrayToStorehouseGoodList(model.GetSystem<StorehouseSystem>().GetGoodsAsArray(storehouse),
                                        StorehouseSlotViewType::NORMAL);
}

void CurrentPlayerPanelController::RefreshStorehouse(const std::vector<StorehouseGoodStatus>& goods, int32_t id,
                                                     TransactionType type) {
  const auto& model = GameOf(*this);
  const Entity storehouse = model.GetStorehouseEntityWithPlayerID(id);
  if (!model.HasComponent<ColonistsCount>(storehouse)) return;
  const auto colonists = model.GetComponentData<ColonistsCount>(storehouse);
  RefreshStorehouse(goods, {colonists.LandColonistsCount, colonists.SeaColonistsCount, 0, 0}, id, type);
}

void CurrentPlayerPanelController::RefreshStorehouse(const std::vector<StorehouseGoodStatus>& goods,
                                                     const StorehouseColonists& colonists, int32_t id,
                                                     TransactionType type) {
  const auto& model = GameOf(*this);
  const auto& storehouses = model.GetSystem<StorehouseSystem>();
  const Entity storehouse = model.GetStorehouseEntityWithPlayerID(id);
  const StorehouseRoom room{storehouses.GetMaxStorageSpace(storehouse), storehouses.GetStorageSpaceLeft(storehouse),
                            type == TransactionType::FISH_MARKET_BUY};
  const auto& helper = HelperOf(*this);
  Storehouse->Show(DrawStorehouse(goods, colonists, room, type),
                   TintOf(model, model.GetSystem<PlayersSystem>().GetPlayerColor(id)),
                   helper.IsPlayerLocalAndHuman(id));
}

void CurrentPlayerPanelController::SetCoins(int32_t value) {
  coins = value;
  Coins->SetText(std::to_string(coins));
}

void CurrentPlayerPanelController::SetAdditionalCoins(int32_t additional) {
  AdditionalCoins->GetNode().SetActive(additional != 0);
  if (additional == 0) return;
  // In team play, the partner pays the coins that the player lacks.
  const int32_t partnersPart = IsTeamPlay(GameOf(*this)) && additional < -coins ? additional + coins : 0;
  const int32_t own = additional - partnersPart;
  std::string text = own == 0 ? "" : fmt::format("{}{}", own > 0 ? "+" : "−", std::abs(own));
  if (partnersPart != 0) {
    const auto& players = GameOf(*this).GetSystem<PlayersSystem>();
    const auto partner = players.GetPlayerColor(players.GetPartnersId(playerId));
    text += fmt::format(" {}−{}", FigureInText("PlayerSign", partner, true), -partnersPart);
  }
  AdditionalCoins->SetText(text);
  AdditionalCoins->SetColor(additional > 0 ? look::Gain : look::Loss);
}

void CurrentPlayerPanelController::showColors(const PlayerSummary& summary) {
  Glow->SetColor(summary.Tint);
  Confirm->SetPlayerColor(summary.Tint);
  const Color32 partners = EnumsLogic::GetPartnerGroupColor32(summary.Color);
  TeamIcon->SetColor(ColorExtender::FromBytes(partners.R, partners.G, partners.B));
}

bool CurrentPlayerPanelController::isCovered() const {
  const auto* windows = GetNode().FindAbove<ViewControllersManager>();
  return windows && windows->IsCovered();
}

/// Whether the gamepad's button has to be held to confirm, as at the end of a turn, which mustn't be ended by accident.
bool CurrentPlayerPanelController::waitsForHold() const {
  return GameOf(*this).Expects<ConfirmEndTurnE>(playerId) && !isCastleSelected;
}

/// Whether the player skips something by holding the gamepad's button, because there is nothing to confirm.
bool CurrentPlayerPanelController::waitsForSkip() const {
  return Skip->GetNode().IsActive() && !Confirm->IsCustomInteractable();
}

void CurrentPlayerPanelController::onButtonDown(ActionType action, int /*controllerId*/) {
  if (isCovered()) return;
  if (action == ActionType::RightStickPressed && CanMaximize()) ConfirmAction();
  if (action != ActionType::Next) return;
  isHoldPressed = waitsForHold() || waitsForSkip();
  if (!isHoldPressed) ConfirmAction();
}

void CurrentPlayerPanelController::onButtonHeld(ActionType action, int /*controllerId*/) {
  // Ignores a press that began with the confirmation of the previous step.
  if (isCovered() || !isHoldPressed || action != ActionType::Next) return;
  if (waitsForHold()) {
    hold(ConfirmHold, OnConfirmTurnClicked);
  } else if (waitsForSkip()) {
    hold(SkipHold, OnSkipClicked);
  }
}

void CurrentPlayerPanelController::onButtonUp(ActionType action, int /*controllerId*/) {
  if (action != ActionType::Next || isCovered()) return;
  if (isHoldPressed && (waitsForHold() || waitsForSkip())) {
    auto& hint = GetNode().FindAbove<ViewControllersManager>()->HintController();
    const std::string howToHold = LanguageManager::GetLocalized("LKey_Tutorial_HoldA");
    // The hint bar is empty while a window shows a text of its own. In that case, the bar only tells how to hold the
    // button.
    const bool isSilent = hint.GetHintText().empty();
    if (isSilent) hint.Setup(howToHold, {});
    hint.Show();
    if (!isSilent) hint.ShowWarning(howToHold);
  }
  resetHold();
}

void CurrentPlayerPanelController::hold(engine::Ref<engine::PictureView>& fill, engine::Event<void()>& completed) {
  heldFor += GetScene().GetClock().Delta();
  heldFrame = GetScene().GetClock().Frame();
  fill->SetFillAmount(static_cast<float>(std::min(heldFor / HoldTime, 1.0)));
  if (heldFor < HoldTime) return;
  resetHold();
  isHoldPressed = false;
  completed();
}

void CurrentPlayerPanelController::resetHold() {
  heldFor = 0;
  ConfirmHold->SetFillAmount(0);
  SkipHold->SetFillAmount(0);
}

void CurrentPlayerPanelController::OnUpdate() {
  // If events of the held button were missed, because of a pop-up for example, the hold begins anew.
  if (heldFor > 0 && GetScene().GetClock().Frame() > heldFrame + 1) resetHold();
}

engine::Node* CurrentPlayerPanelController::GetPreafectusIcon(int32_t player) const {
  return player == playerId ? &PraefectusIcon->GetNode() : nullptr;
}

}  // namespace game
