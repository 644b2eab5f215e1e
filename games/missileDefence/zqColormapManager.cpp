#include "zqColormapManager.h"

#include "zqColorUtil.h"

#include <QDebug>
#include <QFile>
#include <QJsonArray>
#include <QJsonDocument>
#include <QJsonObject>

#include <algorithm>

bool zqColormap::loadFromResourcesFile(const QString& path)
{
    QFile file(path);
    if (!file.open(QIODevice::ReadOnly)) {
        qWarning().noquote() << "COLORMAP: Cannot open file" << path;
        return false;
    }
    const QJsonObject map = QJsonDocument::fromJson(file.readAll()).object();
    if (map.isEmpty()) {
        qWarning().noquote() << "COLORMAP: No colours in file" << path;
        return false;
    }
    m_name = map["name"].toString();
    m_colors.clear();
    for (const auto& color : map["colors"].toArray())
        m_colors.push_back(unsigned(color.toInt()));
    return true;
}

unsigned zqColormap::elementAt(int i) const
{
    return i >= 0 && i < size() ? m_colors[size_t(i)] : NoColor;
}

unsigned zqColormap::getColorByGradient(float t) const
{
    return elementAt(std::max(int(float(size()) * std::clamp(t, 0.0f, 1.0f)) - 1, 0));
}

unsigned zqColormap::blend(float t) const
{
    const float place = std::clamp(t, 0.0f, 1.0f) * float(size() - 1);
    const int below = int(place);
    return zqColorUtil::mix(elementAt(below), elementAt(std::min(below + 1, size() - 1)), place - float(below));
}

zqColormapManager& zqColormapManager::getInstance()
{
    static zqColormapManager manager;
    return manager;
}

bool zqColormapManager::loadColormap(const QString& path)
{
    zqColormap map;
    if (!map.loadFromResourcesFile(path))
        return false;
    m_maps[map.name()] = map;
    return true;
}

zqColormap zqColormapManager::getColormap(const QString& name) const
{
    const auto found = m_maps.find(name);
    return found == m_maps.end() ? zqColormap() : found->second;
}
