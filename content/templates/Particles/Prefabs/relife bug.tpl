# A bad bug that was hit only once is well again.
"relife bug" layer=9
  + ParticleView effect="relife bug"
