# Walks down the board.
jelly_monster_{c} layer=8
  + JellyMonsterParticles
  use Figures/Monster name=parent n={c}
  jelly_idle_particle at=0,0.1,-0.01
    + ParticleView effect=jelly_idle_{c}
