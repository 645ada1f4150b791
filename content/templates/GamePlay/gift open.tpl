# An open party pack is about to burst.
"gift open" layer=8
  + ParticleView effect="party pack glitter"
