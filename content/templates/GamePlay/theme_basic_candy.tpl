# The splash of the themed sweet during a special episode.
theme_basic_candy layer=8
  + ParticleView effect="five stars"
