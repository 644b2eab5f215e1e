#include "zqJewelsBoard.h"

#include "zqRandomGenerator.h"

#include <cstdlib>

static constexpr int ShortestRun = 3;
static constexpr int FireRun = 4;
static constexpr int RowsAbove = 8; ///< that new jewels fall
static constexpr int FirstFallSteps = 2; ///< one more for each row, so that those below make way
static constexpr float FallSpeed = 0.02f / 0.15f; ///< cells a step

template <class Visit> static void visitCells(Visit visit)
{
    for (int y = 0; y < zqJewelsBoard::Size; ++y)
        for (int x = 0; x < zqJewelsBoard::Size; ++x)
            visit(zqCell{x, y});
}

static int randomKind()
{
    return zqRandomGenerator::instance()->generate(1, zqJewelsBoard::KindCount);
}

static std::vector<std::vector<zqCell>> findRuns(const zqJewelsBoard& board)
{
    return findRuns(
        zqJewelsBoard::Size, zqJewelsBoard::Size, [&](zqCell cell) { return unsigned(board.at(cell).kind); },
        ShortestRun);
}

namespace {
/// Says which jewels burst, and when.
class Breaker
{
public:
    explicit Breaker(const zqJewelsBoard& board)
        : m_board(board)
    {
    }

    static constexpr int Stays = -1;

    void breakRun(const std::vector<zqCell>& run)
    {
        m_next = 1;
        match.runs += int(run.size()) - ShortestRun + 1;
        for (const zqCell cell : run) {
            if (steps.at(cell) != 0)
                continue;
            const zqJewelsBoard::Jewel jewel = m_board.at(cell);
            const bool becomesFire = int(run.size()) >= FireRun && jewel.wasSwapped;
            if (becomesFire)
                newFires.push_back(cell);
            steps.set(cell, becomesFire ? Stays : m_next++);
            match.oldFires += jewel.isFire;
            match.oldStars += jewel.isStar;
            setOff(cell);
        }
    }

    zqGrid<int> steps{zqJewelsBoard::Size, zqJewelsBoard::Size}; ///< until each one bursts; 0: not at all
    std::vector<zqCell> newFires;
    zqJewelsBoard::Match match;

private:
    void setOff(zqCell cell)
    {
        if (m_board.at(cell).isFire)
            blast([cell](zqCell c) { return std::abs(c.x - cell.x) <= 1 && std::abs(c.y - cell.y) <= 1; });
        if (m_board.at(cell).isStar)
            blast([cell](zqCell c) { return c.x == cell.x || c.y == cell.y; });
    }

    template <class Test> void blast(Test reaches)
    {
        ++match.blasts;
        visitCells([&](zqCell cell) {
            if (!reaches(cell) || steps.at(cell) != 0)
                return;
            steps.set(cell, m_next++);
            ++match.blasted;
            match.blasts += m_board.at(cell).isFire + m_board.at(cell).isStar;
            setOff(cell);
        });
    }

    const zqJewelsBoard& m_board;
    int m_next = 1;
};
} // namespace

/// Two lines start here: at the corner of an L, or in the middle of five.
static bool isMeetingPoint(const zqJewelsBoard& board, zqCell cell)
{
    int lines = 0;
    for (const zqCell way : {zqCell{0, -1}, {0, 1}, {-1, 0}, {1, 0}}) {
        const int kind = board.at(cell).kind;
        lines += board.at(cell + way).kind == kind && board.at(cell + way * 2).kind == kind;
    }
    return lines >= 2;
}

zqJewelsBoard::Match zqJewelsBoard::breakRuns()
{
    Breaker breaker(*this);
    for (const std::vector<zqCell>& run : findRuns(*this))
        breaker.breakRun(run);
    std::vector<zqCell> newStars;
    visitCells([&](zqCell cell) {
        if (isMeetingPoint(*this, cell))
            newStars.push_back(cell);
    });
    for (const zqCell cell : newStars)
        breaker.steps.set(cell, Breaker::Stays);

    Match match = breaker.match;
    match.newFires = int(breaker.newFires.size());
    match.newStars = int(newStars.size());
    const auto has = [](const std::vector<zqCell>& cells, zqCell cell) {
        return std::find(cells.begin(), cells.end(), cell) != cells.end();
    };
    visitCells([&](zqCell cell) {
        Jewel jewel = at(cell);
        jewel.untilBurst = std::max(0, breaker.steps.at(cell));
        jewel.isFire |= has(breaker.newFires, cell);
        jewel.isStar |= has(newStars, cell);
        match.bursting += jewel.untilBurst > 0;
        put(cell, jewel);
    });
    return match;
}

void zqJewelsBoard::refill()
{
    do {
        visitCells([this](zqCell cell) {
            Jewel jewel = at(cell);
            if (!jewel.isFire && !jewel.isStar)
                jewel.kind = randomKind();
            jewel.wasSwapped = false;
            jewel.height = RowsAbove;
            jewel.untilFall = FirstFallSteps + cell.y + RowsAbove;
            put(cell, jewel);
        });
    } while (!hasMove());
}

void zqJewelsBoard::swap(zqCell a, zqCell b)
{
    const Jewel first = at(a);
    put(a, at(b));
    put(b, first);
    for (const zqCell cell : {a, b}) {
        Jewel jewel = at(cell);
        jewel.wasSwapped = true;
        put(cell, jewel);
    }
}

void zqJewelsBoard::forgetSwap()
{
    visitCells([this](zqCell cell) {
        Jewel jewel = at(cell);
        jewel.wasSwapped = false;
        put(cell, jewel);
    });
}

std::vector<zqCell> zqJewelsBoard::burst()
{
    std::vector<zqCell> emptied;
    visitCells([&](zqCell cell) {
        Jewel jewel = at(cell);
        if (jewel.untilBurst == 0)
            return;
        if (--jewel.untilBurst == 0) {
            jewel = {};
            emptied.push_back(cell);
        }
        put(cell, jewel);
    });
    return emptied;
}

bool zqJewelsBoard::isBursting() const
{
    bool isBursting = false;
    visitCells([&](zqCell cell) { isBursting |= at(cell).untilBurst != 0; });
    return isBursting;
}

void zqJewelsBoard::closeUp()
{
    for (int x = 0; x < Size; ++x) {
        int row = 0;
        const auto drop = [&](Jewel jewel, int from) {
            jewel.height = float(from - row);
            jewel.untilFall = from > row ? FirstFallSteps + from : 0;
            put({x, row++}, jewel);
        };
        std::vector<int> emptied;
        for (int y = 0; y < Size; ++y) {
            if (at({x, y}).kind == 0)
                emptied.push_back(y);
            else
                drop(at({x, y}), y);
        }
        for (const int y : emptied)
            drop({randomKind()}, y + RowsAbove);
    }
}

bool zqJewelsBoard::fall()
{
    bool isFalling = false;
    visitCells([&](zqCell cell) {
        Jewel jewel = at(cell);
        if (jewel.height == 0)
            return;
        if (jewel.untilFall > 0)
            --jewel.untilFall;
        else
            jewel.height = std::max(0.0f, jewel.height - FallSpeed);
        isFalling |= jewel.height > 0;
        put(cell, jewel);
    });
    return isFalling;
}

bool zqJewelsBoard::hasMove() const
{
    bool hasMove = false;
    visitCells([&](zqCell cell) {
        for (const zqCell way : {zqCell{1, 0}, {0, 1}}) {
            if (hasMove || !contains(cell + way))
                continue;
            zqJewelsBoard tried = *this;
            tried.swap(cell, cell + way);
            hasMove = !findRuns(tried).empty();
        }
    });
    return hasMove;
}
