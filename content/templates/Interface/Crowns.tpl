# Which crown a row of wins has brought: one of the parts is shown.
Crowns size=130,130
  0 inactive stretch
    + ImageView sprite=crown color=#ffffff66 takesTouches=false
  1 inactive stretch
    + ImageView sprite=crown-1 takesTouches=false
  2 inactive stretch
    + ImageView sprite=crown-2 takesTouches=false
  3 inactive stretch
    + ImageView sprite=crown takesTouches=false
