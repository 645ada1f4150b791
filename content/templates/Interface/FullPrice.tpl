# What something costs by itself, crossed out. Its text is "text".
with text=$9.99 font=38 color=#ffffff outline=#3d1a86
FullPrice size=130,46
  text stretch
    + TextView text="{text}" fontSize={font} minFontSize=18 color={color} outlineWidth=0.08 outlineColor={outline}
  line center size=112,6 pos=0,0 angle=-8
    + ImageView color=#f0304a takesTouches=false
