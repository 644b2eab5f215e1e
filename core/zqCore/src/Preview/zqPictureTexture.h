#pragma once

#include <QImage>
#include <QSGTexture>

class QQuickWindow;

/// A texture that takes a new picture every frame and keeps its place in the graphics memory: with OpenGL in software,
/// a fresh texture for each frame costs more than all the painting.
class zqPictureTexture : public QSGTexture
{
    Q_OBJECT
public:
    /// Whether the window draws with desktop OpenGL. To be asked on the render thread, as all else here.
    static bool isSupported(QQuickWindow* window);

    ~zqPictureTexture() override;

    /// RGB32.
    void setPicture(const QImage& picture);

    int textureId() const override { return int(m_id); }
    QSize textureSize() const override { return m_size; }
    bool hasAlphaChannel() const override { return false; }
    bool hasMipmaps() const override { return false; }
    void bind() override;

private:
    unsigned m_id = 0;
    QSize m_size;
};
