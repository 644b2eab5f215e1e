#pragma once

#include "zqBurnDotsVisualizer.h"
#include "zqBurnLinesVisualizer.h"
#include "zqBurnPath.h"
#include "zqBurnVisualizer.h"
#include "zqJobAside.h"
#include "zqPictureProvider.h"
#include "zqStoredObject.h"
#include "zqVisGroup.h"

#include <QTimer>

/// What the burn page steers: what is burned, how, and the burn itself. It puts the burner of the chosen mode on the
/// laser and reads its state ten times a second. All settings rest while a burn runs, whoever moves their sliders, and
/// count from its end on.
class zqBurnMulti : public zqStoredObject
{
    Q_OBJECT
public:
    enum Mode
    {
        Vector,
        RasterLines,
        RasterDots
    };
    Q_ENUM(Mode)

    /// The page is on show.
    ZQ_PROPERTY(bool, isActive, false)
    /// Ctrl+B burns what is on the laser; kept in the settings.
    ZQ_PROPERTY(bool, shortcutEnabled, true)

    /// A `Mode`.
    ZQ_RANGE_PROPERTY(int, burnMode, Vector, Vector, RasterDots)
    Q_PROPERTY(QStringList burnModesList READ burnModesList CONSTANT)

    /// @name The burn
    /// There is something to burn.
    ZQ_READONLY_PROPERTY(bool, isReady, false)
    /// A projector shines: one whose cable is out, or that waits while another one burns, doesn't.
    ZQ_READONLY_PROPERTY(bool, isLit, false)
    /// Also while it pauses.
    ZQ_READONLY_PROPERTY(bool, isRunning, false)
    ZQ_READONLY_PROPERTY(bool, isPaused, false)
    /// 0 to 1.
    ZQ_READONLY_PROPERTY(float, progress, 0)
    ZQ_READONLY_PROPERTY(QString, statusText, {})
    /// Why the last file can't be burned; empty when it can.
    ZQ_READONLY_PROPERTY(QString, errorText, {})

    /// @name Speeds in per cent; with both, dark parts have the slower one
    ZQ_RANGE_PROPERTY(int, speedValue, 100, 1, 100)
    ZQ_RANGE_PROPERTY(int, speedValue2, 100, 1, 100)
    ZQ_READONLY_PROPERTY(bool, showSpeedSlider2, false)

    /// @name How a picture becomes lines, in per cent
    ZQ_READONLY_PROPERTY(bool, showEdgeDetectionSettings, false)
    ZQ_RANGE_PROPERTY(int, imageSensValue, 50, 0, 100)
    ZQ_RANGE_PROPERTY(int, imageMaxlenValue, 50, 0, 100)
    ZQ_RANGE_PROPERTY(int, imageDetailValue, 50, 0, 100)

    /// @name How a picture becomes cells
    ZQ_READONLY_PROPERTY(bool, showRasterBurnSettings, false)
    ZQ_RANGE_PROPERTY(int, imageDensityX, 50, zqBurnGrid::MinCells, zqBurnGrid::MaxCells)
    ZQ_RANGE_PROPERTY(int, imageDensityY, 50, zqBurnGrid::MinCells, zqBurnGrid::MaxCells)
    /// A `zqBurnGrid::Dithering`.
    ZQ_RANGE_PROPERTY(int, imageDitherMode, zqBurnGrid::Checkerboard, zqBurnGrid::BlackAndWhite, zqBurnGrid::Greyscale)
    Q_PROPERTY(QStringList imageDitherModesList READ imageDitherModesList CONSTANT)
    ZQ_PROPERTY(bool, imageNegative, false)

    /// Drawings that are worth burning; an active group shows them on the laser.
    Q_PROPERTY(zqVisGroup* visGroup READ visGroup CONSTANT)
public:
    explicit zqBurnMulti(QObject* parent);
    ~zqBurnMulti() override;

    static QStringList burnModesList() { return {"Vector", "Raster Lines", "Raster Dots"}; }
    static QStringList imageDitherModesList() { return {"Black and White", "Checkerboard", "Diffuse", "Greyscale"}; }
    zqVisGroup* visGroup() const { return m_visGroup; }

public slots:
    /// Lets the user choose a file.
    void loadFile();
    /// Drawings and shows burn as lines: they change the mode.
    void loadFromFile(const QString& path);
    void loadTestPattern();
    /// That row of the drawings.
    void applyListItem(int index);

    void beginBurn();
    void cancelBurn();
    void pauseBurn();
    void resumeBurn();

signals:
    /// There is another picture of the cells, as `image://burnmulti/`.
    void imageAvailable();

private:
    enum class Content
    {
        Snapshot, ///< what was on the laser before the page came
        TestPattern,
        File
    };

    void connectParts();
    void fillGroup();
    void start();
    void stop();
    void activateVisualizer();

    zqRasterBurner* rasterBurner();
    zqBurner* burner();
    bool isBurning();

    void onModeChanged();
    void load();
    void readFile();
    void usePicture();
    void trace();
    void setLoaded();
    void fail(const QString& error);
    template <typename Work, typename Take> void doAside(Work work, Take take);

    void onTracingChanged();
    void applySettings();
    void refresh();
    void refreshStatusText();

    zqVisGroup* m_visGroup;
    zqBurnVisualizer m_vector;
    zqBurnLinesVisualizer m_lines;
    zqBurnDotsVisualizer m_dots;

    Content m_content = Content::Snapshot;
    QString m_filePath;
    QImage m_picture; ///< of the file, if it is one
    bool m_isLoaded = false;
    bool m_areSettingsDue = false; ///< they changed during a burn

    zqLatestPicture m_cells; ///< as the page shows them
    QTimer m_watch;
    int m_job = 0; ///< number of the one whose result is awaited
    zqJobAside m_loading; ///< the last member, so that it ends first
};
