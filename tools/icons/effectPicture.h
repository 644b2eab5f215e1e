#pragma once

#include "zqVertexFrame.h"

/// What an effect made of the plain figure, at even steps of time.
using Film = std::vector<zqVertexFrame>;

/// One picture that tells what an effect does.
struct EffectPicture
{
    zqVertexFrame figure;
    zqVertexFrame trail; ///< where else the figure lies, for effects that hardly bend it
};

/// What every effect is shown by: a blue window round an orange circle. Its lines cross the whole picture, and its
/// colours can become purer as well as paler.
const zqVertexFrame& plainFigure();

/// Picks what shows the most of an effect, and looks least like the pictures that others have taken.
EffectPicture pictureOf(const Film& film, const std::vector<EffectPicture>& taken);
