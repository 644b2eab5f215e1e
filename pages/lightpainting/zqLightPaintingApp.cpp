#include "zqLightPaintingApp.h"

#include "zqCore.h"
#include "zqDialogs.h"
#include "zqNotificationManager.h"
#include "zqTools.h"
#include "zqVisionImageProcessor.h"
#include "zqVisualizationTask.h"

#include <QDir>
#include <QTemporaryDir>
#include <qqml.h>

#include <cstdio>

static const QString PictureFilter = "*.jpg *.jpeg *.png";

static QString importFolder()
{
    return zqTools::storageLocation() + "/importLightPaint";
}

static QString placeOf(const QString& name)
{
    return importFolder() + "/" + name;
}

zqLightPaintingApp::zqLightPaintingApp(QObject* parent)
    : zqAbstractApp("lightPaintingApp", tr("Light Painting"), parent)
{
    qmlRegisterAnonymousType<zqLightPaintingApp>("Corvane", 1);
    update_qml("qrc:/qml/ZqLightPaintingApp.qml");
    m_visualizer.setBlankDuration(get_blankDuration());
    m_visualizer.setProcessDuration(get_processDuration());
    connect(this, &zqLightPaintingApp::blankDurationChanged, &m_visualizer, &zqLightPaintingVis::setBlankDuration);
    connect(this, &zqLightPaintingApp::processDurationChanged, &m_visualizer, &zqLightPaintingVis::setProcessDuration);
    connect(this, &zqLightPaintingApp::processRunningChanged, this,
        [this](bool isRunning) { update_leaveWarning(isRunning ? tr("The sweep would end here.") : QString()); });
    findPicture();
}

static QString whyUnreadable(const QString& path)
{
    const QString refusal = zqVisionImageProcessor::whyRefused(path);
    return !refusal.isEmpty()
        ? refusal
        : zqLightPaintingApp::tr("There is no picture in file %1.").arg(QFileInfo(path).fileName());
}

/// The newest, should an import have been cut off between two.
void zqLightPaintingApp::findPicture()
{
    const QDir folder(importFolder());
    const QStringList names = folder.entryList(PictureFilter.split(' '), QDir::Files, QDir::Time);
    update_currentFileName(names.value(0));
    update_imageLoaded(!names.isEmpty());
}

void zqLightPaintingApp::importImageFile()
{
    importFile(
        zqDialogs::instance()->openFile(tr("Choose file to import"), tr("Pictures") + " (" + PictureFilter + ")"));
}

bool zqLightPaintingApp::importFile(const QString& path)
{
    if (path.isEmpty())
        return false;
    qDebug() << "importFile" << path;
    const QString name = QFileInfo(path).fileName();
    const zqDialogs::Busy busy(tr("Importing..."), name);
    QDir().mkpath(importFolder());
    const QTemporaryDir folder(placeOf(".import-XXXXXX"));
    const QString copy = folder.filePath(name);
    bool isCopied = false;
    QImage picture;
    zqDialogs::doAside([&] {
        isCopied = QFile::copy(path, copy);
        picture = zqLightPaintingVis::loadFromFilePath(copy);
    });
    if (isCopied && picture.isNull()) {
        zqDialogs::instance()->warn(tr("Import error"), whyUnreadable(copy));
        return false;
    }
    if (!isCopied || std::rename(QFile::encodeName(copy), QFile::encodeName(placeOf(name))) != 0) {
        qWarning() << "importFile" << path << placeOf(name);
        zqDialogs::instance()->warn(tr("Import error"),
            tr("Can't copy file %1 to %2. Please check permissions").arg(path, zqTools::storageLocation()));
        return false;
    }
    if (name != get_currentFileName() && zqTools::isStored(placeOf(get_currentFileName())))
        deleteCurrentImageFile();
    stopProcess();
    m_loading.cancel();
    m_visualizer.setPicture(picture);
    update_currentFileName(name);
    update_imageLoaded(true);
    return true;
}

bool zqLightPaintingApp::deleteCurrentImageFile()
{
    stopProcess();
    const QString path = placeOf(get_currentFileName());
    if (!get_currentFileName().isEmpty() && QFile::exists(path) && !QFile::remove(path))
        return false;
    m_loading.cancel();
    m_visualizer.setPicture({});
    update_imageLoaded(false);
    return true;
}

void zqLightPaintingApp::startProcess()
{
    update_processRunning(true);
    m_visualizer.startProcess();
}

void zqLightPaintingApp::stopProcess()
{
    update_processRunning(false);
    m_visualizer.stopProcess();
}

/// The picture of an earlier run is read when it is first needed. One that can't be is tried, and told, at each visit.
void zqLightPaintingApp::startApp()
{
    if (get_imageLoaded() && !m_visualizer.hasPicture() && !m_loading.isStarted())
        m_loading.start([path = placeOf(get_currentFileName())] { return zqLightPaintingVis::loadFromFilePath(path); },
            [this](const QImage& picture) {
                m_visualizer.setPicture(picture);
                if (picture.isNull())
                    QMetaObject::invokeMethod(this, &zqLightPaintingApp::tellUnreadable, Qt::QueuedConnection);
            });
    m_hold.take();
    zqCore::instance()->task()->setVisualizer(&m_visualizer, 0);
}

void zqLightPaintingApp::tellUnreadable()
{
    m_loading.cancel(); // the next visit tries again
    zqNotificationManager::showToast(whyUnreadable(placeOf(get_currentFileName())));
}

void zqLightPaintingApp::stopApp()
{
    stopProcess();
    m_hold.giveBack();
}
