return require "flag" {{"rows", red, green}, {"star", yellow, 0.5, 0.5, 0.22}}
