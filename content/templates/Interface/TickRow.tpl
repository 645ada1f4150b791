# Ticks a whole list; stands on a window's stage.
with change=OnAll
TickRow size=456,50
  + ImageView color=#ffffff00
  + Toggle mark=tick/img-checkmark change={change}
  label stretch margin=0,2,58,2
    + TextView fontSize=30 minFontSize=14 color=#ffffff outlineWidth=0.08 outlineColor=#4b1d73 align=Left
    + LocaleLabel textId=txt_tickAll
  tick right size=50,50 pos=-25,0
    + ImageView sprite=tick-box takesTouches=false
    img-checkmark inactive size=42,42
      + ImageView sprite=cheak-mark takesTouches=false
