return require "flag" {{"box", red, 0, 0, 1, 1}, {"flower", white, 0.5, 0.5, 0.34}}
