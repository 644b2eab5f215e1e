#include "zqBaseInfoApp.h"

#include "zqAutoPlayListener.h"
#include "zqCore.h"
#include "zqFeedVisualizer.h"
#include "zqFxManager.h"
#include "zqInfoAbstract.h"
#include "zqRandomDelegator.h"
#include "zqService.h"
#include "zqVisualizationTask.h"

#include <qqml.h>

zqBaseInfoApp::zqBaseInfoApp(const QString& id, const QString& title, QObject* parent)
    : zqAbstractApp(id, title, parent)
    , m_autoPlayListener(new zqAutoPlayListener(this, this))
    , m_randomDelegator(new zqRandomDelegator(this, this))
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
    // Rows of another list say nothing about this one.
    connect(this, &zqBaseInfoApp::modelChanged, m_randomDelegator, &zqRandomDelegator::reset);
    connect(this, &zqBaseInfoApp::itemCurrentIndexChanged, this, [this](int index) {
        if (shownService())
            shownService()->set_currentIndex(index);
    });
    if (auto* effects = findService<zqFxManager>())
        connect(this, &zqBaseInfoApp::itemCurrentIndexChanged, effects, &zqFxManager::nextIfRandom);
    if (const zqAutoPlay* autoPlay = m_autoPlayListener->autoPlay())
        connect(autoPlay, &zqAutoPlay::nextTriggered, this, [this] {
            if (m_autoPlayListener->get_isPlaying()) // a step by hand keeps the font
                m_fontCtrl->randomizeFontWithSize();
        });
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
    shownService()->set_active(false);
    m_shown = number;
    followService();
    shownService()->set_active(get_isActive());
    m_visualizer->setCurrentService(number);
}

void zqBaseInfoApp::startApp()
{
    m_fontCtrl->restoreChoice(); // autoplay may have left another font here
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

void zqBaseInfoApp::next()
{
    const int before = get_itemCurrentIndex();
    m_randomDelegator->nextAs(m_autoPlayListener->playMode());
    endStep(before);
}

void zqBaseInfoApp::previous()
{
    const int before = get_itemCurrentIndex();
    m_randomDelegator->previous();
    endStep(before);
}

/// A page of one item gets a new effect as well.
void zqBaseInfoApp::endStep(int indexBefore) const
{
    auto* effects = findService<zqFxManager>();
    if (effects && get_itemCurrentIndex() == indexBefore && !get_model().isEmpty())
        effects->nextIfRandom();
}

void zqBaseInfoApp::nextInSequence()
{
    m_randomDelegator->stepInSequence(1);
}

void zqBaseInfoApp::previousInSequence()
{
    m_randomDelegator->stepInSequence(-1);
}

QStringList zqBaseInfoApp::ids() const
{
    QStringList rows;
    for (int row = 0; row < get_model().size(); ++row)
        rows.append(QString::number(row));
    return rows;
}

/// The list may have become shorter than the index.
QString zqBaseInfoApp::currentId() const
{
    return QString::number(std::min(get_itemCurrentIndex(), get_model().size() - 1));
}
