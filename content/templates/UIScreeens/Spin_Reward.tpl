# The moves that the wheel has given.
Spin_Reward stretch
  + WindowTransition animatesOnClose
  + SpinReward RewardMovesText=Window/prize/txt-moves RewardSound=wheelWin
  + SoundSource
  use Interface/Shade
  use Interface/Window height=560 stage=300 id=txt_great click=OnPlayOnClick
    prize top size=260,220 pos=0,-166
      Ray inactive center size=300,300
        + ImageView sprite=window-rays takesTouches=false
      picture center size=190,190
        + ImageView sprite=moves keepAspect takesTouches=false
      txt-moves center size=170,90 pos=0,-4
        + TextView text=+5 fontSize=84 minFontSize=30 color=#ffffff outlineWidth=0.08 outlineColor=#7c1549 shadowColor=#7c1549
    txt-content bottom size=470,60 pos=0,200
      + TextView fontSize=36 minFontSize=20 wrap color=#8a2a5c
      + LocaleLabel textId=txt_spinWon
    use Interface/PillButton name=btn-playon id=txt_playOn click=OnPlayOnClick bottom pos=0,92
