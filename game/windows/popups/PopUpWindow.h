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

/// A window that stands over everything else until the user has answered it. There is one of each class; it is built
/// at the first request and used again.
///
/// One that is asked to show something while it shows something else does it afterwards, so that no question is lost or
/// gets the answer to another one.
class PopUpWindow : public engine::Element, public WindowCover {
public:
  /// Where the templates of all pop-ups stand.
  static constexpr std::string_view pathToPopUpPrefabs = "Prefabs/UI Prefabs/Menu/Popups Prefabs/";
  static constexpr std::string_view DefaultConfirmLocalizationKey = "Core_OK";
  static constexpr std::string_view DefaultCancelLocalizationKey = "Core_Cancel";
  static constexpr std::string_view DefaultDeleteLocalizationKey = "Core_Remove";
  static constexpr std::string_view DefaultBackLocalizationKey = "Core_Back";
  static constexpr std::string_view DefaultPlayLocalizationKey = "Core_Play";
  static constexpr std::string_view DefaultContinueLocalizationKey = "Core_Continue";
  /// In parts of the canvas.
  static constexpr glm::vec2 DefaultAnchorPosition{0.5f, 0.5f};

  using ConfirmHandler = std::function<void(bool userConfirmedAction)>;
  using CloseHandler = std::function<void()>;

  // Its parts. All of them may be missing.
  /// The frame, which grows and shrinks.
  engine::Ref<engine::Node> MainWindow;
  engine::Ref<TextWithIcon_Core> TitleLabel;
  engine::Ref<engine::Node> TitleContainer;
  engine::Ref<TextWithIcon_Core> MessageLabel;
  engine::Ref<engine::Button> CancelButton;
  engine::Ref<engine::Button> ConfirmButton;
  engine::Ref<UIOnClickEventDetector> BackgroundClickDetector;
  /// Dims what lies behind.
  engine::Ref<engine::Node> Background;

  bool InterpretBackgroundClickAsCancel = true;
  /// Without the sounds of a pop-up, its buttons click as others do.
  bool SilencePopUp = false;
  bool RespectSafeArea = true;
  /// Nothing of what lies behind is seen while it opens.
  bool AppearsAtOnce = false;
  float InitialScale = 0.1f;

  /// From the beginning of its opening to the end of its closing.
  bool IsVisbile() const { return visible; }
  bool ProceedingHideAnimation() const { return closing; }
  /// The next time it comes without its sound.
  void SilenceOnce() { silenceOnce = true; }
  /// Is selected again after the answer.
  SelectableComponent* LastSelected() const { return lastSelected.Get(); }

  virtual void Close();
  virtual void OnConfirmButtonClicked() { answer(true); }
  virtual void OnCancelButtonClicked() { answer(false); }

  static bool IsAnyPopupInstanceVisible() { return GetFirstActivePopupInstance() != nullptr; }
  /// The foremost visible one: that which was opened last.
  static PopUpWindow* GetFirstActivePopupInstance(std::initializer_list<const PopUpWindow*> exceptions = {});

  bool CoversWindows() const override { return visible; }
  bool KeepsSelectionFrom(SelectableComponent* wanted) override;

protected:
  void OnCreated() override;
  void OnEnabled() override;

  /// The one of exactly that class, none before the first request.
  template <typename T>
  static T* live() {
    return static_cast<T*>(find(typeid(T)));
  }
  /// The same, built from its template if need be.
  template <typename T>
  static T& instance(std::string_view templateName) {
    if (T* existing = live<T>()) return *existing;
    build(templateName);
    return *live<T>();
  }

  /// Runs the call when nothing is shown here: now, or after what is shown has been closed.
  void showWhenFree(std::function<void()> show);
  /// Runs it before all others. What is shown makes way, and comes again afterwards.
  void showFirst(std::function<void()> show);
  /// Opens it. The handlers hear of one answer at most.
  void showWindow(const glm::vec2& anchoredPosition = DefaultAnchorPosition, ConfirmHandler onConfirmOption = {},
                  CloseHandler onClose = {});
  virtual void answer(bool confirmed);
  /// Empty ones take no room.
  void showTexts(const std::string& title, const std::string& message);

  /// Cancel, so that nobody confirms by accident.
  virtual void SelectDefaultSelectable();
  virtual void OnShowAnimationEnded() {}
  virtual void onStartedClosing() {}
  virtual void onButtonDown(ActionType action);

  engine::Ref<SelectableComponent> lastSelected;

private:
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
  bool visible = false;
  bool opening = false;
  bool closing = false;
  /// The answer leads the selection where it wants.
  bool answering = false;
  bool silenceOnce = false;
  ConfirmHandler confirmHandler;
  CloseHandler closeHandler;
  /// Shows again what is shown now.
  std::function<void()> showAgain;
  std::deque<std::function<void()>> waiting;
};

}  // namespace game
