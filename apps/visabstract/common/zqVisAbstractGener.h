#pragma once

#include "zqVAHistory.h"
#include "zqVisAbstractModel.h"
#include "zqVisAbstractVisual.h"

#include <memory>

/// A generator to play with: its parameters, the visualizer that follows them, and the way back to earlier ones.
class zqVisAbstractGener : public QObject
{
    Q_OBJECT
    Q_PROPERTY(zqVisAbstractModel* model READ model CONSTANT)
    ZQ_READONLY_PROPERTY(bool, hasPrevious, false)
public:
    /// Takes the model, too.
    zqVisAbstractGener(zqVisAbstractModel* model, std::unique_ptr<zqVisAbstractVisual> visualizer, QObject* parent);

    zqVisAbstractModel* model() const { return m_model; }
    zqVisAbstractVisual* getVisualizer() const { return m_visualizer.get(); }
    bool isGeneratorModeLocked() const { return m_model->get_lockedModes()[zqVisAbstractModel::GeneratorMode]; }

    /// Draws the parameters anew.
    void next();
    /// Back to the parameters before the last `next` or `clearParam`.
    void previous();
    void clearParam();

private:
    void remember();

    zqVisAbstractModel* m_model;
    std::unique_ptr<zqVisAbstractVisual> m_visualizer;
    zqVAHistory<std::vector<int>> m_history;
};
