# Over a cell of arrows.
"plus_smoke(top)" layer=8
  + ParticleView effect="arrow smoke"
