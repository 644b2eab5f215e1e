#include "zqImportApp.h"

#include "zqDialogs.h"
#include "zqMyMediaVisGroup.h"
#include "zqVisImporter.h"

#include <QDesktopServices>
#include <qqml.h>

zqImportApp::zqImportApp(QObject* parent)
    : zqAbstractApp("importApp", tr("Import"), parent)
    , m_visGroup(new zqMyMediaVisGroup(this))
{
    qmlRegisterAnonymousType<zqImportApp>("Corvane", 1);
    update_qml("qrc:/qml/ZqImportApp.qml");
    m_visGroup->init();
}

void zqImportApp::startApp()
{
    m_hold.take();
}

void zqImportApp::stopApp()
{
    m_hold.giveBack();
    m_visGroup->importer()->save();
}

void zqImportApp::openImportFolder() const
{
    QDesktopServices::openUrl(QUrl::fromLocalFile(zqVisImporter::getImportDirPath()));
}

QUrl zqImportApp::chooseFolder() const
{
    const QString folder = zqDialogs::instance()->openFolder(tr("Select Folder"));
    return folder.isEmpty() ? QUrl() : QUrl::fromLocalFile(folder);
}
