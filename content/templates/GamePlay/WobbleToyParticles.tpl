# The light of a wobble toy.
WobbleToyParticles layer=8
  + ParticleView effect=sparkel
