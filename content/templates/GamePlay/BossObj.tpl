# The health of the boss, above the board.
BossObj inactive center size=180,32
  + ImageView sprite=bar
  HealthBarYellow left pos=4,0 pivot=0,0.5 size=172,22
    + ImageView sprite=bar-fill-orange fill=Horizontal
  HealthBarRed left pos=4,0 pivot=0,0.5 size=172,22
    + ImageView sprite=bar-fill-red fill=Horizontal
  HealthBar left pos=4,0 pivot=0,0.5 size=172,22
    + ImageView sprite=bar-fill-green fill=Horizontal
  HealthBarText center
    + TextView fontSize=20 outlineWidth=0.14 outlineColor=#3b2415
