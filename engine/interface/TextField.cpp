/*
 * Turns pointer, key and input-method events into edits of one text and shows the result in a
 * label. BeginEdit opens an edit and end closes it; in between, a typed or erased letter changes
 * `edited`, textEdited copies that to `text`, show rebuilds the label, and showCaret places caret,
 * selection and scrolling. Positions are places counted in letters, bytes of the shown string, or
 * points in the label's coordinates, and shownByte and placeAt convert between them. The label
 * must hold the new string before showCaret measures its layout, so show calls it last.
 */
#include "engine/interface/TextField.h"

#include <SDL.h>

#include <algorithm>
#include <cstring>

#include "engine/graphics/Screen.h"
#include "engine/input/Input.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/CaretView.h"
#include "engine/interface/Clipboard.h"
#include "engine/interface/Label.h"
#include "engine/storage/Utf8.h"

namespace engine {

namespace {

constexpr double BlinkTime = 0.5;
constexpr float CaretWidth = 2;
/// How many lines of the text one step of the wheel scrolls.
constexpr float WheelLines = 2;
/// How long the screen keyboard may disappear while another field takes it over, in seconds.
constexpr double KeyboardChange = 0.5;

bool isDigit(char32_t letter) {
  return letter >= '0' && letter <= '9';
}

bool isPlainLetter(char32_t letter) {
  return (letter >= 'a' && letter <= 'z') || (letter >= 'A' && letter <= 'Z');
}

/// How far the text has to be scrolled along one axis so that the caret is visible and a long text leaves no gap.
float shiftFor(float now, const Rect& caret, const Rect& text, const Rect& opening, Axis axis) {
  // A text that fits isn't scrolled. Otherwise the first two steps bring the caret inside, and the
  // last two keep both ends of the text from leaving a gap. With an opening from 0 to 100, a text
  // from 0 to 150 and a caret from 120 to 122, a shift of 0 becomes -22.
  if (text.Size[axis] <= opening.Size[axis]) return 0;
  now = std::max(now, opening.Min[axis] - caret.Min[axis]);
  now = std::min(now, opening.Max()[axis] - caret.Max()[axis]);
  // At the end of the text the caret stands beyond the last letter, so the farther of both ends
  // counts; otherwise this step would push the caret out again.
  now = std::max(now, opening.Max()[axis] - std::max(text.Max()[axis], caret.Max()[axis]));
  return std::min(now, opening.Min[axis] - text.Min[axis]);
}

/// The areas between these bytes of the text, one for each line.
std::vector<Rect> areasBetween(const TextLayout& layout, size_t begin, size_t end) {
  std::vector<Rect> areas;
  for (const TextLine& line : layout.Lines()) {
    const size_t from = std::max(begin, line.Begin);
    const size_t to = std::min(end, line.End);
    if (from >= to) continue;
    const float left = from == line.Begin ? line.Area.Min.x : layout.CaretAt(from).Min.x;
    const float right = to == line.End ? line.Area.Max().x : layout.CaretAt(to).Min.x;
    areas.push_back({{left, line.Area.Min.y}, {right - left, line.Area.Size.y}});
  }
  return areas;
}

}  // namespace

void TextField::SetLabel(const Ref<Label>& value) {
  label = value;
  if (!label) return;
  Node& node = label->GetNode().AddChild(GetNode().Name + " Input Caret", [](Node& made) {
    Rectangle& rectangle = Rectangle::Of(made);
    rectangle.Stretch();
    made.Add<CaretView>().SetTakesHits(false);
  });
  caret = node.Find<CaretView>();
  show();
}

void TextField::SetPlaceholder(const Ref<Graphic>& value) {
  placeholder = value;
  show();
}

void TextField::SetContentType(Content value) {
  content = value;
  show();
}

void TextField::Select(size_t from, size_t to) {
  edited.MoveTo(from, false);
  edited.MoveTo(to, true);
  showCaret();
}

void TextField::BeginEdit() {
  // Selecting, clicking and submitting can all lead here. The check for a running edit keeps
  // textBefore at the text from before the first change.
  if (editing || !IsEnabled() || !IsInteractable()) return;
  editing = true;
  keyboardSeen.reset();
  textBefore = text;
  edited.Set(text);
  edited.SelectAll();
  if (multiline) edited.MoveTo(edited.Length(), false);
  SDL_StartTextInput();
  showCaret();
}

void TextField::end(End how) {
  if (!editing) return;
  // Cleared first, so that a listener of EditEnded finds the edit over, and an EndEdit called from
  // there returns at once.
  editing = false;
  composed.clear();
  SDL_StopTextInput();
  show();
  EditEnded(text, how);
}

void TextField::cancel() {
  if (!multiline) set(textBefore, true);
  end(End::Cancelled);
}

void TextField::OnPointerDown(Pointer& pointer) {
  // Read before the base class handles the press, since that may select the field and so begin the
  // edit.
  const bool wasEditing = editing;
  Control::OnPointerDown(pointer);
  const auto place = placeAt(pointer);
  // The press that begins an edit leaves the text of a single-line field selected.
  if (!(wasEditing || multiline) || !pointer.IsPrimary() || !place) return;
  edited.MoveTo(*place, false);
  if (pointer.ClickCount == 2) edited.SelectWordAt(*place);
  if (pointer.ClickCount > 2) edited.SelectAll();
  showCaret();
}

void TextField::OnPointerClick(Pointer& pointer) {
  if (pointer.IsPrimary()) BeginEdit();
}

void TextField::OnDragged(Pointer& pointer) {
  const auto place = placeAt(pointer);
  if (!editing || !pointer.IsPrimary() || !place) return;
  edited.MoveTo(*place, true);
  showCaret();
}

void TextField::OnScroll(Pointer& pointer) {
  const auto inside = room();
  if (!inside || inside->Text.Size.y <= inside->Opening.Size.y) {
    SendUp(GetNode().Parent(), &ScrollHandler::OnScroll, pointer);
    return;
  }
  // The vertical axis points up, so a larger shift shows later lines. With an opening from 0 to
  // 100 and a text from -150 to 100, the shift stays between 0 and 150. The early return above
  // ensures that lowest isn't greater than highest, as std::clamp requires.
  const float highest = inside->Opening.Min.y - inside->Text.Min.y;
  const float lowest = inside->Opening.Max().y - inside->Text.Max().y;
  const float wanted = shift.y - pointer.Scroll.y * WheelLines * label->Layout().Lines().front().Area.Size.y;
  moveTo({shift.x, std::clamp(wanted, lowest, highest)});
}

void TextField::OnSelected() {
  Control::OnSelected();
  BeginEdit();
}

void TextField::OnDeselected() {
  EndEdit();
  Control::OnDeselected();
}

void TextField::OnSubmitted() {
  BeginEdit();
}

bool TextField::OnKey(const KeyEvent& key) {
  if (!editing) return false;
  const bool selects = key.Modifiers & KMOD_SHIFT;
  const bool commands = key.Modifiers & (KMOD_CTRL | KMOD_GUI);
  switch (key.Key) {
    case SDL_SCANCODE_TAB:
      // Left to the caller, as is every key outside an edit. All others count as used even if
      // nothing happens here, such as letters, which arrive through OnText.
      return false;
    case SDL_SCANCODE_ESCAPE:
      cancel();
      break;
    case SDL_SCANCODE_RETURN:
    case SDL_SCANCODE_KP_ENTER:
      if (multiline && !commands) {
        type("\n");
      } else {
        // Raised while the edit still runs. If a listener ends it, the next line does nothing.
        Submitted(text);
        end(End::Submitted);
      }
      break;
    case SDL_SCANCODE_BACKSPACE:
      erase(commands ? edited.WordBefore(edited.Caret()) : edited.Caret() - std::min<size_t>(edited.Caret(), 1));
      break;
    case SDL_SCANCODE_DELETE:
      erase(commands ? edited.WordAfter(edited.Caret()) : edited.Caret() + 1);
      break;
    default:
      // The symbol follows the keyboard layout, unlike the scancode. Shortcut letters then pass
      // through moveByKey without effect, while Ctrl with an arrow moves by words.
      if (commands) useShortcut(key.Symbol);
      moveByKey(key, selects, commands);
  }
  return true;
}

void TextField::OnText(const TextEvent& event) {
  if (!editing) return;
  if (event.Composing) {
    composed = event.Text;
    composedCaret = event.Caret;
    show();
  } else {
    composed.clear();
    type(event.Text);
  }
}

void TextField::OnEnabled() {
  Control::OnEnabled();
  show();
}

void TextField::OnDisabled() {
  EndEdit();
  Control::OnDisabled();
}

void TextField::OnUpdate() {
  watchScreenKeyboard();
  if (!editing || !caret) return;
  const double since = GetScene().GetClock().Time() - blinkStart;
  // Half seconds with an even number show the caret: 0.3 s gives 0 and shows it, 0.7 s gives 1 and
  // hides it. showCaret restarts the count, so a moved caret is visible at once.
  const bool isSeen = static_cast<int>(since / BlinkTime) % 2 == 0;
  if (caret->ShowsCaret == isSeen) return;
  caret->ShowsCaret = isSeen;
  caret->Refresh();
}

/// Cancels the edit when the user closes the screen keyboard.
void TextField::watchScreenKeyboard() {
  if (!editing) return;
  const double now = GetScene().GetClock().Time();
  if (GetScene().Service<Input>().IsScreenKeyboardShown()) {
    keyboardSeen = now;
  } else if (keyboardSeen && now - *keyboardSeen > KeyboardChange) {
    // Without a screen keyboard keyboardSeen stays empty, so typing on a real one never leads
    // here.
    cancel();
  }
}

void TextField::set(std::string_view value, bool tell) {
  if (text == value) return;
  text = value;
  edited.Set(text);
  show();
  if (tell) Changed(text);
}

void TextField::type(std::string_view letters) {
  const size_t before = edited.Length();
  bool typed = false;
  for (const Letter& letter : ReadLetters(letters)) {
    // The length that remains once the selection is replaced. With a limit of 5, a full field with
    // 2 letters selected leaves 3 and still takes new ones. Refused letters are skipped one by
    // one, so pasting 12a3 into an integer field gives 123.
    const size_t left = edited.Length() - (edited.SelectionEnd() - edited.SelectionBegin());
    if (!accepts(letter.Code) || (limit > 0 && left >= static_cast<size_t>(limit))) continue;
    edited.Insert(letter.Code);
    typed = true;
  }
  if (typed || edited.Length() != before) {
    textEdited();
  } else {
    // Even if nothing was accepted, the label may still show composed letters that OnText has just
    // cleared.
    show();
  }
}

bool TextField::accepts(char32_t letter) const {
  if (letter == '\n') return multiline;
  if (letter < ' ' || letter == 0x7F) return false;
  const size_t place = edited.SelectionBegin();
  // Letters in the selection don't count, as they are about to be replaced: with -5 selected, a
  // new minus sign is accepted.
  const auto has = [&](char32_t wanted) {
    for (size_t index = 0; index < edited.Length(); ++index) {
      const bool isReplaced = index >= place && index < edited.SelectionEnd();
      if (!isReplaced && edited.At(index) == wanted) return true;
    }
    return false;
  };
  switch (content) {
    case Content::Integer:
    case Content::Decimal:
      return isDigit(letter) || (letter == '-' && place == 0 && !has('-')) ||
             (letter == '.' && content == Content::Decimal && !has('.'));
    case Content::Alphanumeric:
      return isDigit(letter) || isPlainLetter(letter);
    case Content::Name:
      return letter > 0x7F || isPlainLetter(letter) || letter == ' ' || letter == '-' || letter == '\'';
    case Content::Email:
      if (letter == '@') return !has('@');
      return isDigit(letter) || isPlainLetter(letter) || (letter < 0x80 && std::strchr("!#$%&'*+-/=?^_`{|}~.", letter));
    case Content::Pin:
      return isDigit(letter);
    default:
      return true;
  }
}

void TextField::erase(size_t to) {
  if (edited.HasSelection()) {
    edited.EraseSelection();
  } else {
    edited.EraseTo(to);
  }
  textEdited();
}

void TextField::moveByKey(const KeyEvent& key, bool selects, bool byWords) {
  const size_t place = edited.Caret();
  const bool closes = edited.HasSelection() && !selects;
  const Rect line = label ? label->Layout().CaretAt(shownByte(place)) : Rect();
  const auto moveLines = [&](float count) {
    edited.MoveTo(placeAt(line.Center() + glm::vec2(0, count * line.Size.y)), selects);
  };
  switch (key.Key) {
    case SDL_SCANCODE_LEFT:
      // Without Shift, an arrow first collapses the selection to its end on that side: from 2 to
      // 6, Left goes to 2 and Right to 6.
      edited.MoveTo(closes    ? edited.SelectionBegin()
                    : byWords ? edited.WordBefore(place)
                              : place - std::min<size_t>(place, 1),
                    selects);
      break;
    case SDL_SCANCODE_RIGHT:
      edited.MoveTo(closes ? edited.SelectionEnd() : byWords ? edited.WordAfter(place) : place + 1, selects);
      break;
    case SDL_SCANCODE_UP:
      if (multiline) moveLines(1);
      break;
    case SDL_SCANCODE_DOWN:
      if (multiline) moveLines(-1);
      break;
    case SDL_SCANCODE_HOME:
      edited.MoveTo(byWords ? 0 : placeAt({-1e6f, line.Center().y}), selects);
      break;
    case SDL_SCANCODE_END:
      edited.MoveTo(byWords ? edited.Length() : placeAt({1e6f, line.Center().y}), selects);
      break;
    default:
      return;
  }
  showCaret();
}

void TextField::useShortcut(SDL_Keycode symbol) {
  auto& clipboard = GetScene().Service<Clipboard>();
  // Passwords can't be copied.
  const bool canCopy = edited.HasSelection() && !isHidden();
  if (symbol == SDLK_a) {
    edited.SelectAll();
    showCaret();
  } else if (symbol == SDLK_v) {
    type(clipboard.Text());
  } else if ((symbol == SDLK_c || symbol == SDLK_x) && canCopy) {
    clipboard.SetText(edited.Selection());
    if (symbol == SDLK_x) erase(edited.Caret());
  }
}

void TextField::textEdited() {
  // The order matters: show reads `text`, and listeners of Changed find both text and label up to
  // date.
  text = edited.Text();
  show();
  Changed(text);
}

void TextField::show() {
  if (placeholder) placeholder->SwitchOn(text.empty() && composed.empty());
  if (!label) return;
  // One sign for each letter, not each byte, so that a place in a hidden text is also its byte in
  // the label.
  std::string shown = isHidden() ? std::string(edited.Length(), '*') : text;
  if (!composed.empty()) shown.insert(shownByte(edited.Caret()), composed);
  label->SetPlainText(shown);
  showCaret();
}

void TextField::showCaret() {
  if (!label || !caret) return;
  caret->Selection.clear();
  caret->ShowsCaret = editing;
  blinkStart = GetScene().GetClock().Time();
  if (editing) {
    const TextLayout& layout = label->Layout();
    const auto letters = ReadLetters(composed);
    // The input method counts its caret in letters, the layout in bytes. A caret past the last
    // letter goes behind the composed text.
    const size_t within = composedCaret < letters.size() ? letters[composedCaret].Byte : composed.size();
    caret->Caret = layout.CaretAt(shownByte(edited.Caret()) + within);
    caret->Caret.Size.x = CaretWidth;
    // Composed letters push the text behind the caret along, so the bytes of `edited` no longer
    // fit the layout.
    if (composed.empty()) {
      caret->Selection = areasBetween(layout, shownByte(edited.SelectionBegin()), shownByte(edited.SelectionEnd()));
    }
    moveIntoView(caret->Caret);
    placeInput(caret->Caret);
  } else {
    moveIntoView({});
  }
  caret->Refresh();
}

void TextField::moveIntoView(const Rect& seen) {
  const auto inside = editing ? room() : std::nullopt;
  if (!inside) return moveTo({0, 0});
  const Rect line{seen.Min + textPlace(), seen.Size};
  moveTo({shiftFor(shift.x, line, inside->Text, inside->Opening, Horizontal),
          shiftFor(shift.y, line, inside->Text, inside->Opening, Vertical)});
}

glm::vec2 TextField::textPlace() const {
  // The label's position already includes the scrolling; taking it off gives a fixed base, so that
  // shifts don't add up.
  return glm::vec2(label->GetRectangle().LocalPosition()) - shift;
}

std::optional<TextField::Room> TextField::room() const {
  if (!label) return std::nullopt;
  const Node* opening = label->GetNode().Parent();
  const auto& lines = label->Layout().Lines();
  if (!opening || lines.empty()) return std::nullopt;
  const glm::vec2 size = label->Layout().Size();
  const Rect& first = lines.front().Area;
  // Lines run downwards from the first: with its top at 100 and a text 60 high, the lower end is
  // at 40.
  return Room{Rectangle::Find(*opening)->LocalRect(),
              {glm::vec2(first.Min.x, first.Max().y - size.y) + textPlace(), size}};
}

void TextField::moveTo(const glm::vec2& wanted) {
  if (wanted == shift) return;
  Rectangle& rectangle = label->GetRectangle();
  // Adds only the difference, since `shift` is already part of the position: from -22 to -30 moves
  // the label by -8.
  rectangle.SetAnchoredPosition(rectangle.AnchoredPosition() + wanted - shift);
  shift = wanted;
}

/// Tells the input method where the caret is, in units of the window from its upper-left corner. The input method shows
/// its suggestions there.
void TextField::placeInput(const Rect& seen) {
  SDL_Window* window = SDL_GetKeyboardFocus();
  const Canvas* canvas = GetNode().FindAbove<Canvas>();
  if (!window || !canvas) return;
  const glm::vec2 screen = GetScene().Service<Screen>().Size();
  glm::ivec2 size;
  SDL_GetWindowSize(window, &size.x, &size.y);
  const auto toWindow = [&](const glm::vec2& local) {
    const glm::vec2 pixel = canvas->ToScreen(label->GetTransform().PointToWorld({local, 0}));
    // Screen pixels count from below, window units from above. On a screen of 2000 by 1000 in a
    // window of 1000 by 500, pixel 400, 800 becomes 200, 100.
    return glm::ivec2(glm::vec2(pixel.x, screen.y - pixel.y) * glm::vec2(size) / screen);
  };
  const glm::ivec2 upper = toWindow({seen.Min.x, seen.Max().y});
  const glm::ivec2 lower = toWindow(seen.Min);
  const SDL_Rect area{upper.x, upper.y, 1, std::max(lower.y - upper.y, 1)};
  SDL_SetTextInputRect(&area);
}

size_t TextField::shownByte(size_t place) const {
  return isHidden() ? place : edited.ByteOf(place);
}

size_t TextField::placeAt(const glm::vec2& local) const {
  const size_t byte = label->Layout().ByteAt(local);
  return isHidden() ? byte : edited.PlaceOf(byte);
}

std::optional<size_t> TextField::placeAt(const Pointer& pointer) const {
  const Canvas* canvas = GetNode().FindAbove<Canvas>();
  if (!canvas || !label) return std::nullopt;
  const auto local = canvas->FromScreen(label->GetTransform(), pointer.Position);
  return local ? std::optional(placeAt(*local)) : std::nullopt;
}

}  // namespace engine
