#pragma once

#include "game/gameplay/board/places/CityCost.h"
#include "game/gameplay/board/places/PlaceView.h"

namespace game {

struct CityTag;

/// A city with its good, what a house costs and the houses that stand there.
class CityView : public PlaceView {
public:
  engine::Ref<engine::PictureView> Good;
  engine::Ref<engine::Node> Houses;
  engine::Ref<CityCost> Cost;

  void ShadeOff(bool shaded) override;
  void CreateTemporaryHouse(PlayerColor color, bool groupMode, bool withoutAnimation) override;
  void RemoveDummyHouse() override;
  void PlayOneShotOfBuildingAnimation(int32_t playerId) override;
  void ResetBuildGlow() override { ResetGlow(); }

  void ShowCost(const CostData& cost) override;
  void SetDefaultCost() override;
  void SetMissing(GoodType good) override { Cost->SetMissing(good); }
  void ResetMissing() override { Cost->ResetMissing(); }
  void AnimateMissing() override { Cost->AnimateMissing(); }

protected:
  void show(const GameModel& model) override;

private:
  void showHouses(const GameModel& model);
  bool isCostOfUse(const GameModel& model) const;

  /// A house that the player thinks of.
  PlayerColor temporaryHouse = PlayerColor::Invalid;
  bool hasOwnCost = false;
};

/// Below the board's canvas, in the middle of its place.
CityView& AddCityView(engine::Node& canvas, const CityTag& city);
/// It lies over all that stands on the board, so that it is always read. Answers what is to be placed as the city is.
engine::Node& AddCityName(engine::Node& names, const CityTag& city);

}  // namespace game
