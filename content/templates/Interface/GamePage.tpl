# The banner of a game that one may visit.
GamePage inactive size=562,246
  + ImageView color=#00000000
  + Button
  Image top size=538,211 pos=0,-117
    + ImageView takesTouches=false
  rim top size=562,235 pos=0,-117
    + ImageView sprite=banner-frame takesTouches=false
  btn-download bottomright size=150,52 pos=-94,30
    + ImageView sprite=small-button-green
    + Button
    Text stretch margin=16,4,16,9
      + TextView fontSize=27 minFontSize=16 color=#ffffff outlineWidth=0.08 outlineColor=#0d4f1c
      + LocaleLabel textId=txtPlayNow1
