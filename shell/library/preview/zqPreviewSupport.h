#pragma once

#include <QImage>
#include <QString>

/// A visualizer of a content file, of which it can draw a preview picture.
class zqPreviewSupport
{
public:
    virtual ~zqPreviewSupport() = default;

    /// Null when the file has nothing to show. Called on worker threads while the visualizer may be playing: read the
    /// file anew rather than lock what `draw` needs.
    virtual QImage createPreview() = 0;
    /// The content file; it names the picture. Any thread.
    virtual QString previewPath() const = 0;
};
