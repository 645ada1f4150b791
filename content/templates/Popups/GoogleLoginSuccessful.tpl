# Greets a player who has logged in.
GoogleLoginSuccessful stretch
  + GoogleLoginSuccessful titleText=MainContent/txt-words
  MainContent top pivot=0.5,1 size=520,110 pos=0,130
    + ImageView sprite=row-panel takesTouches=false
    + PreparedTween id=Down kind=AnchorMove to=0,-14,0 time=0.4 ease=OutBack
    # GoogleLoginSuccessful.LeavingTime has to be longer.
    + PreparedTween id=Up kind=AnchorMove to=0,130,0 time=0.4 ease=InQuad
    coins left size=84,70 pos=68,4
      + ImageView sprite=coins keepAspect takesTouches=false
    txt-words stretch margin=130,6,24,16
      + TextView fontSize=32 minFontSize=20 wrap color=#8a2a5c align=Left
