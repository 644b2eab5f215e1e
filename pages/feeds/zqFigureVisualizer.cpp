#include "zqFigureVisualizer.h"

#include "zqSimpleCrypt.h"

#include <chrono>

zqFigureVisualizer::zqFigureVisualizer(const QString& name, const QString& emblem)
    : m_name(name)
    , m_emblem(emblem)
    , m_picture(emblem)
{
    m_isMusicAware = false;
    setPosition({1, 1}); // the picture places itself
    m_timer.setInterval(std::chrono::seconds(5));
    connect(&m_timer, &QTimer::timeout, this, &zqFigureVisualizer::nextTurn);
}

void zqFigureVisualizer::setTexts(const QStringList& texts)
{
    if (texts == m_texts)
        return;
    m_texts = texts;
    showText();
}

void zqFigureVisualizer::nextTurn()
{
    ++m_turn;
    if (m_texts.size() > 1)
        showText();
    emit figureWanted();
}

void zqFigureVisualizer::showText()
{
    const QMutexLocker lock(&m_mutex);
    m_picture.setText(m_texts.value(m_turn % std::max(1, m_texts.size())));
}

bool zqFigureVisualizer::isReady() const
{
    const QMutexLocker lock(&m_mutex);
    return m_picture.isReady();
}

void zqFigureVisualizer::onShouldStart()
{
    const QMutexLocker lock(&m_mutex);
    m_picture.start();
    m_timer.start();
    // The laser waits meanwhile: whoever answers must not do so here.
    QMetaObject::invokeMethod(this, &zqFigureVisualizer::figureWanted, Qt::QueuedConnection);
}

void zqFigureVisualizer::onShouldStop()
{
    const QMutexLocker lock(&m_mutex);
    m_picture.stop();
    m_timer.stop();
}

void zqFigureVisualizer::draw()
{
    const QMutexLocker lock(&m_mutex);
    m_picture.innerDraw(m_renderer);
}

/// A changed drawing gets a new picture, so this is the file itself.
QString zqFigureVisualizer::previewPath() const
{
    return zqSimpleCrypt::locate(m_emblem);
}

void zqFigureVisualizer::setColorMode(int mode)
{
    const QMutexLocker lock(&m_mutex);
    m_picture.setColorMode(mode);
}

void zqFigureVisualizer::set3d(bool is3d, bool isRotating)
{
    const QMutexLocker lock(&m_mutex);
    m_picture.set3d(is3d, isRotating);
}

void zqFigureVisualizer::setFontFamily(int font)
{
    const QMutexLocker lock(&m_mutex);
    m_picture.setFontFamily(font);
}
