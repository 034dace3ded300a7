#pragma once

#include "engine/interface/Toggle.h"
#include "engine/motion/Motion.h"

namespace engine {

class LayoutElement;

/// A section of a list that is open or shows only its head. In a toggle group, one section is open at a time.
///
/// It stands in a vertical group, has one itself, and cuts off what it does not show with a mask.
class AccordionSection : public Toggle {
public:
  /// What is seen while it is closed.
  float HeadHeight() const { return headHeight; }
  void SetHeadHeight(float value);
  double Duration = 0.3;

protected:
  void OnCreated() override;
  void OnEnabled() override;

private:
  void fold(bool animates);
  LayoutElement& element();
  float openHeight();
  void setHeight(float value);

  float headHeight = 40;
  Motion folding;
};

}  // namespace engine
