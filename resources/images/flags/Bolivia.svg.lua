return require "flag" {ratio = 15 / 22, {"rows", red, yellow, green}}
