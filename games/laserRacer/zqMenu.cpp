#include "zqMenu.h"

#include "zqRendererOpenlase.h"

static constexpr float ChangeSeconds = 0.075f;
static constexpr float Scale = 0.002f;

static QString labelOf(const zqMenu::Entry& entry)
{
    return entry.text + (entry.kind == zqMenu::On ? " [x]" : entry.kind == zqMenu::Off ? " [ ]" : "");
}

void zqMenu::move(int entries)
{
    if (m_state != Ready)
        return;
    const int count = int(m_entries.size());
    m_target = (m_current + entries + count) % count;
    m_state = Leaving;
    m_left = ChangeSeconds;
}

int zqMenu::select()
{
    if (m_state != Ready)
        return -1;
    m_state = Selected;
    m_left = ChangeSeconds;
    return m_current;
}

void zqMenu::update(float seconds)
{
    m_left -= seconds;
    if (m_left > 0 || m_state == Ready)
        return;
    m_state = m_state == Leaving ? Appearing : Ready;
    m_current = m_target;
    m_left = ChangeSeconds;
}

void zqMenu::draw(zqRendererOpenlase* renderer) const
{
    for (size_t i = 0; i < m_entries.size(); ++i) {
        const float height = 0.5f - float(i) / float(m_entries.size());
        if (int(i) == m_current) {
            drawChosen(renderer, height);
            continue;
        }
        const float width = zqTavrin::zqLaserFont(Scale).getStringAABB(labelOf(m_entries[i])).width();
        renderer->line(-width / 2, height, width / 2, height, 0x00FF00);
    }
}

/// The text shrinks to its foot before another one grows.
void zqMenu::drawChosen(zqRendererOpenlase* renderer, float height) const
{
    const Entry& entry = m_entries[size_t(m_current)];
    const float part = m_left / ChangeSeconds;
    const float growth = m_state == Leaving ? part : m_state == Appearing ? 1 - part : 1;
    const unsigned colour = m_state == Selected ? 0xFFFF00
        : entry.kind == On                      ? 0xFF0000
        : entry.kind == Off                     ? 0x0000FF
                                                : 0x00FF00;
    const QString label = m_state == Selected ? entry.text : labelOf(entry);
    const zqRect box = zqTavrin::zqLaserFont(Scale).getStringAABB(label);
    zqTavrin::zqLaserFont({Scale, Scale * growth}).draw(renderer, zqVec2(0, height) - box.center(), label, colour);
}
