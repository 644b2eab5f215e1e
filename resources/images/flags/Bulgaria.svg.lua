return require "flag" {ratio = 3 / 5, {"rows", white, green, red}}
