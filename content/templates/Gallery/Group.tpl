# A heading, and what belongs together below it.
Group size=100,100
  + VerticalLayout spacing=12 controlWidth expandWidth controlHeight
  title size=100,52
    + TextView fontSize=38 minFontSize=24 color=#ffffff outlineWidth=0.08 outlineColor=#2a0f5c
  frames size=100,100
    + GridLayout cellSize=300,232 spacing=10,10 align=UpperCenter
