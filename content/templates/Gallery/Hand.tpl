# A hand that can press, as components of hands expect it.
Hand size=84,112 pivot=0.28,0.96
  + ImageView sprite=hand takesTouches=false
  press stretch
    + ImageView sprite=hand-press enabled=false takesTouches=false
