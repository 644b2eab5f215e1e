return require "flag" {ratio = 5 / 8, {"rows", white, red}}
