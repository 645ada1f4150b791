# Under a cell of arrows.
"glow-for-power (bottom)" layer=8
  + ParticleView effect="arrow glow"
