# The wheel of extra moves.
SpinScreen stretch
  + WindowTransition animatesOnClose
  + GroupAlpha
  + PreparedTween id=0 kind=Fade amount=0.01 isFrom time=0.25
  + PreparedTween id=1 kind=Fade amount=0 time=0.3 ease=InOutSine
  + SpinScreen Wheels=Holder/MainSpin CloseButton=btn-close freeStopButton=btn-FreeStop paidStopButton=btn-PaidStop Purse=purse
      PriceTexts=btn-PaidStop/Gray_Stop/Reward-Panel/Text,btn-PaidStop/Green-Stop/Reward-Panel/Text
  use Interface/Shade
  use Interface/Placed name=title p=0,400 l=262,200 sp=600,130 sl=480,104
    + ImageView sprite=ribbon-flat takesTouches=false
    txt-title stretch margin=80,4,80,14
      + TextView fontSize=52 minFontSize=24 color=#ffffff outlineWidth=0.08 outlineColor=#7c1549 shadowColor=#7c1549
      + LocaleLabel textId=txt_spinTitle
  use Interface/Placed name=Holder p=0,40 l=-250,-8 sp=500,506 sl=500,506
    glow center size=760,760
      + ImageView sprite=window-rays takesTouches=false
      + PreparedTween kind=Turn amount=-360 wholeTurn time=30 loops=-1 ease=Linear autoPlay
    MainSpin center size=500,506
      # Their chances stand in SpinOdds.cs. A sector that hardly ever wins must not promise much.
      # The first turn of all wins f of the free wheel (SpinOdds.FirstSector).
      use Interface/Wheel name=FreeSpin a=+3 b=+2 c=+4 d=+6 e=+3 f=+5 g=+2 h=+4
      use Interface/Wheel name=PaidSpin inactive a=+5 b=+4 c=+3 d=+10 e=+4 f=+6 g=+5 h=+4
    hub center size=120,120
      + ImageView sprite=wheel-hub keepAspect takesTouches=false
    pointer center size=72,104 pos=0,236
      + ImageView sprite=wheel-pointer keepAspect takesTouches=false
      + PreparedTween id=Tick kind=PunchTurn to=0,0,14 time=0.16
      + WheelPointer Wheels=../MainSpin tickSound=wheelTick
      + SoundSource
  use Interface/Placed name=btn-FreeStop p=0,-330 l=262,-20 sp=350,104 sl=350,104
    Gray_Stop stretch
      use Interface/PillButton tone=grey id=txt_spinStop center
    Green-Stop inactive stretch
      use Interface/PillButton name=btn-stop tone=green id=txt_spinStop click=OnStopButtonPressed center
  use Interface/Placed name=btn-PaidStop inactive p=0,-330 l=262,-20 sp=420,104 sl=420,104
    Gray_Stop stretch
      + ImageView sprite=button-grey
      + HorizontalLayout align=MiddleCenter controlWidth spacing=12 padding=0,0,0,8
      label stretch margin=0,2,0,10
        + LayoutItem maxWidth=240
        + TextView fontSize=50 minFontSize=18 color=#ffffff outlineWidth=0.08 outlineColor=#47384d
        + LocaleLabel textId=txt_spinStop
      use Interface/Price name=Reward-Panel text=10 tone=grey
    Green-Stop inactive stretch
      + HorizontalLayout align=MiddleCenter controlWidth spacing=12 padding=0,0,0,8
      use Interface/Pill name=btn-stop click=OnStopButtonPressed stretch
        + LayoutItem ignore
      label stretch margin=0,2,0,10
        + LayoutItem maxWidth=240
        + TextView fontSize=50 minFontSize=18 color=#ffffff outlineWidth=0.08 outlineColor=#0d4f1c
        + LocaleLabel textId=txt_spinStop
      use Interface/Price name=Reward-Panel text=10
  use Interface/Placed name=btn-close ap=1,1 al=1,1 p=-60,-70 l=-60,-56 sp=80,84 sl=80,84
    + ImageView sprite=btn-close
    + Button click=OnCloseButtonPressed
  use Interface/Placed name=purse inactive ap=0,1 al=1,1 p=120,-70 l=-210,-56 sp=180,54 sl=180,54
    + CoinLabel coinsText=value
    + ImageView sprite=counter takesTouches=false
    coin left size=56,56 pos=16,2
      + ImageView sprite=coin takesTouches=false
    value stretch margin=46,0,12,4
      + TextView text=0 fontSize=32 minFontSize=14 color=#ffffff outlineWidth=0.08 outlineColor=#3d1247
