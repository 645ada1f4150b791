# The splash of a sweet that is cleared.
"ice basic-new-{c}" layer=8
  + ParticleView effect="Sweet Squeezes_{c}"
