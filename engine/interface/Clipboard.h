#pragma once

#include <string>

namespace engine {

/// The clipboard of the desktop: scene.Service<Clipboard>(). Without a desktop, this object keeps the text itself.
class Clipboard {
public:
  std::string Text() const;
  void SetText(const std::string& value);

private:
  std::string own;
};

}  // namespace engine
