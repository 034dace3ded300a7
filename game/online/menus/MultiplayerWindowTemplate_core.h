#pragma once

#include "game/online/desk/OnlineDesk.h"
#include "game/shell/menu/MainMenuWindowTemplate_core.h"

namespace game {

class SignInWindow;

/// A window of online play. It says when something takes time, what went wrong, and when the connection is lost; then
/// one can try again or go back.
class MultiplayerWindowTemplate_core : public MainMenuWindowTemplate_core {
public:
  /// Nobody has to be signed in here.
  bool IsAvailableWhenDisconected = false;
  /// Opens first where nobody is signed in.
  engine::Ref<game::SignInWindow> SignInWindow;
  engine::Ref<MainMenuWindowTemplate_core> AccountDetailsPanel;

  const OnlineKind& Kind() const { return *desk().Kind; }
  MainMenuWindowTemplate_core* Detour() override;
  void SwitchToAccountDetails();

protected:
  void OnEnabled() override;
  void OnDisabled() override;

  // Who answers.
  IAccount& account() const { return *desk().Account; }
  IPeople& people() const { return *desk().People; }
  IRooms& rooms() const { return *desk().Rooms; }
  ITalk& talk() const { return *desk().Talk; }

  /// Until it is closed, or the window is. Whatever takes too long is given up.
  void ShowLoadingPopUpWindow();
  void CloseLoadingPopUpWindow();
  /// Sends a request, and waits for its answer if it could be sent.
  void Ask(const std::function<bool()>& send);
  /// A request is under way, or there is no connection.
  void ShowLoadingOrInternetConnectionProblemPopUp(bool loading);
  /// What a server says, or one of our own texts.
  void ShowOperationFailedPopUpWithServerErrorMessage(const std::string& errorMessage,
                                                      std::function<void()> onClose = {});
  void ShowMessage(std::string_view key, std::string_view titleKey = {}, std::function<void()> onClose = {});
  /// Before a seat is given up. The answer is heard while the window lives.
  void AskToAbandon(const RoomEntry& room, std::function<void(bool confirmed)> answer);
  /// When the window is open and nothing stands over it, so that one can type at once.
  void Autofocus(const engine::Ref<engine::TextField>& field);

  /// Also when the window opens without a connection.
  virtual void OnUserDisconnected();
  /// Nobody was away: what the window shows is asked for again.
  virtual void OnUserReturned() {}
  /// Signs in again with what is remembered, or waits for whoever does so already. The user hears when that fails.
  void renewSession(bool rejoinToRoom);
  void backToMainMenu();
  /// For the room that one has entered.
  void openRoomWindow();

private:
  OnlineDesk& desk() const;
  engine::Routine focusing(engine::Ref<engine::TextField> field);
  void tellOfDisconnection();
  void exitIfOnlinePlayIsNotAvailableDueToVersionData();

  bool isWaiting = false;
  bool isRenewing = false;
  engine::RoutineHandle patience;
};

}  // namespace game
