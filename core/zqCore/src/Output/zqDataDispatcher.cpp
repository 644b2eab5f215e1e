#include "zqDataDispatcher.h"

#include "zqSimulatorEngine.h"
#include "zqSimulatorItem.h"
#include "zqThreadRules.h"
#include "zqUsbDataWorker.h"

zqDataDispatcher::zqDataDispatcher(zqHardwareManager* hardware, zqBufferManager* buffers, QObject* parent)
    : QObject(parent)
    , m_simulator(new zqSimulatorEngine(this))
{
    m_usb = new zqUsbDataWorker(hardware, buffers, m_simulator, this);
    watch(m_usb);
    zqSimulatorItem::registerType(m_simulator);
}

zqDataDispatcher::~zqDataDispatcher()
{
    stop();
}

void zqDataDispatcher::setAdditionalDataWorker(zqAbstractDataWorker* worker)
{
    if (m_additional)
        m_additional->disconnect(this);
    m_additional = worker;
    if (m_additional)
        watch(m_additional);
}

void zqDataDispatcher::watch(zqAbstractDataWorker* worker)
{
    connect(worker, &zqAbstractDataWorker::isActiveTransferChanged, this, &zqDataDispatcher::announce);
    connect(worker, &zqAbstractDataWorker::awoke, this, &zqDataDispatcher::awoke);
}

void zqDataDispatcher::setActiveTransfer(bool active)
{
    mainThreadOnly(Q_FUNC_INFO); // a loop would wait for its own end
    if (!m_isStarted)
        return;
    if (m_additional) {
        if (!active) {
            m_additional->setActive(false);
            m_usb->setActive(true);
            m_usb->setPreviewFeed(true);
        } else if (m_additional->hasActiveDevices()) {
            m_usb->setPreviewFeed(false);
            m_additional->setActive(true);
        }
        m_additional->setActiveTransfer(active);
    }
    m_usb->setActiveTransfer(active);
}

bool zqDataDispatcher::isActiveTransfer() const
{
    return (m_additional && m_additional->isActiveTransfer()) || m_usb->isActiveTransfer();
}

void zqDataDispatcher::announce()
{
    emit activeChanged(isActiveTransfer());
}

void zqDataDispatcher::start()
{
    m_isStarted = true;
    m_usb->setActive(true);
}

void zqDataDispatcher::stop()
{
    if (!m_isStarted)
        return;
    setActiveTransfer(false);
    m_isStarted = false;
    m_usb->setActive(false);
}
