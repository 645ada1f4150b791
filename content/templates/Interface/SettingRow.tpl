# A switch with its name, on a window's stage: the whole row takes the press.
with id= click= width=456 on=true
SettingRow size={width},50
  + Button click={click}
  label left pivot=0,0.5 size={width-58},46 pos=0,0
    + TextView fontSize=30 minFontSize=14 color=#ffffff outlineWidth=0.08 outlineColor=#4b1d73 align=Left
    + LocaleLabel textId={id}
  Image-icon-1 right size=50,50 pos=-25,0
    + ImageView sprite=tick-box takesTouches=false
    img-checkmark size=42,42
      + ImageView sprite=cheak-mark takesTouches=false
