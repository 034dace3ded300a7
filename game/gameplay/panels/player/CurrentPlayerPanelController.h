#pragma once

#include <vector>

#include "engine/interface/Label.h"
#include "engine/interface/PictureView.h"
#include "game/gameplay/controller/panels/ICurrentPlayerPanelController.h"
#include "game/gameplay/panels/player/ActionButtonAnimationController.h"
#include "game/gameplay/panels/player/ConfirmButton.h"
#include "game/gameplay/panels/player/PlayerGoodsAnimationManager.h"
#include "game/gameplay/panels/player/PlayerSummaryView.h"
#include "game/gameplay/panels/player/StorehouseView.h"
#include "game/windows/controls/buttons/HoldToPress.h"

namespace game {

struct PlayerSummary;

/// The panel of the player who decides on this device: his counters, his storehouse and the buttons of a turn.
class CurrentPlayerPanelController : public engine::Component,
                                     public ICurrentPlayerPanelController,
                                     public PlayerSummaryView {
public:
  // Parts, which are set when the view is built.
  engine::Ref<engine::Label> AdditionalCoins;
  engine::Ref<engine::PictureView> Glow;
  engine::Ref<StorehouseView> Storehouse;
  engine::Ref<PlayerGoodsAnimationManager> FlyingGoods;
  engine::Ref<ConfirmButton> Confirm;
  engine::Ref<TextTooltipTrigger> ConfirmTooltip;
  engine::Ref<CustomInteractabilityButton_core> Back, Skip;
  engine::Ref<ActionButtonAnimationController> ActionButton;
  /// The counter of cards. A click opens the window with the player's cards.
  engine::Ref<engine::Button> CardsButton;
  engine::Ref<HoldToPress> ConfirmHold, SkipHold;
  /// The ring that shows that the gamepad's button has to be held.
  engine::Ref<engine::Node> ConfirmHoldRing;

  int32_t PlayerId() const { return playerId; }
  /// Whether a window is minimised. The Confirm button and a press of the right stick restore it.
  bool CanMaximize() const { return Confirm->ShownType() == ConfirmButtonType::Maximize; }

  void ConfirmAction() override { OnConfirmTurnClicked(); }
  void SetBackButtonInteractable(bool interactable) override;
  void SetConfirmButtonInteractable(bool interactable) override;
  void SetConfirmButtonStateIcon(ConfirmButtonType type) override;
  void SetConfirmButtonTooltip(ConfirmButtonType type, const std::string& text) override;
  void SetSkipButtonVisible(bool visible) override;

  void Refresh() override;
  void RefreshCurrentPlayerPanel(int32_t playerId, Entity player) override;
  std::vector<StorehouseGoodStatus> GetStorageGoodList(int32_t playerId, Entity storehouse) const override;
  void RefreshStorehouse(const std::vector<StorehouseGoodStatus>& goods, int32_t playerId,
                         TransactionType type) override;
  void RefreshStorehouse(const std::vector<StorehouseGoodStatus>& goods, const StorehouseColonists& colonists,
                         int32_t playerId, TransactionType type) override;
  void SetCoins(int32_t coins) override;
  void SetAdditionalCoins(int32_t additionalCoins) override;
  void AddGoodAnim(GoodType good, const glm::vec3& worldPosition, double time, float startScale,
                   std::function<void()> afterAnimation) override {
    FlyingGoods->Add(good, worldPosition, Storehouse->PlaceOf(good), time, startScale, std::move(afterAnimation));
  }
  void SetRomanCastleSelected(bool selected) override { isCastleSelected = selected; }
  engine::Node* GetLastActionImage() const override { return &LastAction.front()->GetNode(); }
  engine::Node* GetPreafectusIcon(int32_t player) const override;

protected:
  void OnCreated() override;
  void OnEnabled() override;

private:
  void toggleCardsWindow();
  void animateConfirm();
  void showColors(const PlayerSummary& summary);

  void onButtonDown(ActionType action, int controllerId);
  void onButtonHeld(ActionType action, int controllerId);
  void onButtonUp(ActionType action, int controllerId);
  bool isFirstClick(const engine::Button& button);
  bool isCovered() const;
  bool waitsForHold() const;
  bool waitsForTap() const;
  void explainHold();

  /// Whether Confirm shows that a press ends the turn.
  bool isTurnEnding = false;
  int32_t playerId = -1;
  int32_t coins = 0;
  bool isCastleSelected = false;

  /// Whether the gamepad's button is down.
  bool isPressed = false;
  /// The decision for which it was pressed, and the time of the press in seconds.
  Entity pressedFor;
  double pressTime = 0;
  /// The button, Confirm or Skip, whose click counted last, and the real time of the frame that answered this click.
  const engine::Button* clicked = nullptr;
  double answerTime = 0;
  /// The number of the last press on Confirm or Skip, as in Input::PressCount.
  int lastPress = 0;
};

}  // namespace game
