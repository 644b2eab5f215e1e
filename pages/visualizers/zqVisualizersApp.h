#pragma once

#include "zqVisGroupApp.h"

/// The page of the visualizers that come with the program: figures that dance to the music.
class zqVisualizersApp : public zqVisGroupApp
{
    Q_OBJECT
public:
    explicit zqVisualizersApp(QObject* parent);
};
