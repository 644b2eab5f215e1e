#include "zqBurnMulti.h"

#include "zqCore.h"
#include "zqDialogs.h"
#include "zqHardwareManager.h"
#include "zqLaserController.h"
#include "zqMediaFile.h"
#include "zqPreviewSupport.h"
#include "zqService.h"
#include "zqTools.h"
#include "zqVisionImageProcessor.h"
#include "zqVisualizationTask.h"

static constexpr int WatchInterval = 100; ///< milliseconds
static constexpr int PictureSize = 1024; ///< pixels: more than any laser can show

namespace {

/// One of the drawings that are worth burning, which shines on the material as any preview of a burn. Its tile has the
/// picture that drawings have elsewhere.
class DrawingToBurn : public zqBurnVisualizer, public zqPreviewSupport
{
public:
    explicit DrawingToBurn(const QString& path)
        : m_path(path)
        , m_drawing(zqMediaFile::createVisualizer(path))
    {
    }

    QString visualizerName() const override { return zqMediaFile::title(m_path); }
    void prepare() override
    {
        if (m_loading.isStarted())
            return;
        m_loading.start([path = m_path] { return zqBurnPath::ofFile(path); },
            [this](const zqBurnPath::File& file) {
                setLines(file.lines);
                m_isLoaded = true;
            });
    }
    bool isReady() const override { return m_isLoaded; }

    QImage createPreview() override { return dynamic_cast<zqPreviewSupport&>(*m_drawing).createPreview(); }
    QString previewPath() const override { return m_path; }

private:
    const QString m_path;
    const std::unique_ptr<zqVisualizer> m_drawing;
    std::atomic<bool> m_isLoaded{false};
    zqJobAside m_loading; ///< the last member, so that it ends first
};

} // namespace

zqBurnMulti::zqBurnMulti(QObject* parent)
    : zqStoredObject(parent)
    , m_visGroup(new zqVisGroup("burnPreview", this))
{
    m_watch.setInterval(WatchInterval);
    zqPictureProvider::add("burnmulti", [this] { return m_cells.get(); });
    fillGroup();
    connectParts();
    store("shortcutEnabled", "burnApp/shortcutEnabled");
    restoreStored();
}

zqBurnMulti::~zqBurnMulti() = default;

void zqBurnMulti::fillGroup()
{
    const QString folder = zqTools::resourceDir() + "/svg/burn/complex";
    const QStringList paths
        = zqMediaFile::filesIn(folder, zqMediaFile::Svg) + zqMediaFile::filesIn(folder, zqMediaFile::Ilda);
    for (const QString& path : paths) {
        zqVisualizeItem drawing(path, zqMediaFile::title(path), std::make_shared<DrawingToBurn>(path));
        drawing.filePath = path;
        m_visGroup->addVisualizer(drawing);
    }
    m_visGroup->init();
}

void zqBurnMulti::connectParts()
{
    connect(this, &zqBurnMulti::isActiveChanged, this, [this](bool isActive) { isActive ? start() : stop(); });
    connect(this, &zqBurnMulti::burnModeChanged, this, &zqBurnMulti::onModeChanged);
    for (const auto changed : {&zqBurnMulti::imageSensValueChanged, &zqBurnMulti::imageMaxlenValueChanged,
             &zqBurnMulti::imageDetailValueChanged})
        connect(this, changed, this, &zqBurnMulti::onTracingChanged);
    for (const auto changed : {&zqBurnMulti::imageDensityXChanged, &zqBurnMulti::imageDensityYChanged,
             &zqBurnMulti::imageDitherModeChanged, &zqBurnMulti::speedValueChanged, &zqBurnMulti::speedValue2Changed})
        connect(this, changed, this, &zqBurnMulti::applySettings);
    connect(this, &zqBurnMulti::imageNegativeChanged, this, &zqBurnMulti::applySettings);

    connect(&m_watch, &QTimer::timeout, this, &zqBurnMulti::refresh);
    connect(m_visGroup, &zqVisGroup::isActiveChanged, this, &zqBurnMulti::activateVisualizer);
    const auto pause = [this] {
        burner()->loseOutput();
        refresh();
    };
    if (const zqLaserController* laser = findService(&zqCore::laserController))
        connect(laser, &zqLaserController::isActiveChanged, this, pause);
    // The laser stays switched on without a projector: one that is plugged in again must not go on by itself, even if
    // it was gone for a moment only.
    if (const zqHardwareManager* hardware = findService(&zqCore::hardwareManager))
        connect(hardware, &zqHardwareManager::deviceCountChanged, this, pause);
}

// The page comes and goes

void zqBurnMulti::start()
{
    m_content = Content::Snapshot;
    if (!update_burnMode(Vector))
        onModeChanged();
    m_watch.start();
}

void zqBurnMulti::stop()
{
    m_watch.stop();
    // First, or it would clear the laser when the next page draws.
    m_visGroup->set_isActive(false);
    cancelBurn();
}

void zqBurnMulti::activateVisualizer()
{
    auto* task = findService(&zqCore::task);
    if (task && get_isActive() && !m_visGroup->get_isActive())
        task->setVisualizer(burner(), 0);
}

zqRasterBurner* zqBurnMulti::rasterBurner()
{
    if (m_burnMode == RasterLines)
        return &m_lines;
    return m_burnMode == RasterDots ? &m_dots : nullptr;
}

zqBurner* zqBurnMulti::burner()
{
    return rasterBurner() ? static_cast<zqBurner*>(rasterBurner()) : &m_vector;
}

bool zqBurnMulti::isBurning()
{
    return burner()->state() != zqBurner::Idle;
}

// What is burned

void zqBurnMulti::loadFile()
{
    const QString path = zqDialogs::instance()->openFile(
        tr("Choose file to import"), tr("Drawings and pictures") + " (*.svg *.ild *.jpg *.jpeg *.png *.bmp)");
    if (path.isEmpty())
        return;
    const auto kind = zqMediaFile::kindOf(path);
    if (kind == zqMediaFile::Animation || kind == zqMediaFile::Drawing)
        zqDialogs::instance()->warn(tr("File is not supported"), tr("Please choose SVG/ILD/JPG/JPEG/PNG/BMP file"));
    else
        loadFromFile(path);
}

void zqBurnMulti::loadFromFile(const QString& path)
{
    if (isBurning())
        return;
    m_content = Content::File;
    m_filePath = path;
    m_picture = {};
    const bool isPicture = zqMediaFile::kindOf(path) == zqMediaFile::Picture;
    if (isPicture || !update_burnMode(Vector)) // another mode loads by itself
        load();
}

void zqBurnMulti::loadTestPattern()
{
    if (isBurning())
        return;
    m_content = Content::TestPattern;
    load();
}

void zqBurnMulti::applyListItem(int index)
{
    const zqVisModel* rows = m_visGroup->manager()->model();
    const zqVisualizeItem item = m_visGroup->visualizers().value(rows->getVisualizerId(index));
    if (item.isValid())
        loadFromFile(item.filePath);
}

void zqBurnMulti::onModeChanged()
{
    const bool isPicture = m_content == Content::File && zqMediaFile::kindOf(m_filePath) == zqMediaFile::Picture;
    if (m_burnMode != Vector && !isPicture)
        m_content = Content::TestPattern;
    load();
    activateVisualizer();
}

void zqBurnMulti::load()
{
    m_loading.cancel();
    ++m_job;
    m_isLoaded = false;
    update_errorText({});
    update_showRasterBurnSettings(rasterBurner());
    update_showEdgeDetectionSettings(false);

    if (m_content == Content::File) {
        m_picture.isNull() ? readFile() : usePicture();
        return;
    }
    if (rasterBurner())
        rasterBurner()->loadTestPattern();
    else if (m_content == Content::TestPattern)
        m_vector.setLines(zqBurnPath::ofTestPattern(), true);
    else if (auto* task = findService(&zqCore::task))
        m_vector.setLines(zqBurnPath::ofFrame(task->lastLitFrame()));
    setLoaded();
}

/// Only the result of the last job counts.
template <typename Work, typename Take> void zqBurnMulti::doAside(Work work, Take take)
{
    m_loading.start(work, [this, take, job = ++m_job](auto result) {
        const auto takeHere = [this, take, job, result = std::move(result)] {
            if (job == m_job)
                take(result);
        };
        QMetaObject::invokeMethod(this, takeHere, Qt::QueuedConnection);
    });
    refresh();
}

void zqBurnMulti::readFile()
{
    const QString path = m_filePath;
    if (zqMediaFile::kindOf(path) == zqMediaFile::Picture) {
        const auto read = [path] {
            return zqVisionImageProcessor::readPicture(PictureSize, path);
        };
        doAside(read, [this, path](const QImage& picture) {
            m_picture = picture;
            if (!picture.isNull())
                return usePicture();
            const QString refusal = zqVisionImageProcessor::whyRefused(path);
            fail(refusal.isEmpty() ? tr("Can't load image") : refusal);
        });
        return;
    }
    const auto read = [path] {
        return zqBurnPath::ofFile(path);
    };
    doAside(read, [this](const zqBurnPath::File& file) {
        if (file.lines.empty())
            return fail(file.error);
        m_vector.setLines(file.lines);
        setLoaded();
    });
}

void zqBurnMulti::usePicture()
{
    if (rasterBurner()) {
        rasterBurner()->loadImage(m_picture);
        setLoaded();
    } else {
        update_showEdgeDetectionSettings(true);
        trace();
    }
}

void zqBurnMulti::trace()
{
    const float sens = 0.8f * float(m_imageSensValue) / 100 + 0.1f;
    const float maxlen = 3 * float(m_imageMaxlenValue) / 100 + 1;
    const float detail = 2.66f * float(m_imageDetailValue) / 100 + 0.33f;
    const auto work = [picture = m_picture, sens, maxlen, detail] {
        return zqBurnPath::ofPicture(picture, sens, maxlen, detail);
    };
    doAside(work, [this](const zqBurnPath::Lines& lines) {
        if (isBurning()) {
            m_areSettingsDue = true;
            return;
        }
        // No box: the next step of a slider may find lines.
        update_errorText(lines.empty() ? tr("Can't analyze the image") : QString());
        m_isLoaded = !lines.empty();
        if (m_isLoaded)
            m_vector.setLines(lines); // else the last ones stay in sight
        applySettings();
    });
}

void zqBurnMulti::setLoaded()
{
    m_isLoaded = true;
    applySettings();
}

void zqBurnMulti::fail(const QString& error)
{
    update_errorText(error);
    refresh();
    zqDialogs::instance()->warn(tr("Can't load"), error);
}

// How it is burned

void zqBurnMulti::onTracingChanged()
{
    if (isBurning())
        m_areSettingsDue = true;
    else if (m_showEdgeDetectionSettings)
        trace();
}

void zqBurnMulti::applySettings()
{
    if (isBurning()) {
        m_areSettingsDue = true;
        return;
    }
    const bool isGreyscale = m_imageDitherMode == zqBurnGrid::Greyscale;
    update_showSpeedSlider2(rasterBurner() ? isGreyscale : m_content == Content::TestPattern);
    // A slider that doesn't show has no say.
    burner()->setSpeeds(float(m_speedValue) / 100, m_showSpeedSlider2 ? float(m_speedValue2) / 100 : 1);
    if (rasterBurner()) {
        rasterBurner()->setParams({m_imageDensityX, m_imageDensityY, m_imageDitherMode, m_imageNegative});
        m_cells.set(rasterBurner()->previewPicture());
        emit imageAvailable();
    }
    refresh();
}

// The burn

void zqBurnMulti::beginBurn()
{
    if (!m_isReady)
        return;
    burner()->beginBurn();
    refresh();
}

void zqBurnMulti::cancelBurn()
{
    burner()->cancelBurn();
    update_progress(0);
    refresh();
}

void zqBurnMulti::pauseBurn()
{
    burner()->pauseBurn();
    refresh();
}

void zqBurnMulti::resumeBurn()
{
    burner()->resumeBurn();
    refresh();
}

void zqBurnMulti::refresh()
{
    const bool isRunning = isBurning();
    // What a burn has reached at its end stays in sight, whatever is loaded then.
    if (isRunning || m_isRunning)
        update_progress(burner()->progress());
    update_isRunning(isRunning);
    if (m_areSettingsDue && !isRunning) {
        m_areSettingsDue = false;
        applySettings();
        onTracingChanged();
    }
    update_isReady(m_isLoaded && burner()->estimate() > 0);
    update_isPaused(burner()->state() == zqBurner::Paused);
    const zqHardwareManager* hardware = findService(&zqCore::hardwareManager);
    update_isLit(hardware && hardware->isAnyActive());
    refreshStatusText();
}

void zqBurnMulti::refreshStatusText()
{
    const float seconds = burner()->estimate();
    if (!m_isReady)
        update_statusText("waiting");
    else if (m_isRunning)
        update_statusText(
            QString("%1% done, %2 seconds remaining").arg(int(100 * m_progress)).arg(int((1 - m_progress) * seconds)));
    else
        update_statusText(QString("ready. %1 seconds estimate").arg(int(seconds)));
}
