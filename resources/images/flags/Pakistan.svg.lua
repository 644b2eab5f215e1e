return require "flag" {
    {"columns", white, green, shares = {1, 3}}, {"moon", white, 0.62, 0.52, 0.27, 40}, {"star", white, 0.7, 0.37, 0.1}
}
