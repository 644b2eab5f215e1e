#include "zqSvgGuard.h"

#include <QHash>
#include <QStringList>
#include <QVector>
#include <QXmlStreamReader>

#include <algorithm>

namespace {

constexpr int MaxDepth = 200;
constexpr double MaxElements = 200000;

/// An element with a name, or the whole document: what painting it costs.
struct Node
{
    double elements = 0; ///< its own nameless ones
    QStringList painted; ///< named elements inside, and targets of "use"
    bool isMeasuring = false;
    bool isMeasured = false;
    double cost = 0;
    int depth = 0;
};

using Nodes = QHash<QString, Node>;

QString targetOf(const QXmlStreamAttributes& attributes)
{
    for (const QXmlStreamAttribute& attribute : attributes)
        if (attribute.qualifiedName().endsWith(QLatin1String("href")))
            return attribute.value().toString().mid(1);
    return {};
}

/// Fills the nodes; false for text that is not XML or nests too deeply.
bool readNodes(const QByteArray& svg, Nodes& nodes)
{
    QXmlStreamReader xml(svg);
    xml.setNamespaceProcessing(false);
    QVector<QString> owners{QString()};
    while (!xml.atEnd()) {
        xml.readNext();
        if (xml.isStartElement()) {
            const QString id = xml.attributes().value("id").toString();
            if (!id.isEmpty())
                nodes[owners.last()].painted.append(id);
            owners.append(id.isEmpty() ? owners.last() : id);
            Node& node = nodes[owners.last()];
            ++node.elements;
            const QString target = targetOf(xml.attributes());
            if (xml.qualifiedName().endsWith(QLatin1String("use")) && !target.isEmpty())
                node.painted.append(target);
            if (owners.size() > MaxDepth)
                return false;
        } else if (xml.isEndElement()) {
            owners.removeLast();
        }
    }
    return !xml.hasError();
}

/// False when the named element paints itself, or too much.
bool measure(Nodes& nodes, const QString& id, int level)
{
    const auto found = nodes.find(id);
    if (found == nodes.end() || found->isMeasured)
        return true;
    if (found->isMeasuring || level > MaxDepth)
        return false;
    found->isMeasuring = true;
    double cost = found->elements;
    int depth = 0;
    for (const QString& part : found->painted) {
        if (!measure(nodes, part, level + 1))
            return false;
        const auto partNode = nodes.constFind(part);
        if (partNode != nodes.constEnd()) {
            cost += partNode->cost;
            depth = std::max(depth, partNode->depth);
        }
    }
    found->cost = cost;
    found->depth = depth + 1;
    found->isMeasured = true;
    return cost <= MaxElements && found->depth <= MaxDepth;
}
} // namespace

bool zqSvgGuard::isHarmless(const QByteArray& svg)
{
    Nodes nodes;
    return readNodes(svg, nodes) && measure(nodes, QString(), 0);
}
