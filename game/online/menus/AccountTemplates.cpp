#include "engine/interface/FlowGroup.h"
#include "engine/interface/LayoutElement.h"
#include "engine/interface/LineGroup.h"
#include "game/online/menus/ChangePasswordWindow.h"
#include "game/online/menus/Forms.h"
#include "game/online/menus/MultiplayerResetPasswordWindow.h"
#include "game/online/menus/MultiplayerUserAccountWindow.h"
#include "game/online/menus/OnlineWindows.h"
#include "game/online/menus/RegistrationWindow.h"
#include "game/online/menus/ServerChoice.h"
#include "game/shell/menu/MenuWindow.h"
#include "game/windows/look/Controls.h"

namespace game {

using engine::Horizontal;
using engine::Node;

namespace {

constexpr float HalfWidth = 440;
/// The width of a half of the account window. It is wider than HalfWidth, because a column of labels stands before the
/// values.
constexpr float FactsWidth = 580;
constexpr float LabelWidth = 170;
/// The height of the picture of a ship. Together with the hint below it, the picture is as high as three controls.
constexpr float ShipHeight = 112;

/// Connects the fields, so that the Tab key leads from one to the next.
void connect(std::initializer_list<CustomInputField_core*> fields) {
  CustomInputField_core* before = nullptr;
  for (auto* field : fields) {
    if (before) before->SetNeighbour(engine::Direction::Down, *field);
    before = field;
  }
}

/// Adds the toggle that accepts the privacy policy, with a button that opens it.
void addPrivacyPolicy(Node& column, SignInWindow& window) {
  auto& toggle = look::AddToggle(column, "PrivacyPolicy", "LKey_Online_AcceptPrivacyPolicy");
  Node& row = *toggle.GetNode().FindChild("Row");
  auto& page = look::AddIconButton(row, "Page", "ic_info");
  page.GetNode().SetIndex(row.FindChild("Box")->Index());
  toggle.GetNode().Find<SelectableComponent>()->Connect(NavigationDirection::LEFT,
                                                        *page.GetNode().Find<SelectableComponent>());
  window.AgreeToPrivacyPolicyToggle = toggle;
  window.PrivacyPolicyButton = page;
}

void addProviders(Node& column, SignInWindow& window) {
  const auto add = [&](AuthorizationProvider who, std::string name, std::string_view key) {
    auto& button = look::AddSizedButton(column, std::move(name), key);
    button.GetNode().SetActive(false);
    window.Providers.push_back({who, button});
  };
  add(AuthorizationProvider::Facebook, "Facebook", "LKey_Sign in with Facebook");
  add(AuthorizationProvider::Apple, "Apple", "LKey_Sign in with Apple");
}

}  // namespace

SignInWindow& AddSignInWindow(Node& menu) {
  MenuWindow frame(menu, "SignIn", "LKey_Online_SignIn", 1080);
  auto& window = frame.Become<SignInWindow>();
  Node& halves = AddHalves(look::AddScrolledColumn(frame.Body, "Scroll"));

  Node& known = AddHalf(halves, "Known", HalfWidth);
  auto& name = AddField(known, "Name", "LKey_Online_NameOrEmail");
  auto& password = AddField(known, "Password", "LKey_Password", engine::TextField::Content::Password);
  connect({&name, &password});
  window.MailOrUsernameInputField = name;
  window.PasswordInputField = password;
  window.DefaultSelectableComponent = name.GetNode().Find<SelectableComponent>();
  window.AutoLogInToggle = look::AddToggle(known, "AutoLogIn", "LKey_Online_StaySignedIn");
  addPrivacyPolicy(known, window);
  auto& signIn = look::AddSizedButton(known, "SignIn", "LKey_Online_SignIn");
  look::Emphasise(signIn);
  window.ConfirmButton = signIn;

  Node& others = AddHalf(halves, "Others", HalfWidth);
  auto& ship = look::AddPicture(others, "Ship", "title_ship");
  look::SetSize(ship.GetNode(), -1, ShipHeight);
  auto& hint = look::AddText(others, "Hint", "LKey_Online_AccountHint");
  look::SetSize(hint.GetNode(), -1, 3 * look::ControlHeight + FormGap - ShipHeight);
  window.RegistrationButton = look::AddSizedButton(others, "Register", "LKey_Register", -1, "ic_player_add");
  addProviders(others, window);
  window.ResetPasswordButton = look::AddSizedButton(others, "ResetPassword", "LKey_Online_ForgotPassword");
  auto& server = look::AddIconButton(*frame.Body.FindChild("Header"), "Server", "ic_settings");
  server.GetNode().Add<ServerChoice>().ChangeButton = server;
  return window;
}

SignInWindow& AddRegistrationWindow(Node& menu) {
  MenuWindow frame(menu, "Registration", "LKey_Register", 1080);
  auto& window = frame.Become<RegistrationWindow>();
  Node& halves = AddHalves(look::AddScrolledColumn(frame.Body, "Scroll"));

  Node& account = AddHalf(halves, "Account", HalfWidth);
  auto& name = AddField(account, "Name", "LKey_Menu_EnterName");
  auto& email = AddField(account, "Email", "LKey_Core_Email", engine::TextField::Content::Email);
  auto& password = AddField(account, "Password", "LKey_Password", engine::TextField::Content::Password);
  window.EmailInput = email;
  window.MailOrUsernameInputField = name;
  window.PasswordInputField = password;
  window.FieldAfterName = email;
  window.DefaultSelectableComponent = name.GetNode().Find<SelectableComponent>();

  Node& choices = AddHalf(halves, "Choices", HalfWidth);
  auto& displayName = AddField(choices, "DisplayName", "LKey_Online_DisplayName");
  window.DisplayNameInput = displayName;
  connect({&name, &email, &password, &displayName});
  window.InformAboutNewsToggle = look::AddToggle(choices, "News", "LKey_Online_WantsNews");
  addPrivacyPolicy(choices, window);
  window.ForNewAccounts = {displayName.GetNode()};

  auto& confirm = look::AddButton(frame.AddFooter(), "Confirm", "");
  window.RegisterOrSetupButtonText = look::AddCaption(confirm.GetNode());
  look::SetSize(confirm.GetNode(), 320, look::ControlHeight);
  look::Emphasise(confirm);
  window.ConfirmButton = confirm;
  return window;
}

MultiplayerWindowTemplate_core& AddResetPasswordWindow(Node& menu) {
  MenuWindow frame(menu, "ResetPassword", "LKey_Account Recovery", 760);
  auto& window = frame.Become<MultiplayerResetPasswordWindow>();
  auto& email = AddField(frame.Body, "Email", "LKey_Core_Email", engine::TextField::Content::Email);
  window.EmailInput = email;
  window.DefaultSelectableComponent = email.GetNode().Find<SelectableComponent>();
  window.ConfirmButton = look::AddMainButton(frame.AddFooter(), "Send", "LKey_Menu_Send", 260);
  return window;
}

MultiplayerWindowTemplate_core& AddChangePasswordWindow(Node& menu) {
  MenuWindow frame(menu, "ChangePassword", "LKey_Online_NewPassword", 760);
  auto& window = frame.Become<ChangePasswordWindow>();
  constexpr auto Secret = engine::TextField::Content::Password;
  auto& current = AddField(frame.Body, "Current", "LKey_Online_CurrentPassword", Secret);
  auto& future = AddField(frame.Body, "Future", "LKey_Online_FuturePassword", Secret);
  connect({&current, &future});
  window.CurrentInput = current;
  window.FutureInput = future;
  window.DefaultSelectableComponent = current.GetNode().Find<SelectableComponent>();
  window.ConfirmButton = look::AddMainButton(frame.AddFooter(), "Confirm", "LKey_Confirm", 260);
  return window;
}

MultiplayerUserAccountWindow& AddAccountWindow(Node& menu) {
  MenuWindow frame(menu, "Account", "LKey_Menu_Account", 1200);
  auto& window = frame.Become<MultiplayerUserAccountWindow>();
  Node& halves = AddHalves(look::AddScrolledColumn(frame.Body, "Scroll"));
  halves.Find<engine::FlowGroup>()->SetPadding({.Bottom = FormGap});

  Node& who = AddHalf(halves, "Who", FactsWidth);
  const auto addRow = [&](std::string name, std::string_view key) -> Node& {
    Node& row = look::AddRow(who, std::move(name), 12);
    look::SetSize(row, -1, look::ControlHeight);
    auto& label = look::AddText(row, "Name", key);
    label.SetColor(look::FadedInk);
    look::FitText(label);
    look::SetSize(label.GetNode(), LabelWidth, look::ControlHeight);
    return row;
  };
  const auto addFact = [&](std::string name, std::string_view key) -> engine::Label& {
    Node& row = addRow(std::move(name), key);
    auto& text = look::AddText(row, "Text");
    look::FitText(text);
    look::SetSize(text.GetNode(), 0, look::ControlHeight);
    look::Stretch(text.GetNode(), Horizontal);
    window.ForAccountsWithEmail.emplace_back(row);
    return text;
  };
  window.UsernameLabel = addFact("Username", "LKey_Menu_EnterName");
  window.EmailLabel = addFact("Email", "LKey_Core_Email");
  Node& row = addRow("DisplayName", "LKey_Online_DisplayName");
  auto& displayName = AddField(row, "Field", "LKey_Online_DisplayName");
  look::SetSize(displayName.GetNode(), 0, look::ControlHeight);
  look::Stretch(displayName.GetNode(), Horizontal);
  window.DisplayNameInput = displayName;
  window.DefaultSelectableComponent = displayName.GetNode().Find<SelectableComponent>();
  window.ConfirmChangeDisplayNameButton = look::AddIconButton(row, "Change", "ic_check");

  Node& choices = AddHalf(halves, "Choices", HalfWidth);
  constexpr std::pair<AccountSwitch, std::string_view> Switches[] = {
      {AccountSwitch::EmailNotifications, "LKey_Online_EmailNotifications"},
      {AccountSwitch::PushNotifications, "LKey_Online_PushNotifications"},
      {AccountSwitch::News, "LKey_Online_WantsNews"}};
  for (const auto& [what, key] : Switches) {
    window.Switches[static_cast<size_t>(what)] = look::AddToggle(choices, std::string(key), key);
  }
  window.NewPasswordButton = look::AddSizedButton(choices, "NewPassword", "LKey_Online_NewPassword");
  window.ForAccountsWithEmail.emplace_back(window.NewPasswordButton->GetNode());
  window.SetupAccountButton = look::AddSizedButton(choices, "Setup", "LKey_Register");
  const auto addProvider = [&](AuthorizationProvider provider, std::string name, std::string_view key) {
    window.Providers.push_back({provider, look::AddSizedButton(choices, std::move(name), key)});
  };
  addProvider(AuthorizationProvider::Facebook, "Facebook", "LKey_Connect Facebook Account");
  addProvider(AuthorizationProvider::Apple, "Apple", "LKey_Link Apple Account");
  window.SignOutButton = look::AddSizedButton(choices, "SignOut", "LKey_Online_SignOut", -1, "ic_exit");
  return window;
}

}  // namespace game
