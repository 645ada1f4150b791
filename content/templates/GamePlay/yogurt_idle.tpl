# Fresh ice cream glitters.
yogurt_idle layer=8 scale=0.6
  + ParticleView effect=sparkel
