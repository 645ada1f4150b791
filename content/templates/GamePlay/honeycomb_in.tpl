# The first sweet splashes into a honey jar.
honeycomb_in layer=8
  + ParticleView effect=shaped_honey_splash_4
