# What the offer to play on has in each of its forms: the ways to go on, the way out, a look at the board.
with height=520 stage=290 text=34
use Interface/Window height={height} stage={stage} click=OnCloseButtonPress
  ~ WindowFrame hasRibbon=false
  Top-Panel inactive
  btn-look topleft size=80,84 pos=30,-4
    + ImageView sprite=btn-look
    + Button click=OnMinimizeButtonPress
  txt-content bottom size=480,40 pos=0,{height-stage-text}
    + TextView fontSize=30 minFontSize=16 color=#8a2a5c
    + LocaleLabel textId=txt_moreMoves
  use Interface/Pill name=btn-playon click=OnPlayOnButtonPress bottom size=420,104 pos=0,150
    + HorizontalLayout align=MiddleCenter controlWidth spacing=12 padding=0,0,0,8
    label stretch margin=0,2,0,10
      + LayoutItem maxWidth=240
      + TextView fontSize=50 minFontSize=18 color=#ffffff outlineWidth=0.08 outlineColor=#0d4f1c shadowColor=#0d4f1c
      + LocaleLabel textId=txt_playOn
    use Interface/Price name=Reward-Panel
  use Interface/Pill name=btn-watch tone=blue click=OnWatchButtonPress inactive bottom size=350,76 pos=0,100
    + HorizontalLayout align=MiddleCenter controlWidth spacing=6 padding=0,0,0,6
    clip size=50,52
      + LayoutItem preferredWidth=50
      + ImageView sprite=badge-video keepAspect takesTouches=false
    label stretch margin=0,2,0,8
      + LayoutItem maxWidth=254
      + TextView fontSize=34 minFontSize=16 color=#ffffff outlineWidth=0.08 outlineColor=#08306f
      + LocaleLabel textId=txt_movesForClip
  Spin inactive bottom size=350,76 pos=0,50
    use Interface/Pill name=btn-spin tone=orange click=OnSpinButtonPress stretch
      spin left size=64,64 pos=44,4
        + ImageView sprite=wheel keepAspect takesTouches=false
        Free topright size=34,34 pos=0,0
          + ImageView sprite=badge-new keepAspect takesTouches=false
        Paid inactive topright size=34,34 pos=0,0
          + ImageView sprite=coin keepAspect takesTouches=false
      Text-extramove stretch margin=82,2,64,8
        + TextView fontSize=34 minFontSize=16 color=#ffffff outlineWidth=0.08 outlineColor=#7a3500
        + LocaleLabel textId=txtFreeMoves
    btn-help right size=56,56 pos=-33,3
      + ImageView sprite=btn-help keepAspect
      + Button click=OnSpinHelpButtonClick
    SpinTimer inactive bottom size=320,34 pos=0,-8
      + ImageView sprite=counter takesTouches=false
      txt-time stretch margin=10,2,10,4
        + TextView fontSize=22 minFontSize=14 color=#ffffff outlineWidth=0.08 outlineColor=#3d1247
        + SpinTimer
