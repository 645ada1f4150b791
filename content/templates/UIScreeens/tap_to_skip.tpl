# Lies over a won level while its specials go off; a tap anywhere ends the show.
tap_to_skip stretch
  + WindowTransition animatesOnClose
  + TapToSkip
  area stretch
    + ImageView sprite=black-backlay color=#ffffff00
    + Button press=Skip
  # In a wide window it takes the place of the level's number: there is no room for both below a board of nine rows.
  hint bottom size=300,60 pos=0,120,-1
    + BannerAwarePosition portraitPositionWithBanner=0,184 portraitPositionWithoutBanner=0,120 landscapePositionWithoutBanner=0,40
    + BelowBoard
    # Upright the confectioner stands beside it.
    + OrientedLevelPart setsSize PortraitAnchorMin=0.5,0 PortraitAnchorMax=0.5,0 LandscapeAnchorMin=0.5,0 LandscapeAnchorMax=0.5,0 portraitSize=300,60 landscapeSize=420,60
    + TextView text="Tap to skip" fontSize=34 minFontSize=20 color=#ffffff outlineWidth=0.08 outlineColor=#7b1850
    + LocaleLabel textId=txt_tapToSkip
    + PreparedTween kind=Scale to=1.08,1.08,1 time=0.7 loops=-1 loopKind=PingPong autoPlay ignoreTimeScale ease=InOutSine
    # Gone before the board darkens for the last picture.
    + PreparedTween id=0 kind=Fade amount=0 isFrom time=0.3 delay=0.1
    + PreparedTween id=1 kind=Fade amount=0 time=0.12
