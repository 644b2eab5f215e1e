#include "zqSvgGuard.h"

#include "zqSvgTranslator.h"

#include <QHash>
#include <QStringList>
#include <QVector>
#include <QXmlStreamReader>

#include <algorithm>

namespace {

constexpr int MaxDepth = 200;
constexpr double MaxElements = 200000;
constexpr int CharactersPerElement = 100;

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

QString idOf(const QXmlStreamAttributes& attributes)
{
    const QStringRef id = attributes.value("id");
    return (id.isEmpty() ? attributes.value("xml:id") : id).toString();
}

/// An element counts once, and more for a long outline.
double weightOf(const QXmlStreamAttributes& attributes)
{
    return 1 + (attributes.value("d").size() + attributes.value("points").size()) / CharactersPerElement;
}

/// Each spelling of the link counts, whichever the painter follows.
QStringList targetsOf(const QXmlStreamAttributes& attributes)
{
    QStringList targets;
    for (const QXmlStreamAttribute& attribute : attributes)
        if (attribute.qualifiedName().endsWith(QLatin1String("href")) && attribute.value().size() > 1)
            targets.append(attribute.value().toString().mid(1));
    targets.removeDuplicates();
    return targets;
}

/// Fills the nodes; false for text that is not XML or nests too deeply.
bool readNodes(const QByteArray& svg, Nodes& nodes, zqSvgTranslator& translator)
{
    QXmlStreamReader xml(svg);
    xml.setNamespaceProcessing(false);
    QVector<QString> owners{QString()};
    while (!xml.atEnd()) {
        xml.readNext();
        translator.look(xml);
        if (xml.isStartElement()) {
            const QString id = idOf(xml.attributes());
            if (!id.isEmpty())
                nodes[owners.last()].painted.append(id);
            owners.append(id.isEmpty() ? owners.last() : id);
            Node& node = nodes[owners.last()];
            node.elements += weightOf(xml.attributes());
            if (xml.qualifiedName().endsWith(QLatin1String("use")))
                node.painted += targetsOf(xml.attributes());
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

QByteArray zqSvgGuard::harmless(const QByteArray& svg)
{
    Nodes nodes;
    zqSvgTranslator translator;
    if (!readNodes(svg, nodes, translator) || !measure(nodes, QString(), 0))
        return {};
    return translator.translated(svg);
}
