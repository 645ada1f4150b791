# The three stars that fly from the first level to the map, and the places where they hover meanwhile.
starfloat stretch
  + IntroductionStars stars=star1,star2,star3 places=place1,place2,place3
      spreadSound=_intro_wind_cloud landingSound=_intro_Episod_Star_Going
  repeat n=1..3
    star{n} layer=9 inactive
      + TrailView sprite=fx_trail life=0.4 startWidth=0.4 color=#ffe06a endColor=#ffffff00 glow
      figure at=0,0,-0.01
        + SpriteView sprite=star size=1,1
        + StateAnimator animations=starFloat
        + ParticleView effect="star shine"
  place1 at=-120,40
  place2 at=120,40
  place3 at=0,100
