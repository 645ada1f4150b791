# A won gift box opens. The arrows turn to those that still wait.
LevelGiftEventWinner stretch
  + WindowTransition animatesOnClose
  + LevelGiftEventWinner WoodBox=Window/box-wood SilverBox=Window/box-silver GoldBox=Window/box-gold leftButton=Window/btn-left rightButton=Window/btn-right
      Rewards=Window/rewards greatButton=Window/btn-claim titleText=Window/Top-Panel/Image-Header/Text levelText=Window/txt-level rewardsText=Window/txt-content timerContainer=Window/time-left ShareOffer=.
  + ShareOffer Source=GiftEvent ShareButton=Window/btn-share
  + SoundSource
  use Interface/Shade
  use Interface/Window height=720 stage=310 id=txt_giftWon click=OnClosePressed
    repeat box=wood,silver,gold
      use Interface/GiftBox name=box-{box} box={box} size=200 top pos=0,-182
    btn-left inactive top size=76,80 pos=-206,-182
      + ImageView sprite=btn-back
      + Button click=OnLeftButtonClicked
    btn-right inactive top size=76,80 pos=206,-182
      + PreparedTween kind=Scale to=0,0,1 isFrom time=0.25 ease=OutBack autoPlay
      + ImageView sprite=btn-next
      + Button click=OnRightButtonClicked
    use Interface/Countdown name=time-left inactive top pos=0,-308
      txt-time
        + LevelGiftEventTimer
    txt-content bottom size=470,60 pos=0,336
      + TextView fontSize=34 minFontSize=20 wrap color=#8a2a5c
      + LocaleLabel textId=txtEvent_enjoyrewards
    txt-level inactive bottom size=470,60 pos=0,326
      + TextView fontSize=32 minFontSize=20 wrap color=#8a2a5c
    use Interface/RewardRow name=rewards bottom pos=0,230
    use Interface/PillButton name=btn-claim inactive id=txt_great click=OnClaimPressed bottom pos=0,92
    btn-share inactive bottomright size=72,76 pos=-59,94
      + PreparedTween kind=Scale to=0,0,1 isFrom time=0.25 ease=OutBack autoPlay
      + ImageView sprite=btn-share
      + Button click=OnShareButtonPressed
