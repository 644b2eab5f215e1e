return require "flag" {{"columns", green, white}, {"moon", red, 0.5, 0.5, 0.25}, {"star", red, 0.56, 0.5, 0.12}}
