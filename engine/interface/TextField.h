#pragma once

#include <optional>

#include "engine/interface/Control.h"
#include "engine/interface/EditedText.h"

namespace engine {

class CaretView;
class Label;

/// A text that the user can write.
class TextField : public Control,
                  public PointerClickHandler,
                  public DragHandler,
                  public ScrollHandler,
                  public SubmitHandler,
                  public KeyHandler {
public:
  /// Which letters it takes.
  enum class Content { Standard, Integer, Decimal, Alphanumeric, Name, Email, Password, Pin };
  /// Who gives up gets the old text back. Who goes elsewhere says neither yes nor no.
  enum class End { Submitted, Cancelled, Left };

  /// Where the text is seen. Its parent is the opening behind which long texts move.
  void SetLabel(const Ref<Label>& value);
  /// Seen while the field is empty.
  void SetPlaceholder(const Ref<Graphic>& value);
  Graphic* Placeholder() const { return placeholder.Get(); }

  const std::string& Text() const { return text; }
  void SetText(std::string_view value) { set(value, true); }
  void SetTextQuietly(std::string_view value) { set(value, false); }
  Content ContentType() const { return content; }
  /// The text stays as it is.
  void SetContentType(Content value);
  /// In letters; 0 is none.
  void SetLimit(int value) { limit = value; }
  /// A text of many lines is not replaced or given up by a single key: entering the field selects nothing, and who
  /// cancels keeps what he has written.
  void SetMultiline(bool value) { multiline = value; }

  /// After each change, by the user or by code.
  Event<void(const std::string& text)> Changed;
  /// The user has confirmed the text. The end of the edit follows.
  Event<void(const std::string& text)> Submitted;
  Event<void(const std::string& text, End how)> EditEnded;

  bool IsEditing() const { return editing; }
  /// Whether the text has a use for this arrow.
  bool MovesCaret(SDL_Scancode arrow) const;
  void BeginEdit();
  void EndEdit() { end(End::Left); }
  /// The device has shown its keyboard on the screen for the last edit.
  bool HadScreenKeyboard() const { return keyboardSeen.has_value(); }
  const EditedText& Edited() const { return edited; }
  void Select(size_t from, size_t to);

  void OnPointerDown(Pointer& pointer) override;
  void OnPointerClick(Pointer& pointer) override;
  void OnDragged(Pointer& pointer) override;
  void OnScroll(Pointer& pointer) override;
  void OnSelected() override;
  void OnDeselected() override;
  void OnSubmitted() override;
  bool OnKey(const KeyEvent& key) override;
  void OnText(const TextEvent& event) override;

protected:
  void OnEnabled() override;
  void OnDisabled() override;
  void OnUpdate() override;

private:
  void end(End how);
  void cancel();
  void watchScreenKeyboard();
  void set(std::string_view value, bool tell);
  void type(std::string_view letters);
  bool accepts(char32_t letter) const;
  void erase(size_t to);
  void moveByKey(const KeyEvent& key, bool selects, bool byWords);
  void useShortcut(SDL_Keycode symbol);
  void textEdited();
  /// The text as it is seen: with what an input method composes, or hidden.
  void show();
  void showCaret();
  void moveIntoView(const Rect& caret);
  /// The opening and the whole text behind it, as if it had not moved.
  struct Room {
    Rect Opening;
    Rect Text;
  };
  std::optional<Room> room() const;
  glm::vec2 textPlace() const;
  void moveTo(const glm::vec2& wanted);
  void placeInput(const Rect& caret);
  bool isHidden() const { return content == Content::Password || content == Content::Pin; }
  size_t shownByte(size_t place) const;
  size_t placeAt(const glm::vec2& local) const;
  std::optional<size_t> placeAt(const Pointer& pointer) const;

  Ref<Label> label;
  Ref<Graphic> placeholder;
  Ref<CaretView> caret;
  Content content = Content::Standard;
  int limit = 0;
  bool multiline = false;

  std::string text;
  std::string textBefore;
  EditedText edited;
  std::string composed;
  size_t composedCaret = 0;
  bool editing = false;
  double blinkStart = 0;
  /// When the keyboard on the screen was there last.
  std::optional<double> keyboardSeen;
  /// How far a long text has moved behind its opening.
  glm::vec2 shift{0};
};

}  // namespace engine
