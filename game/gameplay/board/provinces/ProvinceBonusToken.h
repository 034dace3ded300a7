#pragma once

#include "engine/interface/Button.h"
#include "engine/interface/ElementGroup.h"
#include "engine/interface/PictureView.h"
#include "engine/scene/Routine.h"
#include "game/gameplay/board/places/CityAnimationController.h"
#include "game/gameplay/controller/board/IProvinceBonusToken.h"
#include "game/localization/TextWithIcon_Core.h"
#include "game/rules/model/GoodTypeWithQuantity.h"

namespace game {

struct BoardProvince;

/// The sign of a province: its name, and the good or the coins that a Prefect gets there now. The good and the coins
/// are the two sides of a token, which turns when the province produces. A small picture shows the side that is turned
/// away.
class ProvinceBonusToken : public engine::Element, public IProvinceBonusToken {
public:
  engine::Ref<engine::Button> Button;
  engine::Ref<engine::ElementGroup> Face;
  engine::Ref<engine::PictureView> Picture;
  engine::Ref<engine::Label> Number;
  engine::Ref<engine::ElementGroup> Back;
  engine::Ref<TextWithIcon_Core> BackText;
  engine::Ref<engine::PictureView> Glow;
  engine::Ref<CityAnimationController> Animations;
  /// The symbol of the bonus food, which moves from province to province. Null on maps without bonus food.
  engine::Ref<engine::PictureView> Food;

  void SetGoodAndCoins(const GoodTypeWithQuantity& good, int32_t coins);
  /// Turns the token to its coins or its good, without an animation. Does nothing if that side is visible already or is
  /// about to appear.
  void Swap(bool toCoins);
  /// Turns the token to its coins or its good, with an animation. `finished` is called when the new side begins to
  /// appear.
  void ChangeBonusTokenWithAnim(bool toCoins, std::function<void()> finished);

  /// Shows whether the bonus food is in this province now.
  void ShowFood(bool isHere);

  /// Whether the player can choose the province now.
  bool IsAvailable() const { return glows || isSelected; }
  void SetGlowEnabled(bool enabled) override;
  void SetSelectionGlowEnabled(bool enabled) override;

private:
  engine::Routine turn();
  void endTurn();
  void showSides();
  void showGlow();

  GoodTypeWithQuantity good;
  int32_t coins = 0;
  bool showsCoins = false;
  bool glows = false;
  bool isSelected = false;
  engine::RoutineHandle turning;
  std::function<void()> afterTurn;
};

ProvinceBonusToken& AddProvinceBonusToken(engine::Node& signs, const BoardProvince& province);
/// Adds the sign with the coins that every Prefect gets on this map in addition to those of the provinces.
void AddMapBonusToken(engine::Node& signs, const glm::vec2& at, int32_t coins);

}  // namespace game
