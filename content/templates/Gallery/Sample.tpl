# A component at work, and its name.
Sample size=300,232
  + ImageView sprite=window-panel
  + ComponentSample
  + InView enter=OnBegin leave=OnEnd
  + Button click=OnBegin
  stage stretch margin=14,14,14,54
    + ClipArea
    board at=0,0 scale=88,88,1
  name bottomwide size=-28,36 pos=0,34
    + TextView fontSize=26 minFontSize=18 color=#8a2a5c
