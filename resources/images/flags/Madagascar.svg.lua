return require "flag" {{"box", white, 0, 0, 1 / 3, 1}, {"rows", red, green, area = {1 / 3, 0, 1, 1}}}
