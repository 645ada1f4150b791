# The gift of a theme opens.
LevelGiftEventWinnerTheme stretch
  + WindowTransition animatesOnClose
  + LevelGiftEventWinnerTheme Box=Window/box-gold Rewards=Window/rewards greatButton=Window/btn-claim ShareOffer=.
  + ShareOffer Source=GiftEventTheme ShareButton=Window/btn-share
  + SoundSource
  use Interface/Shade
  use Interface/Window height=720 stage=310 id=txt_giftWon click=OnClosePressed
    use Interface/GiftBox name=box-gold box=gold size=200 top pos=0,-182
    txt-content bottom size=470,60 pos=0,336
      + TextView fontSize=34 minFontSize=20 wrap color=#8a2a5c
      + LocaleLabel textId=txtEvent_enjoyrewards
    use Interface/RewardRow name=rewards bottom pos=0,230
    use Interface/PillButton name=btn-claim inactive id=txt_great click=OnClaimPressed bottom pos=0,92
    btn-share inactive bottomright size=72,76 pos=-59,94
      + PreparedTween kind=Scale to=0,0,1 isFrom time=0.25 ease=OutBack autoPlay
      + ImageView sprite=btn-share
      + Button click=OnShareButtonPressed
