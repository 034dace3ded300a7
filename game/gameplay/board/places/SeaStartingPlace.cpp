#include "game/gameplay/board/places/SeaStartingPlace.h"

#include "game/gameplay/board/BoardTags.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

constexpr float Size = 96;

/// A place without houses, production and the purchase of colonists. The functions for these do nothing.
class PlaceWithoutHouses : public PlaceView {
  void CreateTemporaryHouse(PlayerColor, bool) override {}
  void RemoveDummyHouse() override {}
  void ResetBuildGlow() override {}
  void PlayOneShotOfBuildingAnimation(int32_t) override {}
  void PlayOneShotOfProductionAnimation() override {}
  void PlayOneShotOfRecruitAnimation(bool) override {}
  void ShowCost(const CostData&) override {}
  void SetDefaultCost() override {}
  void SetMissing(GoodType) override {}
  void ResetMissing() override {}
  void AnimateMissing() override {}
};

PlaceView& add(engine::Node& layer, Entity entity, std::string_view name) {
  auto& view = look::AddBox(layer, std::string(name), glm::vec2(Size)).GetNode().Add<PlaceWithoutHouses>();
  FurnishPlace(view, entity, Size);
  return view;
}

void addBody(PlaceView& view, std::string_view picture) {
  auto& body = look::AddPicture(view.Body->GetNode(), "Picture", picture);
  body.SetTakesHits(false);
  body.GetRectangle().Stretch();
}

}  // namespace

PlaceView& AddSeaStartingPlace(engine::Node& layer, const SeaStartingPlaceTag& tag) {
  auto& view = add(layer, tag.Entity, tag.GetNode().Name);
  view.CanBeChosen = tag.IsSelectAvailable();
  addBody(view, "button_round");
  addBody(view, "ic_harbour");
  return view;
}

PlaceView& AddTradingPost(engine::Node& layer, Entity post, std::string_view name, TradingPostType type) {
  auto& view = add(layer, post, name);
  addBody(view, type == TradingPostType::Gold ? "ic_tradingpost_gold" : "ic_tradingpost");
  return view;
}

}  // namespace game
