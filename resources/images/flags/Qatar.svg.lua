return require "flag" {ratio = 11 / 28, {"saw", white, crimson, 0.32, 9}}
