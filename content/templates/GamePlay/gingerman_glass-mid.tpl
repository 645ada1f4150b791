# A pane before a bird breaks, with other panes all round it.
gingerman_glass-mid inactive layer=8
  + ParticleView effect=bird_glass_break
