# A saucer at the top edge waits for the jelly monsters. Lit, it takes off after the next move.
rocket_animation_top layer=8
  blueLight inactive at=0,-0.42,0.01
    + SpriteView sprite=ufo-beam size=0.8,0.75
    + FrameAnimation animations=saucer clip=Beam autoPlay
  rocket-small
    + BoardSprite collection=cell sprite=rocket_animation_top
    + StateAnimator animations=saucer enabled=false
  jelly_monster_in inactive
    + ParticleView effect="saucer in"
  rocket_sparks inactive at=0,0.08,-0.01
    + ParticleView effect="saucer sparks"
  rocket_sparkle-top inactive at=0,-0.12,-0.01
    + ParticleView effect="saucer sparkle"
