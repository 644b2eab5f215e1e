#pragma once

#include "zqVectorImage.h"

#include <QHash>
#include <QSet>
#include <QString>

/// The pictures of a game, read from its resource file. Each may come in several levels of detail, 0 the coarsest.
///
/// The file is text:
///
///     # Begins a picture; "image tree 2" is its level 2, "image tree 0-3" its levels 0 to 3.
///     image tree
///     # Left, top, right and bottom, for this picture and those that follow.
///     box -0.07 0.14 0.07 0
///     # A stroke: a colour holds for the points behind it, *3 gives a point three times.
///     line #00ff00 0,0 0,0.1 #ff0000 0.1,0.1*3
///     # The same with 3 points between any two, so that colours run into each other.
///     line~3 #00ff00 0,0 #ff0000 0,0.1
///     # #owner is the colour of whoever draws the picture, @leaf inserts the points of another picture.
///     line #owner 0,0 @leaf 1,0
///     # The strokes of another picture, moved.
///     part leaf 0.1,0
class zqVectorImages
{
public:
    zqVectorImages() = default;
    explicit zqVectorImages(const QString& path) { load(path); }

    /// Adds a file's pictures; false, and a warning that names the line, when something in it is wrong.
    bool load(const QString& path);
    bool parse(const QString& text, const QString& source = {});

    /// Puts a picture in place of one or several levels.
    void insert(const QString& name, int firstLevel, int lastLevel, const zqVectorImage& image);
    bool contains(const QString& name) const { return m_images.contains(name); }

    /// A picture; when there is none of this name, the one called "*", else an empty one and, once, a warning. A level
    /// above the finest gives the finest.
    const zqVectorImage& image(const QString& name, int level = 0) const;
    /// Every level of a picture, the coarsest first.
    const std::vector<zqVectorImage>& levels(const QString& name) const;

private:
    QHash<QString, std::vector<zqVectorImage>> m_images;
    mutable QSet<QString> m_missing; ///< names of which there was a warning
};
