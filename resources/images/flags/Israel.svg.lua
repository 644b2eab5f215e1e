return require "flag" {
    ratio = 8 / 11, {"box", white, 0, 0, 1, 1}, {"box", blue, 0.03, 0.08, 0.97, 0.26},
    {"box", blue, 0.03, 0.74, 0.97, 0.92}, {"hexagram", blue, 0.5, 0.5, 0.19}
}
