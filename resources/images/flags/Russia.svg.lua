return require "flag" {{"rows", white, blue, red}}
