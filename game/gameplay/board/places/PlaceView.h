#pragma once

#include <glm/vec4.hpp>
#include <optional>

#include "engine/interface/ElementGroup.h"
#include "engine/interface/Handlers.h"
#include "game/gameplay/board/colonists/ColonistHolder.h"
#include "game/gameplay/controller/board/ICityElementBase.h"

namespace game {

/// A place where colonists stand: a city, a start at sea or a trading post.
class PlaceView : public engine::Element,
                  public engine::PointerEnterHandler,
                  public engine::PointerExitHandler,
                  public engine::PointerClickHandler,
                  public ICityElementBase {
public:
  Entity Place;
  engine::Ref<engine::PictureView> Glow;
  engine::Ref<engine::PictureView> Ring;
  /// What is greyed when it is of no use now.
  engine::Ref<engine::ElementGroup> Body;
  /// Above and below the place: what belongs to it stands in these columns.
  engine::Ref<engine::Node> Above;
  engine::Ref<engine::Node> Below;
  engine::Ref<ColonistHolder> Land;
  engine::Ref<ColonistHolder> Sea;
  /// One piece for each kind that the player is about to place here.
  engine::Ref<engine::Node> Bought;

  virtual void Refresh(const ReadableGame& model);
  bool IsAvailable() const { return isAvailable; }
  bool IsSelected() const { return isSelected; }
  /// A piece of that player is on its way: he is not seen here before it arrives.
  void SetIncomingColonist(int32_t playerId, ColonistType type);
  void ResetIncomingColonist() { incomingPlayer = -1; }
  /// Glows in that colour, if any, unless the player can choose it.
  void SetMark(const std::optional<glm::vec4>& tint);
  bool IsMarked() const { return mark.has_value(); }

  /// A line that ends here is under the pointer, and can be chosen.
  void SetLineOffered(bool offered);

  /// Which of his colonists here the player has clicked on. NoType where he clicked on the place.
  ColonistType ClickedColonist() const { return clickedColonist; }

  void OnPointerEnter(engine::Pointer&) override { answerPointer(true); }
  void OnPointerExit(engine::Pointer&) override { answerPointer(false); }
  void OnPointerClick(engine::Pointer& pointer) override;

  void SetSelected(bool selected) override;
  void EnableSelectionAnimation(bool enabled) override;
  void SetAsAvailableToSelect(bool available) override;
  void SetViewAsAvailable(bool available) override { ShadeOff(!available); }
  void ShowGlow(int32_t playerId, bool withGlowOnColonists) override;
  void ResetGlow() override;
  void ShadeOff(bool shaded) override;
  /// Houses stand beside what is greyed.
  void ShadeOffWithoutHouses(bool shaded) override { ShadeOff(shaded); }
  void PulseCity() override;
  void CantBuildGlow() override;

  void AddBoughtColonist(int32_t playerId, ColonistType type) override;
  void ResetBoughtColonist(int32_t playerId, ColonistType type) override;
  void AnimateBuyColonists(int32_t playerId, std::function<void()> finished) override;

private:
  void refreshGlow();
  void answerPointer(bool pointedAt);
  void showBought(const ReadableGame& model);

  bool isAvailable = false;
  bool isSelected = false;
  bool isPointedAt = false;
  bool isLineOffered = false;
  std::optional<glm::vec4> mark;
  ColonistType clickedColonist{};
  int32_t incomingPlayer = -1;
  ColonistType incomingType{};
  int32_t buyer = -1;
  int32_t boughtLand = 0;
  int32_t boughtSea = 0;
};

/// Fills in what all places have, with room in the middle for their own picture.
void FurnishPlace(PlaceView& view, Entity place, float size);

}  // namespace game
