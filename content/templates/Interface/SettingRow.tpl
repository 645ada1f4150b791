# A switch with its name: the whole row takes the press.
with id= click=
SettingRow size=440,58
  + Button click={click}
  label left size=370,50 pos=187,0
    + TextView fontSize=32 smallestSize=16 color=#8a2a5c align=Left
    + LocaleText_uGUI txtID={id}
  Image-icon-1 right size=54,54 pos=-28,0
    + ImageView sprite=tick-box takesTouches=false
    img-checkmark size=46,46
      + ImageView sprite=cheak-mark takesTouches=false
