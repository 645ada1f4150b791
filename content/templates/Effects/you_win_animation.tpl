# The last picture of a won level: a big word, sweets and a crown, confetti from both sides.
you_win_animation layer=9 center size=640,800
  + StateAnimator animations=victory
  # As they turn, they would flash if they were brighter, over more of a wide window than sensitive eyes bear.
  rays center size=900,900
    + ImageView sprite=window-rays takesTouches=false color=#ffffff99
  left center size=130,130 pos=-180,230,-1
    + ImageView sprite=Candy_7 takesTouches=false
  right center size=130,130 pos=180,230,-1
    + ImageView sprite=Candy_1 takesTouches=false
  middle center size=150,130 pos=0,270,-1.5
    + ImageView sprite=crown takesTouches=false
  joy center pos=0,40,-1
    + ParticleView effect=victory
  word center pos=0,40,-2
    + ImageView sprite=praise-win takesTouches=false
    + DrawnWord
