#include "game/windows/popups/ScreenKeyboard.h"

#include <algorithm>

#include "engine/interface/Button.h"
#include "engine/interface/LineGroup.h"
#include "engine/storage/Utf8.h"
#include "game/foundation/Enums.h"
#include "game/foundation/GlobalPrefs_core.h"
#include "game/localization/ChangeCase.h"
#include "game/windows/controls/buttons/GamepadSign.h"
#include "game/windows/input/PadlinkDozezInputManager.h"
#include "game/windows/input/SelectableComponentContainer.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

constexpr float KeyHeight = 52;
constexpr float Spacing = 6;
constexpr float LetterSize = 28;

constexpr std::string_view Digits = "1234567890";
constexpr std::string_view LatinRows[] = {"qwertyuiop", "asdfghjkl", "zxcvbnm"};
constexpr std::string_view CyrillicRows[] = {"йцукенгшщзхъ", "фывапролджэё", "ячсмитьбю"};

/// The letters of a language that LatinRows lacks.
struct MoreLetters {
  Language Speaks;
  std::string_view Letters;
};
constexpr MoreLetters More[] = {
    {Language::Polish, "ąćęłńóśźż"},
    {Language::French, "àâçéèêëîôû"},
    {Language::German, "äöüß"},
    {Language::Dutch, "éëï"},
    {Language::Portuguese, "ãâáàçéêíõôú"},
    {Language::Italian, "àèéìòù"},
    {Language::Spanish, "áéíñóúü"},
    {Language::Finnish, "äöå"},
};

std::vector<std::string> lettersOf(std::string_view row) {
  std::vector<std::string> letters;
  for (const auto& letter : engine::ReadLetters(row)) engine::AppendLetter(letters.emplace_back(), letter.Code);
  return letters;
}

engine::Button& addButton(engine::Node& row, std::string name) {
  auto& button = look::AddButton(row, std::move(name), {});
  look::SetSize(button.GetNode(), 0, KeyHeight);
  look::Stretch(button.GetNode(), engine::Horizontal);
  return button;
}

}  // namespace

void ScreenKeyboard::OnEnabled() {
  auto& input = PadlinkDozezInputManager::Instance();
  const auto refresh = [this](ControllType type) { Rows->SetActive(type == ControllType::CONTROLLER); };
  ListenWhileEnabled(input.OnControllTypeChanged, refresh);
  ListenWhileEnabled(input.OnButtonDown, [this](ActionType action, int) {
    if (action == ActionType::Delete && Rows->IsActive()) erase();
  });
  ListenWhileEnabled(Field->Changed, [this](const std::string&) { refreshCase(); });
  build();
  refresh(input.CurrentControllType());
}

void ScreenKeyboard::build() {
  for (engine::Node* old : Rows->Children()) old->DestroyNow();
  keys.clear();
  isShifted = false;
  const auto addRow = [this](std::string_view letters) -> engine::Node& {
    engine::Node& row = look::AddRow(*Rows, "Keys", Spacing);
    look::SetSize(row, -1, KeyHeight);
    for (const auto& letter : lettersOf(letters)) addKey(row, letter);
    return row;
  };
  const Language language = GlobalPrefs_core::Instance().Language();
  addRow(Digits);
  for (const auto row : language == Language::Russian ? CyrillicRows : LatinRows) addRow(row);
  const auto* more = std::ranges::find(More, language, &MoreLetters::Speaks);
  if (more != std::end(More)) addRow(more->Letters);

  engine::Node& last = addRow("@._-");
  const auto add = [&](std::string name, const std::string& caption, std::function<void()> action) -> engine::Node& {
    auto& button = addButton(last, std::move(name));
    look::AddCaption(button.GetNode()).SetPlainText(caption);
    Listen(button.Clicked, std::move(action));
    return button.GetNode();
  };
  add("Shift", "Aa", [this] {
    isShifted = !isShifted;
    refreshCase();
  });
  add("Space", "␣", [this] { write(" "); });
  AddGamepadSign(add("Erase", "←", [this] { erase(); }), "XboxOne_Y", {1, 1});
  refreshCase();
}

void ScreenKeyboard::addKey(engine::Node& row, const std::string& letter) {
  auto& button = addButton(row, letter);
  button.GetNode().Find<engine::LayoutGroup>()->SetPadding({2, 2, 2, 6});
  auto& caption = look::AddCaption(button.GetNode());
  caption.Restyle([](engine::TextStyle& style) { style.Size = style.LargestSize = LetterSize; });
  keys.push_back({caption, letter});
  Listen(button.Clicked, [this, index = keys.size() - 1] { write(keys[index].Caption->Text()); });
}

void ScreenKeyboard::refreshCase() {
  using enum engine::TextField::Content;
  const bool isName = Field->ContentType() != Email && Field->ContentType() != Password;
  const bool isFirst = isName && (Field->Text().empty() || Field->Text().back() == ' ');
  for (const auto& key : keys)
    key.Caption->SetText(isFirst != isShifted ? ChangeCase(key.Letter, StringFormatType::Upper) : key.Letter);
}

void ScreenKeyboard::write(const std::string& letter) {
  Field->BeginEdit();
  Field->Select(Field->Edited().Length(), Field->Edited().Length());
  isShifted = false;
  Field->OnText({.Text = letter});
}

void ScreenKeyboard::erase() {
  Field->BeginEdit();
  Field->Select(Field->Edited().Length(), Field->Edited().Length());
  Field->OnKey({.Key = SDL_SCANCODE_BACKSPACE});
}

ScreenKeyboard& AddScreenKeyboard(engine::Node& parent, engine::TextField& field) {
  engine::Node& node = look::AddColumn(parent, "Keyboard", Spacing);
  engine::Node& rows = look::AddColumn(node, "Rows", Spacing);
  rows.Add<SelectableComponentContainer>();
  auto& keyboard = node.Add<ScreenKeyboard>();
  keyboard.Field = field;
  keyboard.Rows = rows;
  return keyboard;
}

}  // namespace game
