# Glitter round a star over the board.
star_levelComplete layer=9
  + ParticleView effect="star shine"
