/*
 * Maps paths to builders, sorted by path: adding a path again replaces its builder, and a search
 * compares the string_view directly, without making a string.
 */
#include "engine/scene/Templates.h"

namespace engine {

void Templates::Add(std::string path, Builder build) {
  builders.insert_or_assign(std::move(path), std::move(build));
}

const Builder* Templates::Find(std::string_view path) const {
  const auto found = builders.find(path);
  return found == builders.end() ? nullptr : &found->second;
}

std::vector<std::string> Templates::Names() const {
  std::vector<std::string> names;
  for (const auto& [path, build] : builders) names.push_back(path);
  return names;
}

}  // namespace engine
