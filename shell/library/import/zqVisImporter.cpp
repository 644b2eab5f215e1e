#include "zqVisImporter.h"

#include "zqAnimationSequenceBezier.h"
#include "zqCore.h"
#include "zqDetailSupport.h"
#include "zqDialogs.h"
#include "zqFxManager.h"
#include "zqIldaObject.h"
#include "zqIldaVisualizer.h"
#include "zqImportTrial.h"
#include "zqMediaFile.h"
#include "zqPreviewProvider.h"
#include "zqService.h"
#include "zqSvgDir.h"
#include "zqTools.h"
#include "zqVisGroup.h"
#include "zqVisionImageProcessor.h"
#include "zqVisualizationTask.h"

#include <QCoreApplication>
#include <QDir>
#include <QImageReader>
#include <QSet>
#include <QTemporaryDir>

#include <cstdio>

static constexpr int PictureLayer = 1; ///< above what the page shows
static constexpr int TrialsPerThread = 2;

const QStringList zqVisImporter::SUPPORTED_EXTENSIONS{"svg", "ild"};

struct zqVisImporter::Batch
{
    /// Several files get one message in the end.
    void report(const QString& title, const QString& text)
    {
        if (isSingle)
            zqDialogs::instance()->warn(title, text);
        else
            messages.append(text);
    }
    /// A yes counts for all files that follow.
    bool mayReplace(const QString& name)
    {
        const QString question = isSingle
            ? tr("Visualizer \"%1\" exists. Would you like to replace it?")
            : tr("Visualizer \"%1\" exists. Would you like to replace it and all other files?");
        isReplacing = isReplacing
            || zqDialogs::instance()->confirm(tr("Visualizer with the same name exists"), question.arg(name));
        return isReplacing;
    }

    void tryAhead(const QStringList& files, int current);
    bool copy(const QString& from, const QString& to, bool isNewEntry);
    void copyMusic(const QString& show, const QString& place, bool isReplacing);
    bool putInPlace(const QString& copy, const QString& from, const QString& to);
    void reportUseless(const QString& path);

    bool isSingle = true;
    bool isReplacing = false;
    bool isProgramEnding = false;
    QStringList messages;
    QHash<QString, std::shared_ptr<zqImportTrial>> trials; ///< by the files that come next
    int looked = 0; ///< how many files have been looked at for a trial
};

zqVisImporter::zqVisImporter(zqVisGroup* group, QObject* parent)
    : zqPropertyObject(parent)
    , m_group(group)
{
    connect(this, &zqVisImporter::qualityChanged, this, [this](int quality) {
        if (auto* picture = dynamic_cast<zqDetailSupport*>(m_picture.get()))
            picture->setImageProcessorQuality(quality);
    });
}

zqVisImporter::~zqVisImporter()
{
    endProcessing();
}

QString zqVisImporter::getImportDirPath()
{
    return zqTools::storageLocation() + "/imports";
}

// Content in its place

static zqVisualizeItem entryOf(
    const QString& path, zqVisualizer* visualizer, const QString& id, bool isManual, bool enabledDefault = true)
{
    zqVisualizeItem entry(id, zqMediaFile::title(path), std::shared_ptr<zqVisualizer>(visualizer));
    entry.enabled = isVisualizerEnabled(id, enabledDefault);
    entry.isManuallyAdded = isManual;
    entry.filePath = path;
    return entry;
}

bool zqVisImporter::addIldFromFile(const QString& ildFilePath, bool isManual, bool withSort, bool enabledDefault,
    bool isIgnoredInRandom, double frameDuration, bool checkSize)
{
    auto show = std::make_unique<zqIldaVisualizer>(ildFilePath);
    if (checkSize && show->frameSize() == 0)
        return false;
    if (frameDuration > 0)
        show->setBaseFrameDuration(frameDuration);
    const QString id = isManual ? ildFilePath : zqMediaFile::title(ildFilePath);
    zqVisualizeItem entry = entryOf(ildFilePath, show.release(), id, isManual, enabledDefault);
    entry.ignoreInRandom = isIgnoredInRandom;
    m_group->addVisualizer(entry, withSort);
    return true;
}

void zqVisImporter::addZqdr1(const QString& visId)
{
    addFiles({visId}, false, true);
}

/// In the order of their paths.
void zqVisImporter::addFiles(QStringList paths, bool withSort, bool isManual)
{
    paths.sort();
    for (const QString& path : qAsConst(paths))
        m_group->addVisualizer(entryOf(path, zqMediaFile::createVisualizer(path), path, isManual), withSort);
}

void zqVisImporter::addZqva2Files(const QString& dirPath, bool withSort, bool isManual)
{
    addFiles(zqMediaFile::filesIn(dirPath, zqMediaFile::Animation), withSort, isManual);
}

void zqVisImporter::addSvgFiles(const QString& dirPath, bool withSort, bool isManual)
{
    QStringList paths = zqMediaFile::filesIn(dirPath, zqMediaFile::Svg);
    for (const QFileInfo& folder : QDir(dirPath).entryInfoList(QDir::Dirs | QDir::NoDotAndDotDot))
        paths += zqMediaFile::filesIn(folder.filePath(), zqMediaFile::Svg);
    addFiles(paths, withSort, isManual);
}

void zqVisImporter::addPictures(const QString& dirPath)
{
    QStringList paths = zqMediaFile::filesIn(dirPath, zqMediaFile::Picture);
    // A picture of any other ending can be imported as well, and must be there again at the next start.
    const QSet<QString> known(paths.begin(), paths.end());
    for (const QFileInfo& file : QDir(dirPath).entryInfoList(QDir::Files | QDir::Hidden)) {
        const QString path = file.absoluteFilePath();
        if (file.isFile() && zqMediaFile::kindOf(path) == zqMediaFile::Picture && !known.contains(path)
            && QImageReader(path).canRead())
            paths.append(path);
    }
    addFiles(paths, true, true);
}

// Files of the user's

/// Names of what is offered to the user.
static QStringList offeredPatterns()
{
    return ("*." + zqVisImporter::SUPPORTED_EXTENSIONS.join(" *.")).split(' ')
        + zqMediaFile::patterns(zqMediaFile::Picture);
}

/// The detail of a picture is settled by hand: pictures come alone.
static QStringList withoutPictures(const QStringList& files)
{
    QStringList accepted;
    QStringList dropped;
    for (const QString& file : files) {
        const bool isAccepted
            = zqVisImporter::SUPPORTED_EXTENSIONS.contains(QFileInfo(file).suffix(), Qt::CaseInsensitive);
        (isAccepted ? accepted : dropped).append(file);
    }
    if (accepted.isEmpty())
        zqDialogs::instance()->warn(zqVisImporter::tr("Import error"),
            zqVisImporter::tr("Multiple selection is allowed only for SVG and ILD files"));
    else if (!dropped.isEmpty())
        zqDialogs::instance()->warn(zqVisImporter::tr("Import warning"),
            zqVisImporter::tr("Multiple selection is allowed only for SVG and ILD files. Dropped files: \n%1")
                .arg(dropped.join('\n')));
    return accepted;
}

bool zqVisImporter::importFile()
{
    const QStringList files = zqDialogs::instance()->openFiles(
        tr("Choose file to import"), tr("Drawings, shows and pictures") + " (" + offeredPatterns().join(' ') + ")");
    return importFiles(files.size() > 1 ? withoutPictures(files) : files);
}

bool zqVisImporter::importFiles(const QStringList& files)
{
    Batch batch;
    batch.isSingle = files.size() < 2;
    const QString imported = importAll(files, batch);
    if (!batch.messages.isEmpty())
        zqDialogs::instance()->warn(tr("Import error"), batch.messages.join('\n'));
    if (imported.isEmpty())
        return false;

    const std::shared_ptr<zqVisualizer> visualizer = m_group->visualizers().value(imported).visualizer;
    if (dynamic_cast<zqDetailSupport*>(visualizer.get()))
        startProcessing(visualizer, imported);
    else
        emit saved(imported);
    return true;
}

/// Returns where the last one is now; empty when there is none.
QString zqVisImporter::importAll(const QStringList& files, Batch& batch)
{
    if (files.isEmpty())
        return {};
    QDir().mkpath(getImportDirPath());
    QString imported;
    zqDialogs::Busy busy(tr("Importing..."), QFileInfo(files[0]).fileName());
    for (int i = 0; i < files.size() && !busy.isCancelled() && !batch.isProgramEnding; ++i) {
        if (!batch.isSingle)
            busy.showProgress(tr("File %1 of %2").arg(i + 1).arg(files.size()), double(i) / files.size());
        batch.tryAhead(files, i);
        const QString path = importOne(files[i], batch);
        if (!path.isEmpty())
            imported = path;
    }
    return imported;
}

/// The next files are tried while this one is put in its place, and while the user is asked.
void zqVisImporter::Batch::tryAhead(const QStringList& files, int current)
{
    const int end = std::min(files.size(), current + 1 + TrialsPerThread * zqImportTrial::threadCount());
    for (; looked < end; ++looked)
        trials.insert(files[looked], zqImportTrial::start(files[looked], getImportDirPath()));
}

/// Copies the file to its place if it can be played. The trial has drawn its preview, too: an entry that is there
/// already hears only of one that is drawn anew.
bool zqVisImporter::Batch::copy(const QString& from, const QString& to, bool isNewEntry)
{
    std::shared_ptr<zqImportTrial> trial = trials.take(from);
    if (!trial)
        trial = zqImportTrial::start(from, getImportDirPath());
    isProgramEnding = !trial->wait();
    if (isProgramEnding)
        return false;
    if (trial->isCopied() && !trial->isUseful()) {
        reportUseless(trial->copy());
        return false;
    }
    if (!putInPlace(trial->copy(), from, to))
        return false;
    if (isNewEntry) {
        const QString preview = zqPreviewProvider::getPreviewPath(to);
        QDir().mkpath(QFileInfo(preview).path());
        (void)std::rename(QFile::encodeName(trial->picture()), QFile::encodeName(preview)); // or it is drawn again
    }
    if (trial->isCut())
        report(tr("Add SVG warning"),
            tr("Max point reached (4000) in %1. SVG will be cut.").arg(QFileInfo(to).fileName()));
    return true;
}

void zqVisImporter::Batch::copyMusic(const QString& show, const QString& place, bool isReplacing)
{
    const QString from = zqIldaObject::musicPath(show);
    const QString to = zqIldaObject::musicPath(place);
    if (!QFileInfo(from).isFile() || (QFile::exists(to) && !isReplacing))
        return;
    const QTemporaryDir folder(getImportDirPath() + "/.import-XXXXXX");
    const QString copy = folder.filePath("music");
    isProgramEnding = !zqDialogs::doAside([&] { (void)QFile::copy(from, copy); });
    putInPlace(copy, from, to);
}

/// There is no copy when the file couldn't be read or the disk is full.
bool zqVisImporter::Batch::putInPlace(const QString& copy, const QString& from, const QString& to)
{
    if (std::rename(QFile::encodeName(copy), QFile::encodeName(to)) == 0)
        return true;
    qWarning() << "importFile" << from << to;
    report(tr("Import error"),
        tr("Can't copy file %1 to %2. Please check permissions").arg(from, zqTools::storageLocation()));
    return false;
}

void zqVisImporter::Batch::reportUseless(const QString& path)
{
    const QString name = QFileInfo(path).fileName();
    switch (zqMediaFile::kindOf(name)) {
    case zqMediaFile::Svg:
        return report(tr("Add SVG error"), tr("Can't load svg file %1.").arg(name));
    case zqMediaFile::Picture: {
        const QString refusal = zqVisionImageProcessor::whyRefused(path);
        return report(
            tr("Add pixel file error"), refusal.isEmpty() ? tr("no lines found in file %1.").arg(name) : refusal);
    }
    default:
        return report(tr("Import error"), tr("There is no picture in file %1.").arg(name));
    }
}

/// Returns where the file is now; empty when it isn't imported.
QString zqVisImporter::importOne(const QString& filePath, Batch& batch)
{
    if (filePath.isEmpty())
        return {};
    const QString place = getImportDirPath() + "/" + QFileInfo(filePath).fileName();
    const bool isReplacing = QFile::exists(place);
    if (isReplacing && !batch.mayReplace(QFileInfo(place).fileName()))
        return {};
    if (!batch.copy(filePath, place, !m_group->visualizers().contains(place)))
        return {};
    if (zqMediaFile::kindOf(filePath) == zqMediaFile::Ilda)
        batch.copyMusic(filePath, place, isReplacing);
    addImported(place);
    return place;
}

static void requestPreview(const zqVisualizeItem& entry)
{
    if (auto* previews = findService<zqPreviewProvider>())
        previews->getPreview(entry);
}

/// An entry that was there already keeps its hotkey, its effect and its places in playlists, and plays the new file.
void zqVisImporter::addImported(const QString& path)
{
    if (!m_group->visualizers().contains(path)) {
        zqVisualizeItem entry = entryOf(path, zqMediaFile::createVisualizer(path), path, true);
        entry.isMissing = true; // as in playlists that have waited for it since the start
        m_group->addVisualizer(entry);
    }
    m_group->manager()->setMissing(path, false);
    requestPreview(m_group->visualizers().value(path));
}

bool zqVisImporter::importFolder(const QUrl& dirUrl, const QString& filePrefix, int maskSize, int fps, int bpm)
{
    const QString folder = QDir::cleanPath(dirUrl.toLocalFile());
    const QString name = QDir(folder).dirName();
    const QString path = getImportDirPath() + "/" + name + ".zqva4";
    qDebug() << "importFolder" << folder << filePrefix << maskSize << fps << bpm;
    QDir().mkpath(getImportDirPath());
    if (QFile::exists(path) && !Batch().mayReplace(name))
        return false;

    const zqDialogs::Busy busy(tr("Importing..."), name);
    bool hasFrames = false;
    bool isSaved = false;
    zqDialogs::doAside([&] {
        zqAnimationSequenceBezier animation;
        animation.loadDir(folder, filePrefix, maskSize, true);
        animation.removeblank();
        hasFrames = !animation.frames().empty() && fps >= 1 && bpm >= 1;
        if (!hasFrames)
            return;
        animation.fps = float(fps);
        animation.bpm = float(bpm);
        animation.autoscale();
        isSaved = animation.save4(path);
    });
    if (!hasFrames) {
        zqDialogs::instance()->warn(tr("Can't load svg dir"), tr("Can't load svgs, please try to adjust parameters"));
        return false;
    }
    if (!isSaved) {
        zqDialogs::instance()->warn(
            tr("Import error"), tr("Can't import SVG folder %1. Please check permissions").arg(path));
        return false;
    }
    addImported(path);
    emit saved(path);
    return true;
}

QString zqVisImporter::generateFilePrefix(const QUrl& dirUrl) const
{
    return zqSvgDir(dirUrl.toLocalFile(), {}, -1).filePrefix();
}

QString zqVisImporter::generateMaskSize(const QUrl& dirUrl) const
{
    return QString::number(zqSvgDir(dirUrl.toLocalFile(), {}, -1).maskSize());
}

// The picture that waits

static void blockEffects(const zqVisImporter* holder, bool isBlocked)
{
    if (auto* effects = findService<zqFxManager>())
        effects->block(holder, isBlocked);
}

static void showAbovePage(zqVisualizer* picture)
{
    if (auto* task = findService(&zqCore::task))
        task->setVisualizer(picture, PictureLayer);
}

void zqVisImporter::startProcessing(const std::shared_ptr<zqVisualizer>& picture, const QString& path)
{
    dynamic_cast<zqDetailSupport&>(*picture).setImageProcessorQuality(get_quality());
    blockEffects(this, true);
    showAbovePage(picture.get());
    m_picture = picture;
    m_picturePath = path;
    update_processingAvailable(true);
}

void zqVisImporter::endProcessing()
{
    if (!m_picture)
        return;
    blockEffects(this, false);
    showAbovePage(nullptr);
    m_picture.reset();
}

void zqVisImporter::save()
{
    if (!get_processingAvailable())
        return;
    endProcessing();
    update_processingAvailable(false);
    // It was drawn with the detail of before.
    QFile::remove(zqPreviewProvider::getPreviewPath(m_picturePath));
    requestPreview(m_group->visualizers().value(m_picturePath));
    emit saved(m_picturePath);
}
