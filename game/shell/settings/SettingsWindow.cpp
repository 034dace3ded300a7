/*
 * Connects the controls of the settings window with the stored preferences. OnCreated adds the
 * listeners once, and OnEnabled loads the present values quietly, so that loading doesn't write
 * them back. Most changes are stored at once, but two have effects that wait: a new interface
 * scale reaches the canvases when the slider is released or the window closes, and a new board
 * view is held in enable3DView until OnDisabled compares it with the preference.
 */
#include "game/shell/settings/SettingsWindow.h"

#include <algorithm>
#include <cmath>

#include "game/foundation/GlobalPrefsExtensions.h"
#include "game/foundation/GlobalPrefs_core.h"
#include "game/services/media/FxSingleton_core.h"
#include "game/services/texts/FillText.h"
#include "game/services/texts/LanguageManager.h"
#include "game/shell/ProgramWindow.h"
#include "game/shell/loading/GameDataManager_core.h"
#include "game/shell/loading/SceneLoader_core.h"
#include "game/windows/popups/PopUpWindowWithMessage.h"
#include "game/windows/screen/MainCanvasManager.h"

namespace game {

namespace {

constexpr double TestSoundDelay = 0.1;
/// The smallest scale of the interface that can be chosen if no MainCanvasManager computes it.
constexpr float UsualSmallestModifier = 0.5f;

/// Switches one of two toggles on, and the other one off.
void choose(const engine::Ref<engine::Toggle>& first, const engine::Ref<engine::Toggle>& second, bool isFirst) {
  (isFirst ? first : second)->SetOnQuietly(true);
  (isFirst ? second : first)->SetOnQuietly(false);
}

}  // namespace

void SettingsWindow::OnCreated() {
  MainMenuWindowTemplate_core::OnCreated();
  for (const auto& [toggle, setting] : toggles) {
    // Copies the pointer to the setting, so the listener doesn't depend on the vector's element
    // staying in place.
    Listen(toggle->Changed, [setting = setting](bool on) { setting->Set(on); });
  }
  for (const auto& [slider, setting] : sliders) {
    Listen(slider->Changed, [setting = setting](float value) { setting->Set(value); });
  }
  // Each change cancels the sound still waiting, so dragging the slider gives one sound after it
  // rests, not a series of them.
  Listen(SoundFxSlider->Changed, [this](float) {
    testSound.Stop();
    StartRoutine(playTestSound(), testSound);
  });
  Listen(UiScalingSlider->Changed, [this](float part) {
    // The slider runs from UiScaleMaximumModifier at 0 to the smallest modifier at 1. With 1.2 and
    // 0.5, a part of 0.5 stores 0.85.
    GlobalPrefs_core::Instance().UIScaleModifer.Set(std::lerp(UiScaleMaximumModifier, smallestModifier(), part));
    requireCanvasRefresh = true;
    scaling.Stop();
    StartRoutine(scaleWhenLetGo(), scaling);
  });

  // The entries are members, so their addresses stay valid in the listeners. Resolution has no
  // button where the platform doesn't allow a change.
  for (const Entry* entry : {&Language, &Resolution, &HotKeys}) {
    if (entry->Button) Listen(entry->Button->Clicked, [this, entry] { openFrom(*entry); });
  }
  Listen(DiagnosticDataInfoButton->Clicked, &PopUpWindowWithMessage::ShowDiagnosticDataInfoPopUp);
  Listen(AnalyticsInfoButton->Clicked, &PopUpWindowWithMessage::ShowAnalyticscDataInfoPopUp);

  auto& colonists = GlobalPrefsExtensions::Instance().PerspectiveColonistType;
  // Only the toggle that goes on writes the setting; the one that goes off at the same time is
  // ignored.
  Listen(Colonist3DToggle->Changed, [&colonists](bool on) {
    if (on) colonists.Set(PerspectiveColonistType::Meeple3D);
  });
  Listen(ColonistStandardToggle->Changed, [&colonists](bool on) {
    if (on) colonists.Set(PerspectiveColonistType::Standard);
  });
  // Changes only the local choice and the visible options. The preference keeps its old value for
  // the comparison in OnDisabled.
  Listen(PerspectiveToggle->Changed, [this](bool on) {
    enable3DView = on;
    PerspectiveColonistTypeContent->SetActive(on);
  });
}

void SettingsWindow::OnEnabled() {
  updateControls();
  MainMenuWindowTemplate_core::OnEnabled();
}

/// Lets the controls show the settings, without raising the controls' events.
void SettingsWindow::updateControls() {
  auto& prefs = GlobalPrefs_core::Instance();
  for (const auto& [toggle, setting] : toggles) toggle->SetOnQuietly(setting->Get());
  for (const auto& [slider, setting] : sliders) slider->SetValueQuietly(setting->Get());
  // Reverses the interpolation of the slider's listener: 0.85 gives (0.85 - 1.2) / (0.5 - 1.2) =
  // 0.5. Equal limits would divide by zero, so they give 0, and a stored scale outside the limits
  // is clamped to an end of the slider.
  const float range = smallestModifier() - UiScaleMaximumModifier;
  const float part = range == 0 ? 0 : (prefs.UIScaleModifer.Get() - UiScaleMaximumModifier) / range;
  UiScalingSlider->SetValueQuietly(std::clamp(part, 0.f, 1.f));

  Language.Value->SetText(LanguageManager::GetLanguageNativeName(prefs.Language()));
  if (Resolution.Value) {
    const auto size = GetScene().Service<ProgramWindow>().Size();
    Resolution.Value->SetText(fmt::format("{} × {}", size.x, size.y));
  }

  enable3DView = prefs.Enable3DView.Get();
  choose(PerspectiveToggle, TopdownToggle, enable3DView);
  PerspectiveColonistTypeContent->SetActive(enable3DView);
  const auto colonists = GlobalPrefsExtensions::Instance().PerspectiveColonistType.Get();
  choose(ColonistStandardToggle, Colonist3DToggle, colonists == PerspectiveColonistType::Standard);
}

void SettingsWindow::openFrom(const Entry& entry) {
  RememberSelection(*entry.Button);
  SwitchToWindow(entry.Window.Get());
}

engine::Routine SettingsWindow::playTestSound() {
  co_await engine::Seconds(TestSoundDelay);
  FxSingleton_core::Instance().PlayFx(SoundType::Click);
}

/// Applies the scale when the slider is released. If the scale changed earlier, the slider would move away from under
/// the finger.
engine::Routine SettingsWindow::scaleWhenLetGo() {
  auto free = engine::Until([this] { return UiScalingSlider->State() != engine::ControlState::Pressed; });
  co_await free;
  applyInterfaceScale();
}

// Divides the least height the canvas allows by its reference height at scale 1, so 540 of 1080
// would give 0.5.
float SettingsWindow::smallestModifier() const {
  const auto* canvas = GetNode().FindAbove<MainCanvasManager>();
  if (!canvas) return UsualSmallestModifier;
  return canvas->GetMinimalCustomHeight() / canvas->GetReferenceResolution(1).y;
}

// Closing doesn't wait for the slider's routine, so a scale still pending is applied here.
void SettingsWindow::OnDisabled() {
  applyInterfaceScale();
  if (GlobalPrefs_core::Instance().Enable3DView.Get() != enable3DView) applyView();
}

void SettingsWindow::applyInterfaceScale() {
  // Clears the flag while reading it, so the routine and the closing window can both call this,
  // and one change refreshes the canvases once.
  if (!std::exchange(requireCanvasRefresh, false)) return;
  for (auto* canvas : GetScene().FindAll<MainCanvasManager>(engine::Search::All)) canvas->RequestRefresh();
}

void SettingsWindow::applyView() {
  // Keeps a copy of the chosen view, because the answer may come after updateControls has reset
  // enable3DView from the preference. If the user declines, nothing is stored.
  const auto store = [view = enable3DView] { GlobalPrefs_core::Instance().Enable3DView.Set(view); };
  // The navigator still names this window if the whole scene ends, for example with the program. Then there is no game
  // to load again, and nobody to ask.
  const bool isSceneEnding = Navigator && Navigator->CurrentlyOpenedWindow() == this;
  if (context() != MenuContext::Gameplay || isSceneEnding) return store();
  const bool isTutorial = GameDataManager_core::IsTutorialOpen();
  const auto change = engine::BoundTo(*this, [this, store, isTutorial](bool confirmed) {
    if (!confirmed) return;
    store();
    if (isTutorial) return Navigator->OnTutorialRequested();
    // Saves the game first, because it is then loaded from its last save.
    if (!GameDataManager_core::MakeAutoSaveSync()) return;
    // Has to be set before the reload, so that the loaded game doesn't show its last moves again.
    SceneLoader_core::AreLastMovesKnown = true;
    SceneLoader_core::Instance().ReloadGameplayScene();
  });
  PopUpWindowWithMessage::Instance().Show(
      Translate(isTutorial ? "LKey_RestartTutorial" : "LKey_ChenageModeConfirmation"), change,
      {.Title = Translate("LKey_ChangeMode"),
       .ConfirmKey = "LKey_Core_Confirm",
       .ConfrimButtonColor = PositiveConfrimButtonColor});
}

}  // namespace game
