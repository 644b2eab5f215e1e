#pragma once

#include <QTimer>
#include <QWidget>

#include <array>
#include <memory>
#include <vector>

class QFrame;
class QLabel;
class QPainter;
class QPushButton;

/// A developer's window: plots what the analysers of the music manager have heard in the last eight seconds, to compare
/// them by eye. It rests until "Enable" is checked.
class zqDebugWidget : public QWidget
{
    Q_OBJECT
public:
    explicit zqDebugWidget(QWidget* parent);
    ~zqDebugWidget() override;

protected:
    void paintEvent(QPaintEvent* event) override;

protected slots:
    /// Takes in the newest values.
    void process();

private:
    struct Snapshot;
    static constexpr int HistoryLength = 480; ///< ticks
    using History = std::array<float, HistoryLength>; ///< oldest first

    QFrame* createPlot(const char* name);
    QFrame* createSwitches();
    QFrame* createIndicators();
    void setRunning(bool isRunning);
    void showIndicators();
    void paintCurve(QPainter& painter, int group, int curve, const QRectF& area) const;
    void paintSpectrum(QPainter& painter, const QRectF& area) const;

    std::vector<History> m_histories; ///< of each group's curves
    unsigned m_shownGroups = 1; ///< a bit for each; the first one always shows
    QTimer m_timer;

    /// Written on the task thread after each sound block; shared, because a block may be under way when the window
    /// closes.
    std::shared_ptr<Snapshot> m_snapshot;
    QMetaObject::Connection m_updates;

    QFrame* m_plot = nullptr;
    QFrame* m_spectrumPlot = nullptr;
    QLabel* m_legend = nullptr;
    QFrame* m_indicators = nullptr;
    std::array<QPushButton*, 3> m_lamps{}; ///< red while the music is silent, by three measures
    QLabel* m_bpmSlow = nullptr;
    QLabel* m_bpmFast = nullptr;
    QLabel* m_bpmVantrel = nullptr;
    QLabel* m_bpmBest = nullptr;
};
