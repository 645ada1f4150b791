# The same for a pane that has panes all round.
gingerman_glass-mid inactive layer=8
  + ParticleView effect=bird_glass_break
