# A big bomb in a coat of five pieces. Each hit takes one; the last one sets it off.
with n=2,3
bigBomb{n}x{n} layer=8
  root scale={n/2}
    Bigbomb
      + BoardSprite collection=big sprite=bigBomb-core
      + StateAnimator animations=bigBomb
      wick at=0.648,0.648,-0.01
        big_bomb_sparks inactive
          + ParticleView effect=bomb_sparks
    slice1 at=-0.016,0.357,-0.01 angle=0
      picture at=0.016,-0.357
        + BoardSprite collection=big sprite=bigBomb-slice6
    slice2 at=0.383,0.067,-0.01 angle=-72
      picture at=0.016,-0.357
        + BoardSprite collection=big sprite=bigBomb-slice4
    slice3 at=0.231,-0.403,-0.01 angle=-144
      picture at=0.016,-0.357
        + BoardSprite collection=big sprite=bigBomb-slice5
    slice4 at=-0.263,-0.403,-0.01 angle=-216
      picture at=0.016,-0.357
        + BoardSprite collection=big sprite=bigBomb-slice1
    slice5 at=-0.415,0.067,-0.01 angle=-288
      picture at=0.016,-0.357
        + BoardSprite collection=big sprite=bigBomb-slice3
    big_bomb_ice inactive at=0,0,-1
      + ParticleView effect=big_bomb_shell
    big_bomb_blast inactive at=0,0,-1
      + ParticleView effect=Bomb_power
