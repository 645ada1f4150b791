# The three stars that fly from the first level to the map, and the places where they hover meanwhile.
starfloat stretch
  + IntroductionStars star1=star_float1 star2=star_float2 star3=star_float3 flightSound=_intro_Episod_Star_Going
  repeat n=1..3
    star_float{n} layer=9 inactive
      "try trail" inactive at=0,0,0.01
        + TrailView sprite=fx_trail life=0.4 startWidth=0.4 color=#ffe06a endColor=#ffffff00 glow
      Star_Perspective{n}
        + SpriteView sprite=star size=1,1
        + StateAnimator animations=starFloat
        "star_float trail update" inactive at=0,0,0.01
          + ParticleView effect="star shine"
    star_land{n} inactive
      + ParticleView effect=sparkel
  "state star1" at=-120,40
  "state star2" at=120,40
  "state star3" at=0,100
