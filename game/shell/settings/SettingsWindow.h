#pragma once

#include <cstdint>
#include <utility>
#include <vector>

#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "engine/interface/Slider.h"
#include "engine/interface/Toggle.h"
#include "game/foundation/Setting.h"
#include "game/shell/menu/MainMenuWindowTemplate_core.h"

namespace game {

enum class Language : int32_t;

/// Shows the user's settings and writes each change back at once.
class SettingsWindow : public MainMenuWindowTemplate_core {
public:
  // Binds a control to a setting.
  void Bind(engine::Toggle& toggle, Setting<bool>& setting) { toggles.emplace_back(toggle, &setting); }
  void Bind(engine::Slider& slider, Setting<float>& setting) { sliders.emplace_back(slider, &setting); }

  engine::Ref<engine::Slider> SoundFxSlider;
  /// The scale of the interface, from small to large.
  engine::Ref<engine::Slider> UiScalingSlider;
  float UiScaleMaximumModifier = 1.2f;

  /// A setting with a window of its own: the button that opens the window, and the text that shows the present value.
  struct Entry {
    engine::Ref<engine::Button> Button;
    engine::Ref<engine::Label> Value;
    engine::Ref<MainMenuWindowTemplate_core> Window;
  };
  Entry Language;
  Entry Resolution;
  Entry HotKeys;
  engine::Ref<engine::Button> DiagnosticDataInfoButton;
  engine::Ref<engine::Button> AnalyticsInfoButton;

  // The view of the board. During a game, a change is applied when this window closes, because the game has to be
  // loaded again.
  engine::Ref<engine::Toggle> TopdownToggle;
  engine::Ref<engine::Toggle> PerspectiveToggle;
  engine::Ref<engine::Toggle> Colonist3DToggle;
  engine::Ref<engine::Toggle> ColonistStandardToggle;
  engine::Ref<engine::Node> PerspectiveColonistTypeContent;

protected:
  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;

private:
  void updateControls();
  void openFrom(const Entry& entry);
  engine::Routine playTestSound();
  engine::Routine scaleWhenLetGo();
  float smallestModifier() const;
  void applyInterfaceScale();
  void applyView();

  std::vector<std::pair<engine::Ref<engine::Toggle>, Setting<bool>*>> toggles;
  std::vector<std::pair<engine::Ref<engine::Slider>, Setting<float>*>> sliders;
  engine::RoutineHandle testSound;
  engine::RoutineHandle scaling;
  bool enable3DView = true;
  bool requireCanvasRefresh = false;
};

}  // namespace game
