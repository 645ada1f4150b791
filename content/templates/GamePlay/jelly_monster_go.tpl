# The saucer flies off with a jelly monster; code shows the one that is aboard.
jelly_monster_go layer=9
  rocket
    + StateAnimator animations=saucerGo enabled=false
    flame at=0,-0.5,0.01
      + ParticleView effect="saucer sparks"
    repeat c
      jelly_monster_{c} inactive at=0,0.08 scale=0.95
        use Figures/Monster name=parent n={c}
      jelly_monster_fly_{c} inactive at=0,0.08 scale=0.95
        use Figures/MonsterWings name=wings
        use Figures/Monster name=body-blue n={c}
    glass at=0,0.158
      + SpriteView sprite=ufo-glass
    hull at=0,-0.33
      + SpriteView sprite=ufo-hull
