#pragma once

#include "engine/interface/ScrollView.h"

namespace game {

/// Takes a scroll view out of service while everything in it is seen at once.
class DisbaleScrollWhenContentFits : public engine::Component {
public:
  /// That of the same node if it is not set.
  engine::Ref<engine::ScrollView> ScrollRect;
  /// So much may stand out.
  float Padding = 0;

  /// Looks again at the end of the frame, when everything has its place.
  void RequestRefresh();

protected:
  void OnCreated() override;

private:
  engine::Routine refresh();
};

}  // namespace game
