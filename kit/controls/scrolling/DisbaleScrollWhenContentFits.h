#pragma once

#include "engine/interface/ScrollView.h"

namespace game {

/// Disables a scroll view while its whole content is visible.
class DisbaleScrollWhenContentFits : public engine::Component {  // Misspelt: DisableScrollWhenContentFits.
public:
  /// The scroll view. If it isn't set, it's the one on the same node.
  engine::Ref<engine::ScrollView> ScrollRect;
  /// How much higher than the viewport the content may be and still count as visible.
  float Padding = 0;

  /// Checks the size of the content at the end of the frame, after the layout.
  void RequestRefresh();

protected:
  void OnCreated() override;

private:
  engine::Routine refresh();
};

}  // namespace game
