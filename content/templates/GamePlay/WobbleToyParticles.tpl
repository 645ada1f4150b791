# What a wobble toy leaves when it is freed; code shows the one of its colour.
WobbleToyParticles layer=8
  repeat c
    wobble{c} inactive
      + ParticleView effect=wobble_toy_{c}
