#include "zqServerInputDevice.h"

#include "SoundServer.h"
#include "zqSoundAnalyzer.h"

#include <algorithm>

zqServerInputDevice::zqServerInputDevice(QObject* parent)
    : zqSoundInterface(parent)
{
    const auto later = [this](auto report) {
        QMetaObject::invokeMethod(this, report, Qt::QueuedConnection);
    };
    SoundServer::Reports reports;
    reports.inputsChanged = [=] {
        later([this] {
            startPluggedInput();
            emit inputsChanged();
        });
    };
    reports.recorded = [=](const char* sound, size_t bytes) {
        deliver(sound, int(bytes));
        later([this] {
            if (!m_name.empty())
                emit heard();
        });
    };
    reports.recordingMoved = [=] {
        later([this] {
            if (!m_name.empty())
                emit inputTaken(QString::fromStdString(m_server->recordedInput()));
        });
    };
    reports.recordingEnded = [=] {
        later([this] { onRecordingEnded(); });
    };
    m_server = std::make_unique<SoundServer>(std::move(reports));
}

zqServerInputDevice::~zqServerInputDevice() = default;

QHash<QString, QString> zqServerInputDevice::inputs() const
{
    QHash<QString, QString> inputs;
    for (const auto& [name, input] : m_server->inputs())
        inputs.insert(QString::fromStdString(name), QString::fromStdString(input.description));
    return inputs;
}

QString zqServerInputDevice::defaultInput() const
{
    return QString::fromStdString(m_server->defaultInput());
}

void zqServerInputDevice::look()
{
    m_server->connect();
}

bool zqServerInputDevice::isAwaited() const
{
    return m_server->isAwaited();
}

bool zqServerInputDevice::start(const QString& name)
{
    m_name = name.toStdString();
    m_server->connect();
    const SoundServer::Inputs inputs = m_server->inputs();
    const auto input = inputs.find(m_name);
    m_number = input == inputs.end() ? NoNumber : input->second.number;
    if (!m_server->record(m_name))
        return false;
    emit inputTaken(name);
    return true;
}

void zqServerInputDevice::stop()
{
    m_name.clear();
    m_server->stop();
}

/// The server moves the stream of an unplugged input to another one and leaves it there, with sound that flows. A
/// stream that the user moved stays where it is.
void zqServerInputDevice::startPluggedInput()
{
    const SoundServer::Inputs inputs = m_server->inputs();
    const auto input = inputs.find(m_name);
    if (input != inputs.end() && input->second.number != m_number)
        start(QString::fromStdString(m_name));
}

/// Some inputs deliver more at once than the analyser takes.
void zqServerInputDevice::deliver(const char* sound, int bytes)
{
    static constexpr int MostBytes = zqSoundAnalyzer::MaxDeliveryFrames * 2 * int(sizeof(int16_t));
    for (int from = 0; from < bytes; from += MostBytes)
        emit soundUpdated(sound + from, std::min(MostBytes, bytes - from));
}

void zqServerInputDevice::onRecordingEnded()
{
    m_number = NoNumber;
    if (!m_name.empty())
        emit ended();
}
