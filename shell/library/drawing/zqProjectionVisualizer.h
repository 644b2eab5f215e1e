#pragma once

#include "zqProjectionScene.h"
#include "zqVisualizer.h"

#include <QDateTime>

#include <atomic>
#include <memory>

/// Shows a drawing, from a file or while it is made. Layers of high priority always show; the others take turns with
/// the music in the room that is left.
class zqProjectionVisualizer : public zqVisualizer
{
public:
    /// Without a path the drawing comes with `setScene`.
    explicit zqProjectionVisualizer(const QString& filePath);

    QString visualizerName() const override { return "Projection"; }
    void prepare() override;
    void onShouldStart() override;
    void draw() override;

    /// Any thread. A layer that becomes the selected one blinks alone for a while.
    void setScene(const zqProjectionScene& scene);
    /// Leaves the drawing out of the global rotation.
    void setDisableRotate(bool isDisabled) { m_isRotationDisabled = isDisabled; }

private:
    std::shared_ptr<const zqProjectionScene> scene() const;
    void updateHighlight(int selectedLayer);
    void drawHighlight(const zqProjectionScene& scene) const;
    void drawShow(const zqProjectionScene& scene, const zqMusic& music) const;
    zqMusic nextMusic();

    QString m_filePath;
    QDateTime m_loadedTime; ///< of the file that is shown
    std::shared_ptr<const zqProjectionScene> m_scene; ///< under the mutex
    std::atomic<bool> m_isRotationDisabled{false};
    int m_selectedLayer = -1;
    float m_highlightLeft = 0; ///< seconds
    float m_restBeats = 0; ///< that silence would have had, up to a snake's
};
