#pragma once

#include <vector>

#include "game/gameplay/controller/windows/ISelectSingleGoodWindow.h"
#include "game/gameplay/goods/GoodToggle.h"

namespace engine {
class ToggleGroup;
}

namespace game {

/// The window in which the player chooses one of several goods, to gain it or to pay with it.
class SelectSingleGoodWindow : public ISelectSingleGoodWindow {
public:
  // Parts, which are set when the view is built.
  engine::Ref<TextWithIcon> Header;
  engine::Ref<TextWithIcon> Description;
  engine::Ref<engine::Node> Goods;

  void SetupAsSelectGoodToPay(const std::vector<GoodType>& goodsToPay, const GoodsArray& playerGoods) override;
  void SetupAsFishMarketAction(const std::vector<GoodTypeWithQuantity>& offer, bool isPrefect) override;
  void SetupAsFreeGoodChoice(const std::vector<GoodTypeWithQuantity>& offer, const std::string& province) override;
  void Setup(const std::vector<GoodTypeWithQuantity>& offer, ForumTileType tile) override;
  GoodType CurrentSelectedGood() const override { return selected.GoodType; }
  int32_t GetSelectedGoodQuantity() const override { return selected.Quantity; }
  UnconfirmedChoice GetChoice() const override;
  void ChooseAgain(const UnconfirmedChoice& choice) override;

private:
  void show(std::string_view icon, const std::string& title, std::string_view descriptionKey,
            const std::vector<GoodTypeWithQuantity>& offer);
  void addGood(const GoodTypeWithQuantity& good, size_t count, engine::ToggleGroup& group);
  void onToggled(const GoodTypeWithQuantity& good, bool on);

  std::vector<engine::Ref<GoodToggle>> toggles;
  GoodTypeWithQuantity selected{GoodType::NONE, 0};
};

void AddSelectSingleGoodWindow(engine::Node& screen);

}  // namespace game
