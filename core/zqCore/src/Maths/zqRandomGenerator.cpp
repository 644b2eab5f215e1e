#include "zqRandomGenerator.h"

#include <random>

static std::mt19937& engine()
{
    thread_local std::mt19937 engine{std::random_device{}()};
    return engine;
}

zqRandomGenerator* zqRandomGenerator::instance()
{
    static zqRandomGenerator generator;
    return &generator;
}

int zqRandomGenerator::generate(int min, int max)
{
    return min < max ? std::uniform_int_distribution<int>(min, max)(engine()) : min;
}

float zqRandomGenerator::rand01()
{
    return float(engine()() >> 8) * 0x1p-24f; // 24 bits fit a float exactly, so it never rounds up to 1
}

void zqRandomGenerator::seed(unsigned number)
{
    engine().seed(number);
}
