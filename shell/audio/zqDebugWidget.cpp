#include "zqDebugWidget.h"

#include "MusicFeature1.h"
#include "zqAudioBasic.h"
#include "zqCore.h"
#include "zqHybridAnima.h"
#include "zqMaths.h"
#include "zqMusicManager.h"
#include "zqMusicReactor.h"
#include "zqTempoAC.h"
#include "zqTempoTracker.h"
#include "zqVantrelBeat.h"
#include "zqVantrelGate.h"
#include "zqVantrelPeaks.h"
#include "zqVantrelSpectrum.h"

#include <QCheckBox>
#include <QFrame>
#include <QGridLayout>
#include <QLabel>
#include <QPainter>
#include <QPushButton>

#include <atomic>

static constexpr int RedrawMs = 16;
static constexpr QSize WindowSize(700, 400);
static constexpr int SwitchColumns = 6;

// The spectrum plot shows the bins round the loudest one of the voice's range.
static constexpr float FromHz = 1000;
static constexpr float ToHz = 4000;
static constexpr int ShownBins = 60;

static constexpr QRgb Background = 0xff121215;
static constexpr QRgb PlotBackground = 0xff09090b;
static constexpr QRgb BoxColour = 0xff45454f;
static constexpr QRgb Text = 0xffececf1;
static constexpr QRgb Filling = 0xffc8c8c8;
static constexpr QRgb SpectrumLine = 0xff0064c8;
static constexpr QRgb LoudestLine = 0xfffa00c8;

static constexpr QRgb Blue = 0xff6e96df;
static constexpr QRgb Green = 0xff00aa00;
static constexpr QRgb Red = 0xfffa0a00;
static constexpr QRgb Grey = 0xff969696;
static constexpr QRgb Orange = 0xffff9600;

namespace {
using Music = const zqMusicManager&;

enum Direction
{
    Up,
    Down,
    Both,
    Envelope ///< both, filled
};

struct Curve
{
    QRgb colour;
    Direction direction;
};

constexpr int MaxCurves = 4;
using Curves = std::array<Curve, MaxCurves>;
/// One for each curve.
using Values = std::array<float, MaxCurves>;

constexpr Curves Usual = {{{Blue, Up}, {Green, Up}, {Red, Down}, {Grey, Down}}};

Values level(Music music)
{
    return {music.m_audioBasic->mono};
}

Values stereo(Music music)
{
    const zqAudioBasic& basic = *music.m_audioBasic;
    return {basic.levelL, basic.levelR, basic.volumePowerPre, basic.volumePowerPost};
}

Values bands(Music music)
{
    return {music.bass(), music.mids(), music.high(), music.m_musicReactor5->output};
}

Values tempoTrackers(Music music)
{
    return {music.tempoTrackerSlow()->output(), music.tempoTrackerFast()->output()};
}

Values peaks(Music music)
{
    return {music.peaks()->output()};
}

Values onsets(Music music)
{
    return {music.m_hybridPulse, music.m_hybridSpectral, music.m_hybridWarm, music.m_hybridFresh};
}

template <float zqReactorStages::*value> Values reactors(Music music)
{
    return {(*music.m_musicReactor1).*value, (*music.m_musicReactor2).*value, (*music.m_musicReactor3).*value,
        (*music.m_musicReactor4).*value};
}

template <float zqTempoAC::*first, float zqTempoAC::*second> Values tempos(Music music)
{
    const zqTempoAC& fast = *music.m_tempoAc117;
    const zqTempoAC& slow = *music.m_tempoAc40;
    return {fast.*first, slow.*first, fast.*second, slow.*second};
}

Values genres(Music music)
{
    const auto& shares = music.m_musicFeature->shares;
    return {shares[0], shares[1], shares[2], shares[3]};
}

Values moods(Music music)
{
    const auto& shares = music.m_musicFeature->shares;
    return {shares[4], shares[5], shares[6]};
}

template <float (*norm)(float, float)> Values normalised(Music music)
{
    const float mono = music.m_audioBasic->mono;
    return {norm(mono, 1), norm(mono, 4), norm(mono, 0.25f)};
}

Values anima(Music music)
{
    const float mono = music.m_audioBasic->mono;
    return {music.m_hybridAnima->level, mono, mono};
}

Values gate(Music music)
{
    const zqVantrelGate& gate = *music.m_vantrelGate;
    return {gate.debug(), gate.maxAmpDiff(), gate.average(), gate.minAverage()};
}

/// Curves that one check box shows.
struct Group
{
    const char* name;
    const char* text;
    const char* legend; ///< null to leave the legend as it is
    Values (*read)(Music) = nullptr; ///< null for the spectrum, which has a plot of its own
    int curveCount = 0;
    Curves curves = Usual;
};

constexpr Group Groups[] = {
    {nullptr, nullptr, nullptr, level, 1, {{{Filling, Envelope}}}}, // always on
    {"stereoCheckBox", "Stereo", "basic > green: STEREO_LEFT / red: STEREO_RIGHT / blue: POWER_RAW / black: POWER_NORM",
        stereo, 4, {{{Green, Up}, {Red, Down}, {Blue, Down}, {Grey, Up}}}},
    {"basicCheckBox", "Basic", "basic > blue: bass / green: mids / red: high / black : mr volume", bands, 4},
    {"tempoTrackerCheckBox", "Tempo Tracker", "tempoTracker> blue: slow / red: fast", tempoTrackers, 2,
        {{{Blue, Up}, {Red, Down}}}},
    {"vantrelpeakCheckBox", "Vantrel Peak", nullptr, peaks, 1, {{{Orange, Both}}}},
    {"onsetCheckBox", "OnSet", "onset > blue: LARGEBEAT1 / green: LARGEBEAT2 / red: BEATWARM / black : BEATFRESH ",
        onsets, 4},
    {"mrOutCheckBox", "Mr Out", "mrOut > blue: SLOWBASS / green: SLOWTREB / red: FASTBASS / black : FASTTREB",
        reactors<&zqReactorStages::output>, 4},
    {"mrWalkerCheckBox", "Mr Walker", "mrWalker > blue: SLOWBASS / green: SLOWTREB / red: FASTBASS / black : FASTTREB ",
        reactors<&zqReactorStages::walkerOutput>, 4},
    {"mrSpinCheckBox", "Mr Spin", "mrSpin > blue: SLOWBASS / green: SLOWTREB / red: FASTBASS / black : FASTTREB ",
        reactors<&zqReactorStages::spinPosition>, 4},
    {"tempoACPhaseCheckBox", "TempoAC",
        "tempoACPhase > blue: FAST INSTANT / green: SLOW INSTANT / red: FAST WALKER / black : SLOW WALKER ",
        tempos<&zqTempoAC::bestPhase, &zqTempoAC::phase>, 4},
    {"tempoACPhaseBisCheckBox", "TempoAC Bis",
        "tempoACPhaseBis > blue: FAST REACTIVE / green: SLOW REACTIVE / red: FAST SMOOTH / black : SLOW SMOOTH ",
        tempos<&zqTempoAC::phasePulse, &zqTempoAC::beatPulse>, 4},
    {"musicGenreCheckBox", "Music Genre", "musicGenre > blue: CLASSICAL / green: WORLD / red: ROCK / black : POP ",
        genres, 4},
    {"musicMoodCheckBox", "Music Mood", "musicMood > blue: FUNKY / green: MELODIC / red: FAST  ", moods, 3},
    {"frequenciesCheckBox", "Frequency", ""},
    {"testExpCheckBox", "Exp mono", "exp mono > blue: pow1 / green: pow4 / red: pow1/4 ", normalised<zqMaths::normExp>,
        3},
    {"testLogCheckBox", "Log mono", "log mono > blue: pow1 / green: pow4 / red: pow1/4 ", normalised<zqMaths::normLog>,
        3},
    {"testACheckBox", "Anima", "anima > blue: / green: / red: ", anima, 3},
    {"testBCheckBox", "Gate", "gate > blue: output / green: maxdiff / red: max ave / black : min ave ", gate, 4},
};
constexpr int GroupCount = int(std::size(Groups));
} // namespace

/// The analysers belong to the task thread: it copies what the window shows.
struct zqDebugWidget::Snapshot
{
    void take(Music music)
    {
        for (int i = 0; i < GroupCount; ++i)
            if (Groups[i].read) {
                const Values read = Groups[i].read(music);
                std::copy(read.begin(), read.end(), values[i].begin());
            }
        const zqVantrelSpectrum& heard = *music.m_vantrelSpectrum;
        std::copy(heard.fft.begin(), heard.fft.end(), spectrum.begin());
        loudestBin = heard.getMaxBinForHzInterval(FromHz, ToHz);
        isGateSilent = music.m_vantrelGate->isSilent();
        slowBpm = music.tempoTrackerSlow()->bpm();
        slowConfidence = music.tempoTrackerSlow()->confidence();
        fastBpm = music.tempoTrackerFast()->bpm();
        fastConfidence = music.tempoTrackerFast()->confidence();
        vantrelBpm = music.m_vantrelBeat->bpm;
    }

    std::array<std::atomic<float>, MaxCurves> values[GroupCount]{};
    std::array<std::atomic<float>, zqVantrelSpectrum::BinCount> spectrum{};
    std::atomic<int> loudestBin{0};
    std::atomic<bool> isGateSilent{true};
    std::atomic<float> slowBpm{0};
    std::atomic<float> slowConfidence{0};
    std::atomic<float> fastBpm{0};
    std::atomic<float> fastConfidence{0};
    std::atomic<float> vantrelBpm{0};
};

zqDebugWidget::zqDebugWidget(QWidget* parent)
    : QWidget(parent)
    , m_histories(GroupCount * MaxCurves)
    , m_snapshot(std::make_shared<Snapshot>())
{
    setWindowTitle("Audio Monitoring");
    QPalette palette(QColor{Background}, QColor{Background});
    for (QPalette::ColorRole role : {QPalette::WindowText, QPalette::Text, QPalette::ButtonText})
        palette.setColor(role, QColor(Text));
    palette.setColor(QPalette::Base, QColor(BoxColour));
    setPalette(palette);

    m_plot = createPlot("plotFrame");
    m_spectrumPlot = createPlot("spectrumFrame");
    m_indicators = createIndicators();
    m_legend = new QLabel(m_plot);
    m_legend->setObjectName("labelLegend");
    QFont font = m_legend->font();
    font.setPointSizeF(font.pointSizeF() * 0.85);
    m_legend->setFont(font);
    // Readable over the curves, and never wider than the window.
    m_legend->setAutoFillBackground(true);
    m_legend->setSizePolicy(QSizePolicy::Ignored, QSizePolicy::Fixed);
    m_legend->hide();
    auto* plotLayout = new QVBoxLayout(m_plot);
    plotLayout->setContentsMargins(6, 6, 6, 6);
    plotLayout->addWidget(m_legend);
    plotLayout->addStretch();

    auto* layout = new QVBoxLayout(this);
    layout->addWidget(m_plot, 2);
    layout->addWidget(m_spectrumPlot, 1);
    layout->addWidget(createSwitches());
    layout->addWidget(m_indicators);
    resize(WindowSize);

    m_timer.setTimerType(Qt::PreciseTimer);
    m_timer.setInterval(RedrawMs);
    connect(&m_timer, &QTimer::timeout, this, &zqDebugWidget::process);
    setRunning(false);
}

zqDebugWidget::~zqDebugWidget()
{
    disconnect(m_updates);
}

QFrame* zqDebugWidget::createPlot(const char* name)
{
    auto* frame = new QFrame(this);
    frame->setObjectName(name);
    frame->setFrameShape(QFrame::StyledPanel);
    return frame;
}

QFrame* zqDebugWidget::createSwitches()
{
    auto* frame = new QFrame(this);
    auto* layout = new QGridLayout(frame);
    layout->setContentsMargins({});
    layout->setVerticalSpacing(2);
    auto add = [&](const char* name, const char* text) {
        auto* box = new QCheckBox(text, frame);
        box->setObjectName(name);
        const int place = layout->count();
        layout->addWidget(box, place / SwitchColumns, place % SwitchColumns);
        return box;
    };

    connect(add("enableCheckBox", "Enable"), &QCheckBox::toggled, this, &zqDebugWidget::setRunning);
    for (int i = 0; i < GroupCount; ++i) {
        const Group& group = Groups[i];
        if (!group.name)
            continue;
        connect(add(group.name, group.text), &QCheckBox::toggled, this, [this, i, &group](bool isShown) {
            m_shownGroups ^= 1u << i;
            if (group.legend)
                m_legend->setText(isShown ? group.legend : "");
            m_legend->setVisible(!m_legend->text().isEmpty());
            update();
        });
    }
    return frame;
}

QFrame* zqDebugWidget::createIndicators()
{
    auto* frame = new QFrame(this);
    auto* layout = new QGridLayout(frame);
    layout->setContentsMargins({});
    layout->setVerticalSpacing(4);
    auto addLamp = [&](const char* name, const char* text, int row, int column) {
        auto* lamp = new QPushButton(text, frame);
        lamp->setObjectName(name);
        lamp->setFocusPolicy(Qt::NoFocus);
        layout->addWidget(lamp, row, column);
        return lamp;
    };
    auto addLabel = [&](const char* name, int row, int column, int columns = 1) {
        auto* label = new QLabel(frame);
        label->setObjectName(name);
        layout->addWidget(label, row, column, 1, columns);
        return label;
    };
    m_lamps = {addLamp("s1PushButton", "isSilent", 0, 0), addLamp("s2PushButton", "isSilent2", 1, 0),
        addLamp("s3PushButton", "Vantrel Gate", 1, 2)};
    m_bpmSlow = addLabel("labelBpmSlow", 0, 1);
    m_bpmFast = addLabel("labelBpmFast", 0, 2, 2);
    m_bpmVantrel = addLabel("labelBpmVT", 1, 1);
    m_bpmBest = addLabel("labelBpmBest", 1, 3);
    layout->setColumnStretch(1, 1);
    layout->setColumnStretch(3, 1);
    return frame;
}

void zqDebugWidget::setRunning(bool isRunning)
{
    m_indicators->setEnabled(isRunning);
    if (!isRunning) {
        m_timer.stop();
        disconnect(m_updates);
        return;
    }
    const zqMusicManager* music = zqCore::instance()->musicManager();
    m_updates = connect(
        music, &zqMusicManager::updated, this, [music, snapshot = m_snapshot] { snapshot->take(*music); },
        Qt::DirectConnection);
    m_timer.start();
}

void zqDebugWidget::process()
{
    for (int i = 0; i < int(m_histories.size()); ++i) {
        History& history = m_histories[size_t(i)];
        std::copy(history.begin() + 1, history.end(), history.begin());
        history.back() = m_snapshot->values[i / MaxCurves][size_t(i % MaxCurves)];
    }
    showIndicators();
    update();
}

static void setLamp(QPushButton* lamp, bool isLit)
{
    QPalette palette = lamp->palette();
    palette.setColor(QPalette::Button, isLit ? Qt::red : Qt::black);
    palette.setColor(QPalette::ButtonText, isLit ? Qt::black : Qt::white);
    if (palette != lamp->palette())
        lamp->setPalette(palette);
}

static QString number(float value, int decimals = 1)
{
    return QString::number(double(value), 'f', decimals);
}

void zqDebugWidget::showIndicators()
{
    const zqMusicManager* music = zqCore::instance()->musicManager();
    setLamp(m_lamps[0], music->isSilent());
    setLamp(m_lamps[1], music->isSilent2());
    setLamp(m_lamps[2], m_snapshot->isGateSilent);

    m_bpmSlow->setText(
        QString("BPM Slow %1 %2").arg(number(m_snapshot->slowBpm), number(m_snapshot->slowConfidence, 2)));
    m_bpmFast->setText(
        QString("BPM Fast %1 %2").arg(number(m_snapshot->fastBpm), number(m_snapshot->fastConfidence, 2)));
    m_bpmVantrel->setText(QString("BPM VT %1").arg(number(m_snapshot->vantrelBpm)));
    m_bpmBest->setText(QString("BPM BEST %1").arg(number(music->bestBpm())));
}

/// The place inside a panel's margin.
static QRectF plotArea(const QFrame* panel)
{
    const double margin = panel->width() * 0.01;
    return QRectF(panel->geometry()).adjusted(margin, margin, -margin, -margin);
}

void zqDebugWidget::paintEvent(QPaintEvent*)
{
    QPainter painter(this);
    for (const QFrame* panel : {m_plot, m_spectrumPlot})
        painter.fillRect(panel->geometry(), QColor(PlotBackground));
    painter.setRenderHint(QPainter::Antialiasing);

    const QRectF plot = plotArea(m_plot);
    const QRectF spectrum = plotArea(m_spectrumPlot);
    for (int i = 0; i < GroupCount; ++i) {
        if (!(m_shownGroups & 1u << i))
            continue;
        if (!Groups[i].read)
            paintSpectrum(painter, spectrum);
        for (int curve = 0; curve < Groups[i].curveCount; ++curve)
            paintCurve(painter, i, curve, plot);
    }

    painter.setPen(QColor(Grey));
    painter.drawLine(QLineF(plot.left(), plot.center().y(), plot.right(), plot.center().y()));
    painter.drawLine(QLineF(spectrum.bottomLeft(), spectrum.bottomRight()));
}

void zqDebugWidget::paintCurve(QPainter& painter, int group, int curve, const QRectF& area) const
{
    const History& history = m_histories[size_t(group * MaxCurves + curve)];
    auto line = [&](double height) {
        QPolygonF points(HistoryLength);
        for (int i = 0; i < HistoryLength; ++i)
            points[i] = {area.left() + i * area.width() / (HistoryLength - 1),
                area.center().y() - std::clamp(history[size_t(i)], -1.0f, 1.0f) * height};
        return points;
    };

    const Curve& look = Groups[group].curves[size_t(curve)];
    const double half = area.height() / 2;
    painter.setPen(QColor(look.colour));
    if (look.direction == Envelope) {
        QPolygonF outline = line(half);
        const QPolygonF below = line(-half);
        std::copy(below.rbegin(), below.rend(), std::back_inserter(outline));
        painter.setBrush(QColor(look.colour));
        painter.drawPolygon(outline);
        return;
    }
    if (look.direction != Down)
        painter.drawPolyline(line(half));
    if (look.direction != Up)
        painter.drawPolyline(line(-half));
}

void zqDebugWidget::paintSpectrum(QPainter& painter, const QRectF& area) const
{
    const int loudest = m_snapshot->loudestBin;
    const int first = loudest - ShownBins / 2;
    auto top = [&](int bin) {
        const bool isHeard = bin >= 0 && bin < zqVantrelSpectrum::BinCount;
        const float magnitude = isHeard ? m_snapshot->spectrum[size_t(bin)].load() : 0;
        return QPointF(area.left() + (bin - first) * area.width() / (ShownBins - 1),
            area.bottom() - std::min(magnitude, 1.0f) * area.height());
    };

    QPolygonF outline;
    outline.append(area.bottomLeft());
    for (int bin = first; bin < first + ShownBins; ++bin)
        outline.append(top(bin));
    outline.append(area.bottomRight());
    painter.setPen(QColor(SpectrumLine));
    painter.setBrush(QColor(Filling));
    painter.drawPolygon(outline);

    const QPointF peak = top(loudest);
    painter.setPen(QColor(LoudestLine));
    painter.drawLine(QPointF(peak.x(), area.bottom()), peak);
}
