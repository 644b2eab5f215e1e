return require "flag" {ratio = 3 / 5, {"rows", blue, white, red, white, blue, shares = {1, 1, 2, 1, 1}}}
