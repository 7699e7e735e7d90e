#pragma once

#include "engine/draw/Pictures.h"
#include "engine/draw/Raster.h"

// Every picture that may be drawn, by its id: art, letters, shapes, and what cameras drew.
int AddPictureSource(PictureSource source);
void ReplacePictureSource(int picture, PictureSource source); // where nobody draws the old one any more
const PictureSource& SourceOf(int picture);

// Forgets what has been found so far; the next FindPicture reads the indexes again. Pictures found before stay as they
// are.
void RereadPictures();
