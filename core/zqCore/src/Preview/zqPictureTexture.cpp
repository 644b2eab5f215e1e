#include "zqPictureTexture.h"

#include <QOpenGLContext>
#include <QOpenGLFunctions>
#include <QQuickWindow>
#include <QSGRendererInterface>

static constexpr GLenum BlueGreenRed = 0x80E1; ///< GL_BGRA, which OpenGL ES headers lack

static QOpenGLFunctions* gl()
{
    return QOpenGLContext::currentContext()->functions();
}

bool zqPictureTexture::isSupported(QQuickWindow* window)
{
    const QOpenGLContext* context = QOpenGLContext::currentContext();
    return context && !context->isOpenGLES()
        && window->rendererInterface()->graphicsApi() == QSGRendererInterface::OpenGL;
}

zqPictureTexture::~zqPictureTexture()
{
    if (m_id && QOpenGLContext::currentContext())
        gl()->glDeleteTextures(1, &m_id);
}

void zqPictureTexture::setPicture(const QImage& picture)
{
    if (!m_id)
        gl()->glGenTextures(1, &m_id);
    gl()->glBindTexture(GL_TEXTURE_2D, m_id);
    if (picture.size() != m_size) {
        m_size = picture.size();
        updateBindOptions(true);
        gl()->glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, m_size.width(), m_size.height(), 0, BlueGreenRed,
            GL_UNSIGNED_BYTE, picture.constBits());
    } else {
        gl()->glTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, m_size.width(), m_size.height(), BlueGreenRed, GL_UNSIGNED_BYTE,
            picture.constBits());
    }
}

void zqPictureTexture::bind()
{
    gl()->glBindTexture(GL_TEXTURE_2D, m_id);
    updateBindOptions();
}
