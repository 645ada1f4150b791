# A look at the board before the player decides. A tap anywhere brings the offer back.
RescueMinimize stretch
  + MinimizedRescue
  area anchors=0.5,0.5,0.5,0.5 size=10000,10000
    + ImageView color=#ffffff00
    + Button click=OnBoardTapped pressedLook=false
  # Over the number of the level: the board reaches further down in a wide window.
  use Interface/Placed name=note ap=0.5,0 al=0.5,0 p=60,124 l=0,44 sp=380,72 sl=380,72
    # Not before the offer has gone.
    + GroupAlpha
    + PreparedTween autoPlay kind=Fade amount=0 isFrom time=0.2 delay=0.25
    + PreparedTween autoPlay kind=Scale to=1.04,1.04,1 time=0.7 ease=InOutSine loops=-1 loopKind=PingPong
    + ImageView sprite=counter takesTouches=false
    text stretch margin=24,4,24,8
      + TextView fontSize=36 minFontSize=18 color=#ffffff outlineWidth=0.08 outlineColor=#3d1247
      + LocaleLabel textId=txt_tapToGoBack
