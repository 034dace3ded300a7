#pragma once

#include "engine/interface/ClipView.h"

namespace game {

/// Plays short animations over a city or the sign of a province. A new animation replaces the previous one.
class CityAnimationController : public engine::Element {
public:
  void StartBuildAnimation() { play("build"); }
  void StartProductionAnimation() { play("city_production"); }
  /// Shows two horns for new colonists of both kinds, and one horn for those of one kind.
  void StartRecruitAnimation(bool ofBothKinds) { play(ofBothKinds ? "recruit_2" : "recruit_1"); }

protected:
  void OnCreated() override;

private:
  void play(std::string_view clip);

  engine::Ref<engine::ClipView> figure;
};

}  // namespace game
