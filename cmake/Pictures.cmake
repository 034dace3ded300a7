# The vector files of assets/pictures become atlases beside the programs, drawn again when one of them changes.
add_executable(pack-pictures tools/pictures/PackPictures.cpp engine/graphics/Image.cpp)
target_include_directories(pack-pictures PRIVATE ${PROJECT_SOURCE_DIR})
target_link_libraries(pack-pictures PRIVATE fmt::fmt glm::glm nlohmann_json::nlohmann_json PkgConfig::png PkgConfig::rsvg)

set(atlases ${CMAKE_RUNTIME_OUTPUT_DIRECTORY}/atlases)
file(GLOB_RECURSE drawings CONFIGURE_DEPENDS assets/pictures/*.svg)
# The libraries that draw keep memory until the program ends.
add_custom_command(
  OUTPUT ${atlases}/1x/pictures.json ${atlases}/2x/pictures.json
  COMMAND ${CMAKE_COMMAND} -E env ASAN_OPTIONS=detect_leaks=0 $<TARGET_FILE:pack-pictures>
          ${PROJECT_SOURCE_DIR}/assets/pictures ${atlases}
  DEPENDS pack-pictures ${drawings}
  VERBATIM)
add_custom_target(pictures DEPENDS ${atlases}/1x/pictures.json ${atlases}/2x/pictures.json)
add_dependencies(engine_graphics pictures)
