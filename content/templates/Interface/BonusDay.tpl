# A day that brings a bonus, with the bar that leads to it from the one before.
with box=wood bar=40
BonusDay size=100,130
  progressBar center size=1,1 pos=-62,10
    back center size={bar},16
      + ImageView sprite=bar takesTouches=false
    Bar center size={bar*0.9},12
      + ImageView sprite=bar-fill-green fill=Horizontal fillAmount=0 takesTouches=false
    enable inactive center size=104,104 pos=62,0
      + ImageView sprite=window-rays takesTouches=false
  img-icon center size=78,76 pos=0,12
    + ImageView sprite=gift-{box} keepAspect takesTouches=false
  txt-days bottom size=110,34 pos=0,14
    + TextView fontSize=28 minFontSize=16 color=#ffffff outlineWidth=0.08 outlineColor=#3d1a86
  CheckMark inactive center size=46,44 pos=30,38
    + ImageView sprite=cheak-mark keepAspect takesTouches=false
  cross inactive center size=42,42 pos=30,38
    + ImageView sprite=cross-mark keepAspect takesTouches=false
