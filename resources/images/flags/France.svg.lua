return require "flag" {{"columns", blue, white, red}}
