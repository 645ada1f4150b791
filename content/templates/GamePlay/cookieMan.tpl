# A ripe flower on its way to its goal, on two leafy feet.
cookieMan layer=9
  CookieKid
    + StateAnimator animations=cookieMan
    repeat i=-1,1
      foot{i} at={i*0.12},-0.31 scale={i},1
        + BoardSprite sprite=cookieMan-foot
    head at=0,0.06,-0.01
      + BoardSprite sprite=cookieMan
