# A window with everything that the common frame offers. Copy it to UIScreeens, give it the screen's name and a component of its own.
Window stretch
  + WindowTransition animatesOnClose
  + CommonPopup
  use Interface/Shade
  use Interface/Window height=660 stage=290 title="New window"
    # On the stage: one subject.
    prize top size=120,120 pos=0,-150
      + ImageView sprite=chest keepAspect takesTouches=false
    use Interface/Countdown name=time-left text=23:14:05 top pos=0,-288
    # On the light ground: the rest.
    txt-description bottom size=470,40 pos=0,312
      + TextView text="Choose your boosts" fontSize=30 minFontSize=20 color=#8a2a5c
    row bottom size=490,110 pos=0,230
      + HorizontalLayout align=MiddleCenter spacing=20
      chosen size=104,110
        + ImageView sprite=power-button
        img-power center size=70,70 pos=0,2
          + ImageView sprite=power-1 keepAspect takesTouches=false
        tick topright size=50,46 pos=-10,-14
          + ImageView sprite=cheak-mark takesTouches=false
        use Interface/CountMark text=3
      paid size=104,110
        + ImageView sprite=power-button
        img-power center size=66,66 pos=0,8
          + ImageView sprite=power-2 keepAspect takesTouches=false
        use Interface/PriceMark text=10
      locked size=104,110
        + ImageView sprite=power-button-locked
        img-lock bottomright size=48,48 pos=-12,18
          + ImageView sprite=lock keepAspect takesTouches=false
    use Interface/PillButton name=btn-go text=Play click=OnPositivePressed bottom pos=0,92
