return require "flag" {{"box", red, 0, 0, 1, 1}, {"moon", white, 0.36, 0.5, 0.27}, {"star", white, 0.58, 0.5, 0.13}}
