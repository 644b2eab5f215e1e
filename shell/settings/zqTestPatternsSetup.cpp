#include "zqTestPatternsSetup.h"

#include "zqCalibrationPicture.h"
#include "zqCore.h"
#include "zqFilterManager.h"
#include "zqIldaVisualizer.h"
#include "zqMultipleProjectorsSetup.h"
#include "zqTestPatterns.h"

#include <qqml.h>

static const QString IldaPattern = QStringLiteral("/ild/settings/ILDA Test Pattern.ild");

zqTestPatternsSetup::zqTestPatternsSetup(const zqMultipleProjectorsSetup* projectors, QObject* parent)
    : zqPropertyObject(parent)
{
    qmlRegisterAnonymousType<zqTestPatternsSetup>("Corvane", 1);
    initTestModes(projectors);
    connect(this, &zqTestPatternsSetup::isActiveChanged, this, &zqTestPatternsSetup::onActiveChanged);
    connect(this, &zqTestPatternsSetup::currentTestVisualizerChanged, this, &zqTestPatternsSetup::applyVis);
}

zqTestPatternsSetup::~zqTestPatternsSetup() = default;

void zqTestPatternsSetup::initTestModes(const zqMultipleProjectorsSetup* projectors)
{
    auto* curves = new zqColorTestVisualizer;
    const auto chooseProjector = [=] {
        zqFilterManager* filters = zqCore::instance()->filterManager();
        curves->setHardwareFilter(
            projectors->get_currentIndex() > 0 ? filters->hardwareFilter2() : filters->hardwareFilter());
    };
    chooseProjector();
    connect(projectors, &zqMultipleProjectorsSetup::currentIndexChanged, this, chooseProjector);

    m_testModeList << tr("None");
    add(tr("Square"), new zqSquareVisualizer);
    add(tr("Color Curve"), curves);
    add(tr("Shape test"), new zqShapeTestVisualizer);
    add(tr("Color circle test"), new zqCircleColorTestVisualizer);
    add(tr("Circle test"), new zqCircleVisualizer);
    add(tr("Coverage test"), new zqCoverageVisualizer);
    add(tr("Ilda test pattern"), new zqIldaVisualizer(zqCore::instance()->resourceDir() + IldaPattern));
}

void zqTestPatternsSetup::add(const QString& title, zqVisualizer* visualizer)
{
    m_testModeList << title;
    m_visualizers.emplace_back(visualizer);
}

zqVisualizer* zqTestPatternsSetup::visualizer(int index) const
{
    const bool isPattern = index >= 1 && index <= int(m_visualizers.size());
    return isPattern ? m_visualizers[index - 1].get() : nullptr;
}

void zqTestPatternsSetup::applyVis(int index)
{
    showCalibration(zqCalibrationPicture::Pattern, visualizer(index));
}

void zqTestPatternsSetup::onActiveChanged(bool isActive)
{
    applyVis(isActive ? m_currentTestVisualizer : 0);
}
