#include "game/gameplay/board/places/SeaStartingPlace.h"

#include "game/gameplay/board/BoardTags.h"
#include "game/gameplay/board/places/PlaceParts.h"
#include "game/gameplay/controller/GameOfScene.h"
#include "game/gameplay/controller/GameplayHelper.h"
#include "game/rules/board/TradingPostSystem.h"
#include "game/rules/model/ReadableGame.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

constexpr float Size = 96;
// The sign for the points of a trading post, at its lower right corner.
constexpr float PointsSize = 42;
constexpr glm::vec2 PointsPlace(34, -34);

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

/// A trading post. Its laurel stands for the points that it gives to players who have a colonist there. It becomes a
/// tick when the local player has one.
class TradingPostView : public PlaceWithoutHouses {
public:
  engine::Ref<engine::PictureView> Points;

  void Refresh(const ReadableGame& model) override {
    PlaceView::Refresh(model);
    const int32_t player = HelperOf(*this).GetLastLocalAndHumanOrReplayRequester();
    const bool isOwned = model.GetSystem<TradingPostSystem>().HasPlayerColonistInTradingPost(Place, player);
    Points->SetPicture(isOwned ? "ic_check" : "ic_laurel");
  }
};

template <typename View>
View& add(engine::Node& layer, Entity entity, std::string_view name) {
  auto& view = look::AddBox(layer, std::string(name), glm::vec2(Size)).GetNode().Add<View>();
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
  auto& view = add<PlaceWithoutHouses>(layer, tag.Entity, tag.GetNode().Name);
  view.CanBeChosen = tag.IsSelectAvailable();
  addBody(view, "button_round");
  addBody(view, "ic_harbour");
  return view;
}

PlaceView& AddTradingPost(engine::Node& layer, Entity post, std::string_view name, TradingPostType type) {
  auto& view = add<TradingPostView>(layer, post, name);
  addBody(view, type == TradingPostType::Gold ? "ic_tradingpost_gold" : "ic_tradingpost");
  view.Points = AddPart(view.Body->GetNode(), "Points", "ic_laurel", glm::vec2(PointsSize), PointsPlace);
  return view;
}

}  // namespace game
