#include "zqVisAbstractGenerator.h"

#include "zqAppCore.h"
#include "zqAutoPlayListener.h"
#include "zqNotificationManager.h"
#include "zqRandomGenerator.h"
#include "zqSettingsWrapper.h"
#include "zqVisualizationTask.h"

#include <QCoreApplication>
#include <QDir>
#include <QFileInfo>

static const QString SmoothTransformationKey = QStringLiteral("visabstract/smoothTransformation");
static constexpr int BaseLayer = 0;

static void showToast(const QString& message)
{
    const zqAppCore* core = zqAppCore::instance();
    if (core && core->notificationManager())
        core->notificationManager()->showToast(message);
}

static void changeRandomEffect()
{
    const zqAppCore* core = zqAppCore::instance();
    if (core && core->fxManager())
        core->fxManager()->nextIfRandom();
}

zqVisAbstractGenerator::zqVisAbstractGenerator(QObject* parent)
    : zqPropertyObject(parent)
    , m_autoPlayListener(new zqAutoPlayListener(this))
{
    for (const zqVisAbstractKind& kind : visAbstractKinds()) {
        zqVisAbstractGener* generator = kind.createGenerator(this);
        connect(generator->model(), &zqVisAbstractModel::lockedModeToggled, this, &zqVisAbstractGenerator::setLockMode);
        connect(this, &zqVisAbstractGenerator::smoothTransformationChanged, generator->getVisualizer(),
            [visualizer = generator->getVisualizer()](
                bool isSmooth) { visualizer->setSmoothTransformation(isSmooth); });
        m_generators.push_back(generator);
    }
    restoreLastPresets();
    restoreSmoothTransformation();

    connect(this, &zqVisAbstractGenerator::isActiveChanged, this, &zqVisAbstractGenerator::onActiveChanged);
    connect(this, &zqVisAbstractGenerator::modeVisChanged, this, &zqVisAbstractGenerator::showCurrent);
    connect(m_autoPlayListener, &zqAutoPlayListener::nextTriggered, this, &zqVisAbstractGenerator::next);
    connect(m_autoPlayListener, &zqAutoPlayListener::previousTriggered, this, &zqVisAbstractGenerator::previous);
    connect(qApp, &QCoreApplication::aboutToQuit, this, &zqVisAbstractGenerator::saveLastPreset);
}

void zqVisAbstractGenerator::restoreSmoothTransformation()
{
    QSettings* settings = zqSettingsWrapper::instance()->settings();
    set_smoothTransformation(settings->value(SmoothTransformationKey, false).toBool());
    connect(this, &zqVisAbstractGenerator::smoothTransformationChanged, this,
        [settings](bool isSmooth) { settings->setValue(SmoothTransformationKey, isSmooth); });
}

QStringList zqVisAbstractGenerator::modelVis() const
{
    QStringList titles;
    for (const zqVisAbstractKind& kind : visAbstractKinds())
        titles.append(kind.title());
    return titles;
}

QVariantList zqVisAbstractGenerator::generators() const
{
    QVariantList generators;
    for (size_t i = 0; i < m_generators.size(); ++i)
        generators.append(QVariantMap{
            {"pageId", visAbstractKinds()[i].pageId}, {"generator", QVariant::fromValue<QObject*>(m_generators[i])}});
    return generators;
}

void zqVisAbstractGenerator::showCurrent()
{
    const zqCore* core = zqCore::instance();
    if (get_isActive() && core && core->task())
        core->task()->setVisualizer(current()->getVisualizer(), BaseLayer);
}

void zqVisAbstractGenerator::onActiveChanged(bool isActive)
{
    m_autoPlayListener->set_isActive(isActive);
    showCurrent();
    if (!isActive && !m_isAutoAppMode)
        saveLastPreset();
}

void zqVisAbstractGenerator::next()
{
    int mode = get_modeVis();
    if (!current()->isGeneratorModeLocked())
        mode = zqRandomGenerator::instance()->generate(get_min_modeVis(), get_max_modeVis());
    // The figure is new before it is seen.
    m_generators[mode]->next();
    set_modeVis(mode);
    m_modes.push(mode);
    changeRandomEffect();
}

void zqVisAbstractGenerator::previous()
{
    if (m_modes.isEmpty())
        return;
    const int mode = m_modes.pop();
    m_generators[mode]->previous();
    set_modeVis(mode);
    changeRandomEffect();
}

void zqVisAbstractGenerator::resetSettings()
{
    set_smoothTransformation(false);
    current()->clearParam();
}

void zqVisAbstractGenerator::setLockMode(int lockMode, bool isLocked)
{
    for (const zqVisAbstractGener* generator : m_generators)
        generator->model()->setLockedMode(lockMode, isLocked);
}

void zqVisAbstractGenerator::savePreset()
{
    const zqVisAbstractKind& kind = currentKind();
    const QString folder = kind.presetDirPath();
    const QString existing = current()->model()->presetAlreadyExists(folder);
    if (!existing.isEmpty()) {
        showToast(
            tr("%1 is already saved as \"%2\"").arg(kind.title(), kind.title(QFileInfo(existing).completeBaseName())));
        return;
    }

    int number = 1;
    while (QFileInfo::exists(folder + "/" + QString::number(number) + ".ini"))
        ++number;
    const QString name = QString::number(number);
    const bool isSaved = current()->model()->savePreset(folder + "/" + name + ".ini");
    showToast(isSaved ? tr("\"%1\" has been saved \n in app \"Playlists\" -> \"Abstracts\"").arg(kind.title(name))
                      : tr("\"%1\" can't be saved. Please check the folder %2").arg(kind.title(name), folder));
}

void zqVisAbstractGenerator::saveLastPreset()
{
    const QString path = currentKind().lastPresetPath();
    if (!current()->model()->savePreset(path))
        qWarning() << "Can't save the parameters of the generator" << path;
}

/// A generator without a last run has a figure to show, too.
void zqVisAbstractGenerator::restoreLastPresets()
{
    for (size_t i = 0; i < m_generators.size(); ++i) {
        const QString path = visAbstractKinds()[i].lastPresetPath();
        zqVisAbstractModel* model = m_generators[i]->model();
        if (!QFileInfo::exists(path) || !model->loadPreset(path))
            model->randomize();
    }
}
