return require "flag" {ratio = 1 / 2, {"rows", crimson, white, crimson, shares = {2, 1, 2}}}
