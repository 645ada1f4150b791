# Under a cell of arrows.
"plus_smoke (bottom)" layer=8
  + ParticleView effect="arrow smoke"
