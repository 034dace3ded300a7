#pragma once

#include <deque>
#include <functional>
#include <initializer_list>
#include <string_view>
#include <typeinfo>

#include "engine/interface/Button.h"
#include "engine/interface/ElementGroup.h"
#include "engine/motion/Motion.h"
#include "game/localization/TextWithIcon_Core.h"
#include "game/windows/controls/buttons/UIOnClickEventDetector.h"
#include "game/windows/input/SelectableComponent.h"
#include "game/windows/input/WindowCover.h"

namespace game {

/// A window that lies over everything else until the user has answered it. There is one pop-up of each class. It is
/// built at the first request and used again. If it is already visible, a new request waits until it has been closed,
/// so that no question is lost or gets the answer to another one.
class PopUpWindow : public engine::Element, public WindowCover {
public:
  /// The path of the templates of all pop-ups.
  static constexpr std::string_view pathToPopUpPrefabs = "Prefabs/UI Prefabs/Menu/Popups Prefabs/";
  static constexpr std::string_view DefaultConfirmLocalizationKey = "Core_OK";
  static constexpr std::string_view DefaultCancelLocalizationKey = "Core_Cancel";
  static constexpr std::string_view DefaultDeleteLocalizationKey = "Core_Remove";
  static constexpr std::string_view DefaultBackLocalizationKey = "Core_Back";
  static constexpr std::string_view DefaultPlayLocalizationKey = "Core_Play";
  static constexpr std::string_view DefaultContinueLocalizationKey = "Core_Continue";
  /// The middle of the canvas, as a part of its size.
  static constexpr glm::vec2 DefaultAnchorPosition{0.5f, 0.5f};

  using ConfirmHandler = std::function<void(bool userConfirmedAction)>;
  using CloseHandler = std::function<void()>;

  // The parts of the pop-up, which its builder sets. Each may be missing.
  /// The frame, which grows and shrinks.
  engine::Ref<engine::Node> MainWindow;
  engine::Ref<TextWithIcon_Core> TitleLabel;
  engine::Ref<engine::Node> TitleContainer;
  engine::Ref<TextWithIcon_Core> MessageLabel;
  engine::Ref<engine::Button> CancelButton;
  engine::Ref<engine::Button> ConfirmButton;
  engine::Ref<UIOnClickEventDetector> BackgroundClickDetector;
  /// The node that dims everything behind the pop-up.
  engine::Ref<engine::Node> Background;

  bool InterpretBackgroundClickAsCancel = true;
  /// Whether the pop-up makes no sound when it opens and closes. Its buttons then have their usual click.
  bool SilencePopUp = false;
  bool RespectSafeArea = true;
  /// Whether the pop-up is opaque at once when it opens, so that nothing behind it shines through.
  bool AppearsAtOnce = false;
  float InitialScale = 0.1f;

  /// Whether the pop-up is seen, from the beginning of its opening to the end of its closing.
  bool IsVisbile() const { return phase != Phase::Hidden; }  // Misspelt: IsVisible.
  bool ProceedingHideAnimation() const { return phase == Phase::Closing; }
  /// Leaves the sound out when the pop-up opens the next time.
  void SilenceOnce() { silenceOnce = true; }
  /// The component that is to be selected after the answer, or null.
  SelectableComponent* LastSelected() const { return lastSelected.Get(); }

  virtual void Close();
  virtual void OnConfirmButtonClicked() { answer(true); }
  virtual void OnCancelButtonClicked() { answer(false); }

  static bool IsAnyPopupInstanceVisible() { return GetFirstActivePopupInstance() != nullptr; }
  /// The visible pop-up that was opened last, or null.
  static PopUpWindow* GetFirstActivePopupInstance(std::initializer_list<const PopUpWindow*> exceptions = {});

  bool CoversWindows() const override { return IsVisbile(); }
  bool KeepsSelectionFrom(SelectableComponent* wanted) override;

protected:
  void OnCreated() override;
  void OnEnabled() override;

  /// The pop-up of exactly this class. Null before the first request.
  template <typename T>
  static T* live() {
    return static_cast<T*>(find(typeid(T)));
  }
  /// The pop-up of exactly this class. It is built from its template if there is none yet.
  template <typename T>
  static T& instance(std::string_view templateName) {
    if (T* existing = live<T>()) return *existing;
    build(templateName);
    return *live<T>();
  }

  /// Calls `show` when this pop-up is free: now, or after the earlier requests have been answered.
  void showWhenFree(std::function<void()> show);
  /// Calls `show` before all waiting requests. If the pop-up is visible, it closes first, and shows its present
  /// contents again afterwards.
  void showFirst(std::function<void()> show);
  /// Opens the pop-up. Each handler is called once at most.
  void showWindow(const glm::vec2& anchoredPosition = DefaultAnchorPosition, ConfirmHandler onConfirmOption = {},
                  CloseHandler onClose = {});
  virtual void answer(bool confirmed);
  /// Sets title and message. Empty ones are hidden.
  void showTexts(const std::string& title, const std::string& message);

  /// Selects the cancel button, so that nobody confirms by accident.
  virtual void SelectDefaultSelectable();
  virtual void OnShowAnimationEnded() {}
  virtual void onStartedClosing() {}
  virtual void onButtonDown(ActionType action);

  engine::Ref<SelectableComponent> lastSelected;

private:
  enum class Phase { Hidden, Opening, Open, Closing };

  /// Whether the pop-up waits for an answer, or is about to.
  bool isOpen() const { return phase == Phase::Opening || phase == Phase::Open; }

  static PopUpWindow* find(const std::type_info& type);
  static void build(std::string_view templateName);

  void showNext(std::function<void()> show);
  void comeToFront();
  void returnSelection() const;
  engine::Routine showWindowAnimation(glm::vec2 anchoredPosition);
  engine::Routine closeWindowAnimation();
  void playSound(std::string_view sound) const;
  void scaleFrame(float from, float to, engine::Ease curve);
  engine::Motion fadeTo(float alpha);

  engine::Ref<engine::ElementGroup> group;
  engine::RoutineHandle animation;
  engine::Ref<SelectableComponent> selectedBefore;
  Phase phase = Phase::Hidden;
  /// Whether the handlers of an answer are being called. Meanwhile they can select something behind the pop-up.
  bool answering = false;
  bool silenceOnce = false;
  ConfirmHandler confirmHandler;
  CloseHandler closeHandler;
  /// The request that is shown now. A call shows it again.
  std::function<void()> showAgain;
  std::deque<std::function<void()>> waiting;
};

}  // namespace game
