# A pane before a bird breaks.
gingerman_glass inactive layer=8
  + ParticleView effect=bird_glass_break
