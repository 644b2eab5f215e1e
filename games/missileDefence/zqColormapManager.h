#pragma once

#include <QString>

#include <map>
#include <vector>

/// A named list of colours, 0xRRGGBB, from which a drawing picks by position or by a fraction from 0 to 1.
class zqColormap
{
public:
    /// What stands for a colour outside the list; no real one is as large.
    static constexpr unsigned NoColor = 0x1000000;

    /// Reads {"name": "rgb", "colors": [16711680, 65280, 255]}; false, and a warning, when that fails.
    bool loadFromResourcesFile(const QString& path);

    QString name() const { return m_name; }
    int size() const { return int(m_colors.size()); }
    unsigned elementAt(int i) const;
    /// One of the colours: at 1 the last, near 0 the first.
    unsigned getColorByGradient(float t) const;
    /// The same way, but the colours run into each other.
    unsigned blend(float t) const;

private:
    QString m_name;
    std::vector<unsigned> m_colors;
};

/// The colour maps of the program by the names that stand in their files: each is read once.
class zqColormapManager
{
public:
    static zqColormapManager& getInstance();

    bool loadColormap(const QString& path);
    bool existColormap(const QString& name) const { return m_maps.count(name) != 0; }
    /// An empty one when there is none of this name.
    zqColormap getColormap(const QString& name) const;

private:
    std::map<QString, zqColormap> m_maps;
};
