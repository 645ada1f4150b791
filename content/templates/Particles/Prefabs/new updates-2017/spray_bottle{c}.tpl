# A pot of paint that flies to the middle of the board and sprays over it.
spray_bottle{c} layer=9
  bottle
    + BoardSprite sprite=ColorGun_{c}
    + StateAnimator animations=sprayBottle
    spray inactive at=0,0.3,-0.05
      + ParticleView effect="paint spray {c}"
