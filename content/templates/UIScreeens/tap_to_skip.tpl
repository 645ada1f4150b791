# Lies over a won level while its specials go off; a tap anywhere ends the show.
tap_to_skip stretch
  + WindowTransition doAnimateOnDespawn
  + tapToSkip
  area stretch
    + ImageView sprite=black-backlay color=#ffffff00
    + Button press=tapProcess
  # In a wide window it takes the place of the level's number: there is no room for both below a board of nine rows.
  hint bottom size=300,60 pos=0,120,-1
    + BannerAdPlaceMaker_PositionShift pos_Portrait_WithBanner=0,184 pos_Portrait_WithoutBanner=0,120 pos_Landscape_WithoutBanner=0,40 shouldIgnoreReset isBottomPart=false
    + BelowBoard
    # Upright the confectioner stands beside it.
    + CustomAnchorSetter doUpdateSizeDelta Anchor_min_P=0.5,0 Anchor_max_P=0.5,0 Anchor_min_L=0.5,0 Anchor_max_L=0.5,0 size_P=300,60 size_L=420,60
    + TextView text="Tap to skip" fontSize=34 smallestSize=20 color=#ffffff outlineWidth=0.08 outlineColor=#7b1850
    + LocaleText_uGUI txtID=txt_tapToSkip
    + PreparedTween kind=Scale to=1.08,1.08,1 time=0.7 loops=-1 loopKind=PingPong autoPlay ignoreTimeScale ease=InOutSine
    # Gone before the board darkens for the last picture.
    + PreparedTween id=0 kind=Fade amount=0 isFrom time=0.3 delay=0.1
    + PreparedTween id=1 kind=Fade amount=0 time=0.12
