# The good bug.
Positive_bug layer=8
  "angel egg break" inactive at=0,0,-0.1
    + ParticleView effect="Positive-candy"
  use Figures/GoodBug name=parent
