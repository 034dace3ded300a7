#pragma once

#include "engine/interface/ClipView.h"

namespace game {

/// Short animations that lie over a city or the sign of a province, and leave nothing behind. A new one takes the place
/// of the one before.
class CityAnimationController : public engine::Element {
public:
  void StartBuildAnimation() { play("build"); }
  void StartProductionAnimation() { play("city_production"); }
  /// One horn calls land colonists or sea colonists, two call both.
  void StartRecruitAnimation(bool ofBothKinds) { play(ofBothKinds ? "recruit_2" : "recruit_1"); }

protected:
  void OnCreated() override;

private:
  void play(std::string_view clip);

  engine::Ref<engine::ClipView> figure;
};

}  // namespace game
