#pragma once

#include "zqAbstractApp.h"
#include "zqJobAside.h"
#include "zqLightPaintingVis.h"
#include "zqOutputHold.h"

/// The page of light painting. It keeps one picture, also over restarts.
class zqLightPaintingApp : public zqAbstractApp
{
    Q_OBJECT
    ZQ_READONLY_PROPERTY(bool, imageLoaded, false)
    ZQ_READONLY_PROPERTY(bool, processRunning, false)
    /// Dark seconds before each sweep.
    ZQ_RANGE_PROPERTY(int, blankDuration, 8, 1, 20)
    /// Seconds of a sweep.
    ZQ_RANGE_PROPERTY(int, processDuration, 30, 5, 120)
    /// Without its folder.
    ZQ_READONLY_PROPERTY(QString, currentFileName, {})
public:
    explicit zqLightPaintingApp(QObject* parent);

    /// Takes the place of the picture before, which stays when this one can't be read or copied.
    bool importFile(const QString& path);

    void startApp() override;
    void stopApp() override;

public slots:
    /// Asks for a file first.
    void importImageFile();
    /// False when the file can't be removed.
    bool deleteCurrentImageFile();
    void startProcess();
    void stopProcess();

private:
    void findPicture();
    void tellUnreadable();

    zqLightPaintingVis m_visualizer;
    zqOutputHold m_hold{zqOutputHold::SoundGate}; ///< silence would leave gaps in the photograph
    zqJobAside m_loading; ///< the last member, so that it ends first
};
