# The health of the boss, in the panel of moves and goals. Code sets the distance to these anchors.
BossObj inactive center size=112,24
  + OrientedLevelPart PortraitAnchorMin=1.202,-0.32 PortraitAnchorMax=1.202,-0.32 LandscapeAnchorMin=0.433,-0.095 LandscapeAnchorMax=0.433,-0.095
  + ImageView sprite=bar
  glow-image inactive center size=150,56
    + ImageView sprite=fx_glow color=#fff0a0 takesTouches=false
  HealthBarYellow left pos=4,0 pivot=0,0.5 size=104,15
    + ImageView sprite=bar-fill-orange fill=Horizontal
  HealthBarRed left pos=4,0 pivot=0,0.5 size=104,15
    + ImageView sprite=bar-fill-red fill=Horizontal
  HealthBar left pos=4,0 pivot=0,0.5 size=104,15
    + ImageView sprite=bar-fill-green fill=Horizontal
  HealthBarText center
    + TextView text="100 %" fontSize=18 color=#ffffff outlineWidth=0.16 outlineColor=#3b2415
