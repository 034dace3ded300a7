#include "game/windows/popups/PopUpWindow.h"

#include <algorithm>

#include "engine/interface/CanvasScaler.h"
#include "engine/interface/Properties.h"
#include "engine/motion/Places.h"
#include "game/foundation/DebugLogger_core.h"
#include "game/services/media/FxSingleton_core.h"
#include "game/windows/controls/buttons/PlaySoundOnClick.h"
#include "game/windows/input/PadlinkDozezInputManager.h"

namespace game {

namespace {

constexpr double AnimationTime = 0.4;

/// All pop-ups of a scene, and the canvas that holds them.
struct PopUps {
  /// All pop-ups, from the one at the back to the one in front.
  std::vector<engine::Ref<PopUpWindow>> All;
  engine::Ref<engine::Node> Canvas;
};

PopUps& popUps() {
  return engine::Scene::Current().Service<PopUps>();
}

}  // namespace

PopUpWindow* PopUpWindow::GetFirstActivePopupInstance(std::initializer_list<const PopUpWindow*> exceptions) {
  const auto& all = popUps().All;
  const auto found = std::find_if(all.rbegin(), all.rend(), [&](const auto& popUp) {
    return popUp && popUp->IsVisbile() && std::ranges::find(exceptions, popUp.Get()) == exceptions.end();
  });
  return found == all.rend() ? nullptr : found->Get();
}

PopUpWindow* PopUpWindow::find(const std::type_info& type) {
  for (const auto& popUp : popUps().All) {
    if (popUp && typeid(*popUp) == type) return popUp.Get();
  }
  return nullptr;
}

void PopUpWindow::build(std::string_view templateName) {
  std::string folder(pathToPopUpPrefabs);
  auto& scene = engine::Scene::Current();
  auto& canvas = popUps().Canvas;
  if (!canvas) canvas = scene.Create(folder + "Pop Up Canvas");

  engine::Node& node = scene.Create(folder.append(templateName), canvas.Get());
  if (node.Find<PopUpWindow>()->RespectSafeArea) node.SetParent(canvas->FindChild("Safe Area"), false);
  node.SetActive(false);
}

void PopUpWindow::OnCreated() {
  group = GetNode().Find<engine::ElementGroup>();
  if (!group) group = GetNode().Add<engine::ElementGroup>();
  group->SetAlpha(0);
  group->SetInteractable(false);
  group->SetBlocksHits(false);

  // Clicks during the opening are ignored: the user may have aimed at something that the pop-up now covers.
  const auto listen = [this](const engine::Ref<engine::Button>& button, void (PopUpWindow::*call)()) {
    if (!button) return;
    Listen(button->Clicked, [this, call] {
      if (phase != Phase::Opening) (this->*call)();
    });
    // The sound of the pop-up takes the place of the button's.
    if (auto* click = button->GetNode().Find<PlaySoundOnClick>()) click->SilentButton = !SilencePopUp;
  };
  listen(ConfirmButton, &PopUpWindow::OnConfirmButtonClicked);
  listen(CancelButton, &PopUpWindow::OnCancelButtonClicked);
  if (BackgroundClickDetector) {
    Listen(BackgroundClickDetector->OnClick, [this](engine::Node&) {
      if (InterpretBackgroundClickAsCancel && phase != Phase::Opening) OnCancelButtonClicked();
    });
  }

  DebugLogger_core::Log("Registered popup instance: " + GetNode().Name);
  comeToFront();
  PadlinkDozezInputManager::Instance().AddCover(*this);
}

void PopUpWindow::comeToFront() {
  auto& [all, canvas] = popUps();
  std::erase_if(all, [this](const auto& other) { return !other || other == this; });
  all.emplace_back(*this);
  for (engine::Node* node = &GetNode(); node && node != canvas.Get(); node = node->Parent()) node->SetLast();
}

void PopUpWindow::OnEnabled() {
  ListenWhileEnabled(PadlinkDozezInputManager::Instance().OnButtonDown,
                     [this](ActionType action, int) { onButtonDown(action); });
}

void PopUpWindow::onButtonDown(ActionType action) {
  if (action == ActionType::Back && GetFirstActivePopupInstance() == this) OnCancelButtonClicked();
}

void PopUpWindow::showWhenFree(std::function<void()> show) {
  if (IsVisbile() || !waiting.empty()) {
    waiting.push_back(std::move(show));
  } else {
    showNext(std::move(show));
  }
}

void PopUpWindow::showFirst(std::function<void()> show) {
  if (!IsVisbile()) return showNext(std::move(show));
  if (isOpen() && !answering) waiting.push_front(showAgain);
  waiting.push_front(std::move(show));
  Close();
}

void PopUpWindow::showNext(std::function<void()> show) {
  showAgain = std::move(show);
  showAgain();
}

void PopUpWindow::showWindow(const glm::vec2& anchoredPosition, ConfirmHandler onConfirmOption, CloseHandler onClose) {
  if (isOpen()) return;
  if (phase == Phase::Hidden) selectedBefore = PadlinkDozezInputManager::Instance().CurrentSelectedComponent();
  confirmHandler = std::move(onConfirmOption);
  closeHandler = std::move(onClose);
  GetNode().SetActive(true);
  comeToFront();
  animation.Stop();
  StartRoutine(showWindowAnimation(anchoredPosition), animation);
  SelectDefaultSelectable();
}

engine::Routine PopUpWindow::showWindowAnimation(glm::vec2 anchoredPosition) {
  phase = Phase::Opening;
  if (!std::exchange(silenceOnce, false)) playSound("SOUND_POPUP_SHOW");
  if (MainWindow) {
    const auto* scaler = GetNode().FindAbove<engine::CanvasScaler>();
    const glm::vec2 canvas = scaler ? scaler->ReferenceResolution() : glm::vec2(0);
    engine::Rectangle::Of(*MainWindow).SetAnchoredPosition(canvas * (anchoredPosition - DefaultAnchorPosition));
  }
  group->SetBlocksHits(true);
  // Set before the animation, so that keyboard and gamepad can select something here at once.
  group->SetInteractable(true);
  if (AppearsAtOnce) group->SetAlpha(1);

  scaleFrame(InitialScale, 1, engine::Ease::OutBack);
  const auto shown = fadeTo(1).End().Settled();
  co_await shown;
  co_await engine::EndOfFrame();
  phase = Phase::Open;
  OnShowAnimationEnded();
}

void PopUpWindow::Close() {
  if (!isOpen()) return;
  phase = Phase::Closing;
  confirmHandler = {};
  closeHandler = {};
  returnSelection();
  animation.Stop();
  StartRoutine(closeWindowAnimation(), animation);
}

/// Selects what was selected before the pop-up opened, unless the answer has already selected something else.
void PopUpWindow::returnSelection() const {
  const auto* selected = PadlinkDozezInputManager::Instance().CurrentSelectedComponent();
  if (selected && !selected->GetNode().IsBelow(GetNode())) return;
  if (selectedBefore && selectedBefore->IsActive()) selectedBefore->Enter(NavigationDirection::INVALID);
}

/// Keeps the selection in the pop-up when the game behind it selects something, which is then selected after the
/// answer.
bool PopUpWindow::KeepsSelectionFrom(SelectableComponent* wanted) {
  const auto* current = PadlinkDozezInputManager::Instance().CurrentSelectedComponent();
  const bool isHere = isOpen() && !answering && current && current->GetNode().IsBelow(GetNode());
  if (!isHere || (wanted && wanted->GetNode().FindAbove<PopUpWindow>())) return false;
  selectedBefore = wanted;
  return true;
}

engine::Routine PopUpWindow::closeWindowAnimation() {
  onStartedClosing();
  playSound("SOUND_POPUP_HIDE");
  group->SetInteractable(false);

  scaleFrame(1, InitialScale, engine::Ease::InBack);
  const auto hidden = fadeTo(0).End().Settled();
  co_await hidden;
  co_await engine::EndOfFrame();
  group->SetBlocksHits(false);
  phase = Phase::Hidden;
  GetNode().SetActive(false);

  if (waiting.empty()) co_return;
  auto next = std::move(waiting.front());
  waiting.pop_front();
  showNext(std::move(next));
}

void PopUpWindow::scaleFrame(float from, float to, engine::Ease curve) {
  if (!MainWindow) return;
  engine::MoveFrom(engine::LocalScale(*MainWindow), glm::vec3(from), glm::vec3(to),
                   {.Duration = AnimationTime, .Curve = curve});
}

engine::Motion PopUpWindow::fadeTo(float alpha) {
  return engine::Move(engine::AlphaOf(*group), alpha, {.Duration = AnimationTime, .Curve = engine::Ease::Linear});
}

void PopUpWindow::playSound(std::string_view sound) const {
  if (!SilencePopUp) FxSingleton_core::Instance().PlayFx(sound);
}

void PopUpWindow::answer(bool confirmed) {
  const auto onConfirmOption = std::exchange(confirmHandler, {});
  const auto onClose = std::exchange(closeHandler, {});
  answering = true;
  if (onConfirmOption) {
    onConfirmOption(confirmed);
    if (lastSelected && lastSelected->GetNode().IsActive()) lastSelected->Enter(NavigationDirection::DOWN);
  }
  if (onClose) onClose();
  // A handler may have destroyed this pop-up by opening another scene.
  if (IsGone()) return;
  answering = false;
  Close();
}

void PopUpWindow::showTexts(const std::string& title, const std::string& message) {
  if (TitleLabel) TitleLabel->SetText(title);
  if (TitleContainer) TitleContainer->SetActive(!title.empty());
  if (!MessageLabel) return;
  MessageLabel->SetText(message);
  MessageLabel->GetNode().SetActive(!message.empty());
}

void PopUpWindow::SelectDefaultSelectable() {
  for (const auto& button : {CancelButton, ConfirmButton}) {
    auto* selectable = button ? button->GetNode().Find<SelectableComponent>() : nullptr;
    if (selectable && selectable->IsActive()) {
      selectable->Enter(NavigationDirection::RIGHT);
      return;
    }
  }
}

}  // namespace game
