/*
 * Registers the gallery's pages under their paths.
 */
#include "game/views/gallery/GallerySamples.h"

#include "game/views/gallery/Sheets.h"
#include "game/windows/samples/Samples.h"

namespace game {

void AddGallerySamples(Samples& samples) {
  samples.AddView("Gallery/Controls", gallery::BuildControls);
  // A further state of the page above: it has the same path, and its function expects the controls
  // that BuildControls has made.
  samples.Add("Gallery/Controls", "While they are used", gallery::UseControls);
  samples.AddView("Gallery/Flat board", gallery::BuildFlatBoard);
  samples.AddView("Gallery/Layouts", gallery::BuildLayouts);
  samples.AddView("Gallery/Motions", gallery::BuildMotions);
  samples.AddView("Gallery/Pictures", gallery::BuildPictures);
  samples.AddView("Gallery/Texts", gallery::BuildTexts);
  samples.AddView("Gallery/Tilted board", gallery::BuildTiltedBoard);
}

}  // namespace game
