-- The sword alone, without its letters: who can't write them well had better not write them.
return require "flag" {
    {"box", green, 0, 0, 1, 1},
    {"ink", white, 0.5, 0.5, 0.2, {1, 0.2, -0.4, 0.16, -1.9, 0.5, -1.9, 0.5, -0.4, -0.16, 1, -0.12}},
    {"stroke", white, 0.5, 0.5, 0.2, {1, 0.5, 1, -0.45}},
    {"ink", white, 0.5, 0.5, 0.2, {1, 0.03, 1.5, 0.05, 1.75, -0.05, 1.85, -0.35}}
}
