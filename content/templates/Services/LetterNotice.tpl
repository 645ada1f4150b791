# Slides in from above: there is a letter.
LetterNotice top pivot=0.5,1 size=520,110 pos=0,130
  + LetterNotice
  + ImageView sprite=row-panel
  + Button click=OnOpen
  + PreparedTween id=in kind=AnchorMove to=0,-14,0 time=0.4 ease=OutBack ignoreTimeScale
  # LetterNotice.LeavingTime has to be longer.
  + PreparedTween id=out kind=AnchorMove to=0,130,0 time=0.3 ease=InQuad ignoreTimeScale
  img-letter left size=92,72 pos=68,4
    + ImageView sprite=letter keepAspect takesTouches=false
  txt-words stretch margin=130,6,24,16
    + TextView fontSize=32 minFontSize=20 wrap color=#8a2a5c align=Left
    + LocaleLabel textId=txt_letterNotice
