# The splash of a sweet that is cleared, and the sweet itself as it pops.
"ice basic-new-{c}" layer=8
  + ParticleView effect="Sweet Squeezes_{c}"
  sweet
    + ParticleView effect="Sweet pop_{c}"
