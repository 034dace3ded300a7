#pragma once

#include <vector>

#include "engine/interface/Control.h"
#include "engine/interface/Graphic.h"

namespace game {

/// The list of all graphics of a control, which are tinted together.
class GraphicsContent {
public:
  bool IsEmpty() const { return graphics.empty(); }
  /// Collects the graphics on the node and on the active nodes below it, except the excluded ones and the check mark of
  /// a toggle.
  void Gather(const engine::Node& node, const std::vector<engine::Ref<engine::Graphic>>& excluded = {});
  engine::Graphic* FirstEnabled() const;
  void Tint(const glm::vec4& color, double seconds) const;

private:
  std::vector<engine::Ref<engine::Graphic>> graphics;
};

/// The tint of a control's graphics in a state. Selected controls keep the colours of their pictures.
glm::vec4 ContentColor(const engine::ControlColors& colors, engine::ControlState state);

/// A control that tints all its graphics when its state changes, and not only its target graphic.
template <typename Base>
class WithGraphicsContent : public Base {
public:
  /// Graphics that are not tinted. To be set before the control is first shown.
  std::vector<engine::Ref<engine::Graphic>> ExcludedGraphics;

  /// Collects the graphics again. To be called after nodes below the control were added or removed.
  void RefreshGraphics() {
    content.Gather(this->GetNode(), ExcludedGraphics);
    this->RefreshState(true);
  }

protected:
  void ShowState(engine::ControlState state, bool instant) override {
    gatherOnce();
    if (!this->Target()) {
      // SetTarget calls ShowState again.
      if (auto* first = content.FirstEnabled()) this->SetTarget(*first);
      return;
    }
    Base::ShowState(state, instant);
    if (this->GetTransition() == engine::Control::Transition::Tint) tintContent(state, instant);
  }
  void tintContent(engine::ControlState state, bool instant) {
    gatherOnce();
    content.Tint(ContentColor(this->Colors(), state), instant ? 0 : this->Colors().FadeTime);
  }

private:
  void gatherOnce() {
    if (content.IsEmpty()) content.Gather(this->GetNode(), ExcludedGraphics);
  }

  GraphicsContent content;
};

}  // namespace game
