# A closed party pack glitters.
gift layer=8
  + ParticleView effect="party pack glitter"
