# What a wide button costs in coins, after its text. number: the name of the child that says so.
with number=Text text=12 tone=green
Price size=120,60
  + HorizontalLayout align=MiddleCenter controlWidth spacing=6
  coin size=54,54
    + LayoutItem preferredWidth=54
    + ImageView sprite=coin takesTouches=false
  {number} size=60,60
    + TextView text={text} fontSize=46 minFontSize=18 color=#ffffff outlineWidth=0.08 outlineColor={tone.deep} shadowColor={tone.deep}
