#include "engine/interface/EditedText.h"

#include <algorithm>

#include "engine/graphics/Letters.h"
#include "engine/storage/Utf8.h"

namespace engine {

void EditedText::Set(std::string_view text) {
  letters.clear();
  for (const Letter& letter : ReadLetters(text)) letters += letter.Code;
  caret = std::min(caret, letters.size());
  anchor = std::min(anchor, letters.size());
}

void EditedText::MoveTo(size_t place, bool selects) {
  caret = std::min(place, letters.size());
  if (!selects) anchor = caret;
}

void EditedText::SelectAll() {
  anchor = 0;
  caret = letters.size();
}

void EditedText::SelectWordAt(size_t place) {
  anchor = caret = std::min(place, letters.size());
  while (anchor > 0 && !IsSpace(letters[anchor - 1])) --anchor;
  while (caret < letters.size() && !IsSpace(letters[caret])) ++caret;
}

size_t EditedText::WordBefore(size_t place) const {
  while (place > 0 && IsSpace(letters[place - 1])) --place;
  while (place > 0 && !IsSpace(letters[place - 1])) --place;
  return place;
}

size_t EditedText::WordAfter(size_t place) const {
  while (place < letters.size() && !IsSpace(letters[place])) ++place;
  while (place < letters.size() && IsSpace(letters[place])) ++place;
  return place;
}

void EditedText::Insert(char32_t letter) {
  EraseSelection();
  letters.insert(letters.begin() + caret, letter);
  MoveTo(caret + 1, false);
}

void EditedText::EraseSelection() {
  const size_t begin = SelectionBegin();
  letters.erase(begin, SelectionEnd() - begin);
  MoveTo(begin, false);
}

void EditedText::EraseTo(size_t place) {
  anchor = std::min(place, letters.size());
  EraseSelection();
}

size_t EditedText::PlaceOf(size_t byte) const {
  size_t place = 0;
  for (size_t bytes = 0; place < letters.size(); ++place) {
    bytes += part(place, place + 1).size();
    if (bytes > byte) break;
  }
  return place;
}

std::string EditedText::part(size_t begin, size_t end) const {
  std::string text;
  for (size_t place = begin; place < end; ++place) AppendLetter(text, letters[place]);
  return text;
}

}  // namespace engine
