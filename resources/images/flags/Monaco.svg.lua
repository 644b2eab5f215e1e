return require "flag" {ratio = 4 / 5, {"rows", red, white}}
