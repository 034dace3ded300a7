#pragma once

#include <vector>

#include "engine/interface/Control.h"
#include "engine/interface/Graphic.h"

namespace game {

/// All graphics that a control is made of. They show its state together.
class GraphicsContent {
public:
  bool IsEmpty() const { return graphics.empty(); }
  /// Those on the node and on the active ones below it, but for the excluded ones and a toggle's check mark.
  void Gather(const engine::Node& node, const std::vector<engine::Ref<engine::Graphic>>& excluded = {});
  engine::Graphic* FirstEnabled() const;
  void Tint(const glm::vec4& color, double seconds) const;

private:
  std::vector<engine::Ref<engine::Graphic>> graphics;
};

/// The colour of the graphics in that state. Selected ones look as they were drawn.
glm::vec4 ContentColor(const engine::ControlColors& colors, engine::ControlState state);

/// A control whose colours reach all its graphics.
template <typename Base>
class WithGraphicsContent : public Base {
public:
  /// These keep their colours. To be filled in before the control is seen.
  std::vector<engine::Ref<engine::Graphic>> ExcludedGraphics;

  /// Children have come or gone.
  void RefreshGraphics() {
    content.Gather(this->GetNode(), ExcludedGraphics);
    this->RefreshState(true);
  }

protected:
  void ShowState(engine::ControlState state, bool instant) override {
    gatherOnce();
    if (!this->Target()) {
      // The control shows its state again, with a target.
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
