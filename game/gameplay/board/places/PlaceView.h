#pragma once

#include "engine/interface/ElementGroup.h"
#include "engine/interface/Handlers.h"
#include "game/gameplay/board/colonists/ColonistHolder.h"
#include "game/gameplay/controller/board/ICityElementBase.h"

namespace game {

/// A place where colonists stand: a city, a starting place at sea or a trading post.
class PlaceView : public engine::Element,
                  public engine::PointerEnterHandler,
                  public engine::PointerExitHandler,
                  public ICityElementBase {
public:
  Entity Place;
  engine::Ref<engine::PictureView> Glow;
  engine::Ref<engine::PictureView> Ring;
  /// The part that ShadeOff makes transparent.
  engine::Ref<engine::ElementGroup> Body;
  /// The column above the place. It contains the land colonists, and in cities the houses.
  engine::Ref<engine::Node> Above;
  /// The column below the place. It contains the ships.
  engine::Ref<engine::Node> Below;
  engine::Ref<ColonistHolder> Land;
  engine::Ref<ColonistHolder> Sea;
  /// Pieces for the colonists that the player is about to buy here, one for each kind.
  engine::Ref<engine::Node> PlannedColonists;

  virtual void Refresh(const ReadableGame& model);
  /// Whether the player can ever choose this place.
  bool CanBeChosen = true;

  bool IsAvailable() const { return isAvailable; }
  bool IsSelected() const { return isSelected; }
  /// Hides one colonist of a player until the animation of the colonist's move arrives here.
  void SetIncomingColonist(int32_t playerId, ColonistType type);
  void ResetIncomingColonist() { incomingPlayer = -1; }

  void OnPointerEnter(engine::Pointer&) override { answerPointer(true); }
  void OnPointerExit(engine::Pointer&) override { answerPointer(false); }

  void SetSelected(bool selected) override;
  void EnableSelectionAnimation(bool enabled) override;
  void SetAsAvailableToSelect(bool available) override;
  void SetViewAsAvailable(bool) override {}
  void ShowGlow(int32_t playerId, bool withGlowOnColonists) override;
  void ResetGlow() override;
  void ShadeOff(bool shaded) override { ShadeOffWithoutHouses(shaded); }
  void ShadeOffWithoutHouses(bool shaded) override;
  void PulseCity() override;
  void CantBuildGlow() override;

  void AddBoughtColonist(int32_t playerId, ColonistType type) override;
  void ResetBoughtColonist(int32_t playerId, ColonistType type) override;
  void AnimateBuyColonists(int32_t playerId, std::function<void()> finished) override;

private:
  void refreshGlow();
  float size() const;
  void fadeGlow(const glm::vec4& color);
  void answerPointer(bool pointedAt);
  void showPlannedColonists(const ReadableGame& model);

  bool isAvailable = false;
  bool isSelected = false;
  bool isPointedAt = false;
  /// The colour that the glow has or is taking on.
  glm::vec4 glow{0};
  int32_t incomingPlayer = -1;
  ColonistType incomingType{};
  int32_t buyer = -1;
  int32_t boughtLand = 0;
  int32_t boughtSea = 0;
};

/// Adds the parts that all kinds of places have. The caller then adds the picture in the middle to Body. `size` is the
/// width of that picture in units of the canvas.
void FurnishPlace(PlaceView& view, Entity place, float size);

}  // namespace game
