# The bonus for coming back over many days.
MegaBonus stretch
  + WindowTransition animatesOnClose
  + MegaBonus Path=Window/path Box=Window/box Rewards=Window/rewards NextCard=Window/next-card Timer=Window/time-left claimButton=Window/btn-claim greatButton=Window/btn-great
      MessageText=Window/txt-content ShareOffer=. drumRollSound=drumRoll drumRollEndSound=drumEnd barProgressSound=barFill bonusCompletedSound=bonusReached
  + ShareOffer Source=MegaBonus ShareButton=Window/btn-share
  + SoundSource
  use Interface/Shade
  use Interface/Window height=740 stage=230 id=txt_megaTitle click=OnClosePressed
    path top size=500,130 pos=0,-138
      use Interface/BonusDay name=MegaBonus-1 box=wood bar=0 center pos=-186,0
      use Interface/BonusDay name=MegaBonus-2 box=silver center pos=-62,0
      use Interface/BonusDay name=MegaBonus-3 box=gold center pos=62,0
      use Interface/BonusDay name=MegaBonus-4 box=gold center pos=186,0
    txt-content bottom size=470,70 pos=0,440
      + TextView fontSize=32 minFontSize=20 wrap color=#8a2a5c
    use Interface/GiftBox name=box size=160 bottom pos=0,324
    next-card inactive size=155,210 bottom pos=0,290
      + ImageView sprite=card-back
    use Interface/RewardRow name=rewards bottom pos=0,208
    use Interface/Countdown name=time-left inactive bottom pos=0,214
      txt-time
        + MegaBonusTimer timerText=.
    use Interface/PillButton name=btn-claim inactive id=txt_claim click=OnClaimClick bottom pos=0,92
    use Interface/PillButton name=btn-great inactive id=txt_great click=OnClosePressed bottom pos=0,92
    btn-share inactive bottomright size=72,76 pos=-59,94
      + PreparedTween kind=Scale to=0,0,1 isFrom time=0.25 ease=OutBack autoPlay
      + ImageView sprite=btn-share
      + Button click=OnShareButtonPressed
