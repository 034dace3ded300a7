#include "engine/network/CurlHttpClient.h"
#include "engine/scene/Scene.h"
#include "game/services/web/FeedbackSaveDownloader.h"
#include "game/services/web/LogsSender_core.h"
#include "game/shell/menu/FeedbackWindow.h"
#include "game/shell/menu/LoadSavesFromFeedbackWindow.h"
#include "game/shell/menu/MenuWindow.h"
#include "game/shell/menu/MenuWindows.h"
#include "game/windows/controls/buttons/CustomInteractabilityControls.h"
#include "game/windows/look/Controls.h"

namespace game {

using engine::Horizontal;
using engine::Node;
using engine::Vertical;

namespace {

void addGamesOfOthers(Node& page) {
  Node& row = look::AddRow(page, "Games", 16);
  auto& panel = row.Add<LoadSavesFromFeedbackWindow>();
  auto& downloader = row.Add<FeedbackSaveDownloader>();
  downloader.Http = &row.GetScene().Service<engine::CurlHttpClient>();
  panel.Downloader = downloader;
  auto& number = look::AddTextField(row, "Number", "LKey_Menu_MessageNumber");
  number.SetContentType(engine::TextField::Content::Integer);
  look::SetSize(number.GetNode(), 0, look::ControlHeight);
  look::Stretch(number.GetNode(), Horizontal);
  panel.LoadSaveInputField = number;
  panel.LoadSaveButton = look::AddButton(row, "Load", "LKey_Core_LoadGame");
  panel.LoadLastSaveButton = look::AddIconButton(row, "Again", "ic_loadgame");
}

}  // namespace

MainMenuWindowTemplate_core& AddFeedbackWindow(Node& menu, const FeedbackParts& parts) {
  MenuWindow frame(menu, "Feedback", "LKey_Core_FeedbackType_Feedback", 900, 840);
  auto& window = frame.Become<FeedbackWindow>();
  Node& head = look::AddRow(frame.Body, "Head", 16);
  window.Kind = look::AddDropDown(head, "Kind");
  look::SetSize(window.Kind->GetNode(), 0, look::ControlHeight);
  look::Stretch(window.Kind->GetNode(), Horizontal);
  window.DefaultSelectableComponent = window.Kind->GetNode().Find<SelectableComponent>();
  auto& description = look::AddTextField(frame.Body, "Description", "LKey_Menu_YourMessage", true);
  look::SetLargestSize(description.GetNode(), -1, 300);
  look::Stretch(description.GetNode(), Vertical);
  window.Description = description;
  auto& email = look::AddTextField(head, "Email", "LKey_Core_Email");
  email.SetContentType(engine::TextField::Content::Email);
  look::SetSize(email.GetNode(), 0, look::ControlHeight);
  look::Stretch(email.GetNode(), Horizontal);
  window.Email = email;
  // Tab leads from the address to the message.
  email.SetNeighbour(engine::Direction::Down, description);
  window.SendLastSavedGame = look::AddToggle(frame.Body, "Save", "LKey_Menu_SendLastGame");

  if (parts.DiagnosticData) {
    window.IncludeDiagnosticData = look::AddToggle(frame.Body, "Diagnostics", "LKey_Core_DataDiagnostics");
    window.DiagnosticDataMoreInfoButton = look::AddInfoButton(*window.IncludeDiagnosticData);
  }
  if (parts.OpensGamesOfOthers) addGamesOfOthers(frame.Body);

  window.LogsSender = frame.Root.Add<LogsSender_core>();
  window.ConfirmButton = look::AddMainButton(frame.AddFooter(), "Send", "LKey_Menu_Send", 260);
  return window;
}

}  // namespace game
