#include "zqAppPlatform.h"

#include "zqFontControl.h"
#include "zqPreviewProvider.h"
#include "zqSettingsFile.h"
#include "zqSingleInstance.h"
#include "zqSoundInputManager.h"
#include "zqSvgFontManager.h"
#include "zqSwitch.h"
#include "zqTools.h"
#include "zqTraceManager.h"
#include "zqVisGroup.h"

#include <QDebug>
#include <QDir>
#include <QFileInfo>
#include <QFont>
#include <QFontDatabase>
#include <qqml.h>

zqAppPlatform* zqAppPlatform::s_instance = nullptr;

static constexpr const char* UiFontFiles[] = {
    ":/font/SFUIText/SF-UI-Text-Regular.otf",
    ":/font/AvenirNextLTPro/AvenirNextLTPro-Demi.ttf",
    ":/font/AvenirNextLTPro/AvenirNextLTPro-Regular.ttf",
    ":/font/MOAM91.otf",
};

/// The window names its fonts by the families on the left; free ones of the same character take their place.
static constexpr struct
{
    const char* named;
    const char* free;
} FontSubstitutes[] = {{"SF UI Text", "Inter"}, {"Avenir Next LT Pro", "Manrope"}, {"MOAM91", "Play"}};

static constexpr struct
{
    const char* title;
    const char* prefix;
    bool isCounterOnly;
    float interLetterSuffix;
} VectorFonts[] = {
    {"Ubuntu", "ubuntu", false, 0.36f},
    {"Pacifico", "pacifico", false, 0.36f},
    {"Brixton Outline", "brixtonoutline", false, 0.36f},
    {"Poppins Outline", "poppins", false, 0.36f},
    {"Doris", "doris", false, 0.36f},
    {"Elixia", "elixia", false, 1},
    {"Reeniebeanie", "reeniebeanie", false, 0.36f},
    {"Brave", "brave", false, 0.36f},
    {"Myriad", "myriad", true, 0.36f},
};

void zqAppPlatform::initResources()
{
    zqCore::initResources();
}

void zqAppPlatform::registerMetaTypes()
{
    zqFontControl::registerMetaTypes();
    zqShortcutItem::registerMetaTypes();
    zqSwitch::registerMetaTypes();
    zqVisGroup::registerMetaTypes();
}

zqAppPlatform::zqAppPlatform(QQmlApplicationEngine* engine, QObject* parent)
    : QObject(parent)
    , m_singleInstance(new zqSingleInstance(zqTools::storageLocation(), this))
    , m_core(zqCore::create(this))
    , m_qmlEngine(engine)
{
    qmlRegisterAnonymousType<zqShortcutManager>("Corvane", 1);
    m_core->setStorageDir(zqTools::storageLocation());
    m_core->setResourceDir(zqTools::resourceDir());
    s_instance = this;
    m_services.enter(engine);
}

zqAppPlatform::~zqAppPlatform()
{
    s_instance = nullptr;
}

bool zqAppPlatform::isAnotherInstanceRunning() const
{
    return m_singleInstance->isAnotherRunning();
}

static void loadUiFonts()
{
    for (const char* file : UiFontFiles)
        if (QFontDatabase::addApplicationFont(file) < 0)
            qCritical() << "couldn't add application font" << file;
    for (const auto& [named, free] : FontSubstitutes)
        QFont::insertSubstitution(named, free);
}

/// Folders in which a program that was killed was trying what the user imported.
static void removeHalfImports(const QString& storage)
{
    for (const QFileInfo& folder : QDir(storage).entryInfoList(QDir::Dirs | QDir::NoDotAndDotDot))
        for (const QFileInfo& left : QDir(folder.filePath()).entryInfoList({".import-*"}, QDir::Dirs | QDir::Hidden))
            zqTools::removeFolder(left.filePath());
}

bool zqAppPlatform::initialize()
{
    zqSettingsFile::removeDrafts(m_core->storageDir());
    removeHalfImports(m_core->storageDir());
    loadUiFonts();
    return m_core->initialize();
}

void zqAppPlatform::startMainApp()
{
    make<zqTraceManager>(m_core->task());
    make<zqPreviewProvider>();
    make<zqSoundInputManager>(m_core->soundDeviceManager(), m_core->musicManager());
    addVectorFonts(m_core->svgFontManager());
}

void zqAppPlatform::addVectorFonts(zqSvgFontManager* fonts)
{
    for (const auto& [title, prefix, isCounterOnly, interLetterSuffix] : VectorFonts)
        fonts->addFont({title, prefix, isCounterOnly, interLetterSuffix});
}
