#pragma once

#include <string>
#include <string_view>

namespace engine {

/// A text that is being edited, with caret and selection. Places are indices of letters, not bytes.
class EditedText {
public:
  void Set(std::string_view text);
  std::string Text() const { return part(0, letters.size()); }
  size_t Length() const { return letters.size(); }
  char32_t At(size_t place) const { return letters[place]; }

  size_t Caret() const { return caret; }
  /// The other end of the selection; equal to the caret where nothing is selected.
  size_t Anchor() const { return anchor; }
  size_t SelectionBegin() const { return caret < anchor ? caret : anchor; }
  size_t SelectionEnd() const { return caret < anchor ? anchor : caret; }
  bool HasSelection() const { return caret != anchor; }
  std::string Selection() const { return part(SelectionBegin(), SelectionEnd()); }

  void MoveTo(size_t place, bool selects);
  void SelectAll();
  void SelectWordAt(size_t place);
  size_t WordBefore(size_t place) const;
  size_t WordAfter(size_t place) const;

  /// Replaces the selection by the letter.
  void Insert(char32_t letter);
  void EraseSelection();
  /// Erases the text between the caret and this place.
  void EraseTo(size_t place);

  /// Number of bytes before this place.
  size_t ByteOf(size_t place) const { return part(0, place).size(); }
  size_t PlaceOf(size_t byte) const;

private:
  std::string part(size_t begin, size_t end) const;

  std::u32string letters;
  size_t caret = 0;
  size_t anchor = 0;
};

}  // namespace engine
