#include "zqCapsulesBottle.h"

#include "zqRandomGenerator.h"

static constexpr int VirusRows = 11;
static constexpr int ShortestRun = 4;
static constexpr int FirstBurstSteps = 8; ///< one more for each further piece of the run
static constexpr int FirstFallSteps = 10; ///< one more for each row, so that those below make way
static constexpr zqCell Down{0, -1};

template <class Visit> static void visitCells(Visit visit)
{
    for (int y = 0; y < zqCapsulesBottle::Rows; ++y)
        for (int x = 0; x < zqCapsulesBottle::Columns; ++x)
            visit(zqCell{x, y});
}

bool zqCapsulesBottle::isFree(zqCell cell) const
{
    const bool isInside
        = m_pieces.contains(cell) && (cell.y < BellyRows || (cell.x >= NeckLeft && cell.x <= NeckRight));
    return isInside && at(cell).color == 0;
}

int zqCapsulesBottle::count(bool isVirus) const
{
    int count = 0;
    visitCells([&](zqCell cell) { count += at(cell).color != 0 && at(cell).isVirus == isVirus; });
    return count;
}

void zqCapsulesBottle::addVirus()
{
    std::vector<zqCell> places;
    visitCells([&](zqCell cell) {
        if (cell.y < VirusRows && isFree(cell))
            places.push_back(cell);
    });
    if (!places.empty())
        put(pick(places), {zqRandomGenerator::instance()->generate(1, ColorCount), true});
}

int zqCapsulesBottle::breakRuns()
{
    int count = 0;
    const auto color = [this](zqCell cell) {
        return unsigned(at(cell).color);
    };
    for (const std::vector<zqCell>& run : findRuns(Columns, Rows, color, ShortestRun)) {
        int steps = FirstBurstSteps + int(run.size());
        for (const zqCell cell : run) { // from the top down, and from right to left
            --steps;
            Piece piece = at(cell);
            if (piece.untilBurst != 0)
                continue; // two runs cross here
            piece.untilBurst = steps;
            put(cell, piece);
            ++count;
        }
    }
    return count;
}

std::vector<zqCell> zqCapsulesBottle::burst()
{
    std::vector<zqCell> emptied;
    visitCells([&](zqCell cell) {
        Piece piece = at(cell);
        if (piece.untilBurst == 0)
            return;
        if (--piece.untilBurst == 0) {
            piece = {};
            emptied.push_back(cell);
        }
        put(cell, piece);
    });
    return emptied;
}

bool zqCapsulesBottle::isBursting() const
{
    bool isBursting = false;
    visitCells([&](zqCell cell) { isBursting |= at(cell).untilBurst != 0; });
    return isBursting;
}

void zqCapsulesBottle::loosen()
{
    visitCells([&](zqCell cell) {
        Piece piece = at(cell);
        if (piece.color == 0 || piece.isVirus || cell.y == 0)
            return;
        piece.untilFall = FirstFallSteps + cell.y;
        put(cell, piece);
    });
}

/// One that can't fall when its time has come lies from then on.
bool zqCapsulesBottle::settle()
{
    bool isFalling = false;
    visitCells([&](zqCell cell) {
        Piece piece = at(cell);
        if (piece.untilFall == 0)
            return;
        if (--piece.untilFall == 0 && isFree(cell + Down)) {
            put(cell, {});
            cell += Down;
            piece.untilFall = cell.y > 0 ? FallSteps : 0;
        }
        put(cell, piece);
        isFalling |= piece.untilFall != 0;
    });
    return isFalling;
}
