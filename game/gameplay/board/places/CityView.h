#pragma once

#include "engine/interface/Label.h"
#include "game/foundation/Enums.h"
#include "game/gameplay/board/places/CityAnimationController.h"
#include "game/gameplay/board/places/CityCost.h"
#include "game/gameplay/board/places/PlaceView.h"

namespace game {

struct CityTag;

/// A city with the good that it produces, the price of a house, and the houses that stand there.
class CityView : public PlaceView {
public:
  engine::Ref<engine::PictureView> Good;
  engine::Ref<engine::Node> Houses;
  /// The parent of the city's name and price. Both are drawn over all pieces on the board, so that they can always be
  /// read.
  engine::Ref<engine::Node> Title;
  engine::Ref<engine::Label> Name;
  /// The colour of the name while the local player has no house here.
  glm::vec4 NameColor{1};
  /// Free space below the city. It is as high as the name and the price, so that ships stand below them.
  engine::Ref<engine::Node> TitleRoom;
  engine::Ref<CityCost> Cost;
  engine::Ref<CityAnimationController> Animations;

  void Refresh(const ReadableGame& model) override;
  void RefreshCost(const ReadableGame& model);

  void ShadeOff(bool shaded) override;
  void ShadeOffWithoutHouses(bool shaded) override;
  void SetViewAsAvailable(bool available) override;
  void CreateTemporaryHouse(PlayerColor color, bool withoutAnimation) override;
  void RemoveDummyHouse() override;
  void PlayOneShotOfBuildingAnimation(int32_t playerId) override;
  void PlayOneShotOfProductionAnimation() override;
  void PlayOneShotOfRecruitAnimation(bool ofBothKinds) override { Animations->StartRecruitAnimation(ofBothKinds); }
  void ResetBuildGlow() override { ResetGlow(); }

  void ShowCost(const CostData& cost) override;
  void SetDefaultCost() override;
  void SetMissing(GoodType good) override { Cost->SetMissing(good); }
  void ResetMissing() override { Cost->ResetMissing(); }
  void AnimateMissing() override { Cost->AnimateMissing(); }

private:
  void showHouses(const ReadableGame& model);
  void showCost(const CostData& cost);
  bool isCostOfUse(const ReadableGame& model) const;
  /// Whether the local player has a house here.
  bool hasOwnHouse(const ReadableGame& model) const;
  std::vector<int32_t> ownersInRow(const ReadableGame& model) const;

  /// What the row of houses shows.
  struct HouseRow {
    std::vector<PlayerColor> Colors = {};
    /// Whether the last house is one that the player is about to build.
    bool IsLastPlanned = false;
    /// Whether each house has its owner's symbol, which helps colour-blind players.
    bool HasSymbols = false;
    friend bool operator==(const HouseRow&, const HouseRow&) = default;
  };
  HouseRow shownHouses;
  /// The colour of a house that the player is about to build here; Invalid for none.
  PlayerColor temporaryHouse = PlayerColor::Invalid;
  bool hasOwnCost = false;
};

/// Adds a city to the node `layer`, and its Title to the node `titles`. The caller puts the city and its Title at the
/// same position.
CityView& AddCityView(engine::Node& layer, engine::Node& titles, const CityTag& city);

}  // namespace game
