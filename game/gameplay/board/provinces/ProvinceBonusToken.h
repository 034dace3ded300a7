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

/// The sign of a province: its name, and what a Prefect gets there now. In small it tells what that will be when the
/// token has been turned.
class ProvinceBonusToken : public engine::Element, public IProvinceBonusToken {
public:
  engine::Ref<engine::Button> Button;
  engine::Ref<engine::ElementGroup> Face;
  engine::Ref<engine::PictureView> Picture;
  engine::Ref<engine::Label> Number;
  engine::Ref<engine::ElementGroup> Back;
  engine::Ref<TextWithIcon_Core> BackText;
  engine::Ref<engine::PictureView> Glow;
  /// Takes the colours of its land from the sign while the province rests.
  engine::Ref<engine::PictureView> Veil;
  engine::Ref<CityAnimationController> Animations;
  /// Where the map has bonus food that goes from province to province.
  engine::Ref<engine::PictureView> Food;

  void SetGoodAndCoins(const GoodTypeWithQuantity& good, int32_t coins);
  /// At once. Nothing happens where that side is up already, or on its way.
  void Swap(bool toCoins);
  /// Turns while the player looks. The call follows when the new side begins to appear.
  void ChangeBonusTokenWithAnim(bool toCoins, std::function<void()> finished);

  /// Whether the bonus food lies here now.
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
  float backAlpha() const;
  float veilAlpha() const;

  GoodTypeWithQuantity good;
  int32_t coins = 0;
  bool showsCoins = false;
  bool glows = false;
  bool isSelected = false;
  engine::RoutineHandle turning;
  std::function<void()> afterTurn;
};

ProvinceBonusToken& AddProvinceBonusToken(engine::Node& signs, const BoardProvince& province);
/// Tells what every Prefect gets on this map besides.
void AddMapBonusToken(engine::Node& signs, const glm::vec2& at, int32_t coins);

}  // namespace game
