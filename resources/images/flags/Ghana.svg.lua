return require "flag" {{"rows", red, yellow, green}, {"star", yellow, 0.5, 0.5, 0.15}}
