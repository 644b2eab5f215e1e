return require "flag" {
    ratio = 1 / 2, {"rows", blue, white, blue, white, blue}, {"wedge", red, 0.44}, {"star", white, 0.14, 0.5, 0.14}
}
