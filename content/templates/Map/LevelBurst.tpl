# Over a level that has just opened.
LevelBurst size=10,10
  burst center size=2,2
    + ParticleView effect="star burst"
    + EffectAboveMap
