#include "zqBaseInfoApp.h"

#include "zqAutoPlayListener.h"
#include "zqCore.h"
#include "zqFeedVisualizer.h"
#include "zqFxManager.h"
#include "zqInfoAbstract.h"
#include "zqRandomGenerator.h"
#include "zqService.h"
#include "zqVisualizationTask.h"

#include <qqml.h>

zqBaseInfoApp::zqBaseInfoApp(const QString& id, const QString& title, QObject* parent)
    : zqAbstractApp(id, title, parent)
    , m_autoPlayListener(new zqAutoPlayListener(this, this))
    , m_fontCtrl(new zqFontControl(id, zqFontControl::MODE_TICKER, this))
    , m_visualizer(std::make_unique<zqFeedVisualizer>())
{
    qmlRegisterAnonymousType<zqFontControl>("Corvane", 1);
    hasFxSupport = true;
    update_hasAutoMode(true);
    m_fontCtrl->init(m_visualizer.get());
    connectParts();
}

zqBaseInfoApp::~zqBaseInfoApp() = default;

void zqBaseInfoApp::connectParts()
{
    connect(this, &zqBaseInfoApp::itemCurrentIndexChanged, this, [this](int index) {
        if (shownService())
            shownService()->set_currentIndex(index);
    });
    if (auto* effects = findService<zqFxManager>())
        connect(this, &zqBaseInfoApp::itemCurrentIndexChanged, effects, &zqFxManager::nextIfRandom);
}

zqInfoAbstract* zqBaseInfoApp::shownService() const
{
    return size_t(m_shown) < m_services.size() ? m_services[size_t(m_shown)] : nullptr;
}

void zqBaseInfoApp::addService(zqInfoAbstract* service)
{
    const int number = int(m_services.size());
    m_services.push_back(service);
    m_visualizer->setInfo(number, service->get_info());
    connect(service, &zqInfoAbstract::infoChanged, this,
        [=](const QVariant& info) { m_visualizer->setInfo(number, info, service->isCorrecting()); });
    const auto follow = [this, service] {
        if (service == shownService())
            followService();
    };
    connect(service, &zqInfoAbstract::itemsChanged, this, follow);
    connect(service, &zqInfoAbstract::currentIndexChanged, this, follow);
    if (const zqAutoPlay* autoPlay = m_autoPlayListener->autoPlay())
        connect(autoPlay, &zqAutoPlay::durationChanged, service, &zqInfoAbstract::set_durationSec);
    follow();
}

void zqBaseInfoApp::followService()
{
    update_model(shownService()->get_items());
    set_itemCurrentIndex(shownService()->get_currentIndex());
}

void zqBaseInfoApp::showService(int number)
{
    const int before = get_itemCurrentIndex();
    shownService()->set_active(false);
    m_shown = number;
    followService();
    shownService()->set_active(get_isActive());
    m_visualizer->setCurrentService(number);
    endStep(before);
}

void zqBaseInfoApp::startApp()
{
    if (auto* task = findService(&zqCore::task))
        task->setVisualizer(m_visualizer.get(), 0);
    m_autoPlayListener->set_isActive(true);
    shownService()->set_active(true);
}

void zqBaseInfoApp::stopApp()
{
    m_autoPlayListener->set_isActive(false);
    shownService()->set_active(false);
}

void zqBaseInfoApp::resetSettings()
{
    set_itemCurrentIndex(0);
    m_fontCtrl->reset();
    for (zqInfoAbstract* service : m_services)
        service->resetSettings();
}

bool zqBaseInfoApp::isNextRandom(const zqPlayMode* mode) const
{
    return mode->get_mode() == zqPlayMode::Random;
}

void zqBaseInfoApp::next()
{
    if (get_model().isEmpty())
        return;
    const int before = get_itemCurrentIndex();
    const zqPlayMode* mode = m_autoPlayListener->playMode();
    if (mode && isNextRandom(mode))
        nextAtRandom();
    else
        nextInSequence();
    endStep(before);
}

void zqBaseInfoApp::previous()
{
    if (get_model().isEmpty())
        return;
    const int before = get_itemCurrentIndex();
    previousInSequence();
    endStep(before);
}

/// One new effect for each step: another row has brought it already.
void zqBaseInfoApp::endStep(int indexBefore) const
{
    auto* effects = findService<zqFxManager>();
    if (effects && get_itemCurrentIndex() == indexBefore)
        effects->nextIfRandom();
}

/// Any other row.
void zqBaseInfoApp::nextAtRandom()
{
    const int count = get_model().size();
    if (count > 1)
        set_itemCurrentIndex((get_itemCurrentIndex() + zqRandomGenerator::instance()->generate(1, count - 1)) % count);
}

void zqBaseInfoApp::nextInSequence()
{
    const int row = get_itemCurrentIndex() + 1;
    if (!get_model().isEmpty())
        set_itemCurrentIndex(row < get_model().size() ? row : 0);
}

void zqBaseInfoApp::previousInSequence()
{
    const int row = get_itemCurrentIndex() - 1;
    if (!get_model().isEmpty())
        set_itemCurrentIndex(row >= 0 ? row : get_model().size() - 1);
}
