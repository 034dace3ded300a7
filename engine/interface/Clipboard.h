#pragma once

#include <string>

namespace engine {

/// The texts that the user copies and pastes: scene.Service<Clipboard>(). Without a desktop it keeps them itself.
class Clipboard {
public:
  std::string Text() const;
  void SetText(const std::string& value);

private:
  std::string own;
};

}  // namespace engine
