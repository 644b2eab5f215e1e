#include "zqVisAbstractGener.h"

zqVisAbstractGener::zqVisAbstractGener(
    zqVisAbstractModel* model, std::unique_ptr<zqVisAbstractVisual> visualizer, QObject* parent)
    : QObject(parent)
    , m_model(model)
    , m_visualizer(std::move(visualizer))
{
    model->setParent(this);
}

void zqVisAbstractGener::remember()
{
    if (!m_model->isDefault())
        m_history.push(m_model->values());
    update_hasPrevious(!m_history.isEmpty());
}

void zqVisAbstractGener::next()
{
    remember();
    m_model->randomize();
}

void zqVisAbstractGener::previous()
{
    if (m_history.isEmpty())
        return;
    m_model->setValues(m_history.pop());
    update_hasPrevious(!m_history.isEmpty());
}

void zqVisAbstractGener::clearParam()
{
    remember();
    m_model->reset();
}
