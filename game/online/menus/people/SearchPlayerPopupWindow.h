#pragma once

#include <optional>

#include "game/online/desk/OnlineDesk.h"
#include "game/windows/controls/fields/CustomInputField_core.h"
#include "game/windows/popups/PopUpWindow.h"

namespace game {

/// Finds another user by his e-mail address, his username or his display name.
class SearchPlayerPopupWindow : public PopUpWindow {
public:
  static constexpr std::string_view TemplateName = "Find Player";
  static SearchPlayerPopupWindow& Instance() { return instance<SearchPlayerPopupWindow>(TemplateName); }
  static bool IsAnyInstanceLive() { return live<SearchPlayerPopupWindow>() != nullptr; }

  engine::Ref<CustomInputField_core> InputField;
  engine::Ref<engine::Button> FindUserButton;
  engine::Ref<engine::Button> CancelSearchButton;
  /// The pen in the text field. During a search, LoadingIconImage takes its place.
  engine::Ref<engine::Node> EditInputIconImage;
  engine::Ref<engine::Node> LoadingIconImage;
  engine::Ref<engine::ElementGroup> NoResultWarning;

  using UserFoundHandler = std::function<void(const Person& userInfo)>;
  void Show(UserFoundHandler onFound, CloseHandler onClose = {});
  bool IsSearching() const { return searched.has_value(); }

  void Close() override;

protected:
  void OnCreated() override;
  void OnEnabled() override;
  void SelectDefaultSelectable() override;
  void OnShowAnimationEnded() override;

private:
  OnlineDesk& desk() const;
  void OnFindButtonClicked();
  void onFound(const PersonQuery& who, const std::optional<Person>& person);
  void search(const PersonQuery& who);
  void setupViewAsReadyToSearch();
  void onNoResultFound();
  void showWarning();
  void showControls();

  /// The user that is being searched; nullopt if there is no search. Results for other users belong to earlier searches
  /// and are ignored.
  std::optional<PersonQuery> searched;
  UserFoundHandler userFoundHandler;
};

}  // namespace game
