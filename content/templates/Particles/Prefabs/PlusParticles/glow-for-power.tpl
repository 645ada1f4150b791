# Over a cell of arrows.
"glow-for-power" layer=8
  + ParticleView effect="arrow glow"
