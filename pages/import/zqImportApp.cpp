#include "zqImportApp.h"

#include "zqDialogs.h"
#include "zqMyMediaVisGroup.h"
#include "zqOpenOutside.h"
#include "zqVisImporter.h"

#include <qqml.h>

static const QUrl LogoDesign{"https://www.ravelin.example/laser-logo-design"};

zqImportApp::zqImportApp(QObject* parent)
    : zqAbstractApp("importApp", tr("Import"), parent)
    , m_visGroup(new zqMyMediaVisGroup(this))
{
    qmlRegisterAnonymousType<zqImportApp>("Corvane", 1);
    update_qml("qrc:/qml/ZqImportApp.qml");
    m_visGroup->init();
    // A pad may open another page while the file is read: the picture would lie over what plays there.
    connect(m_visGroup->importer(), &zqVisImporter::processingAvailableChanged, this, [this](bool isWaiting) {
        if (isWaiting && !get_isActive())
            m_visGroup->importer()->save();
    });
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
    openOutside(QUrl::fromLocalFile(zqVisImporter::getImportDirPath()));
}

void zqImportApp::openLogoDesign() const
{
    openOutside(LogoDesign);
}

QUrl zqImportApp::chooseFolder() const
{
    const QString folder = zqDialogs::instance()->openFolder(tr("Select Folder"));
    return folder.isEmpty() ? QUrl() : QUrl::fromLocalFile(folder);
}
