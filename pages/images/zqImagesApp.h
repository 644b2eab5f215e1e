#pragma once

#include "zqVisGroupApp.h"

/// The drawings that come with the program, one group for each folder of them. A file is read when it is shown.
class zqImagesApp : public zqVisGroupApp
{
    Q_OBJECT
public:
    explicit zqImagesApp(QObject* parent);
};
