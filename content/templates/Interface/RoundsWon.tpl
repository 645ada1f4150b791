# The last level of a tournament opens its treasure. Coins and lives fly to their counters.
RoundsWon stretch
  + WindowTransition animatesOnClose
  + LevelTournamentTreasure Chest=Window/chest Rewards=Window/rewards greatButton=Window/btn-ok Coins=Window/coins Lives=Window/lives ShareOffer=.
      TournamentCompleteSound=bonusReached CoinCollectSound=coin LifeCollectSound=lifeAddAnimationSound
  + ShareOffer Source=LevelEvent ShareButton=Window/btn-share
  + SoundSource
  use Interface/Shade
  use Interface/Window height=740 stage=310 id=txt_congratulations click=OnClosePressed
    use Interface/Chest name=chest size=210 top pos=0,-162
    use Interface/Purse name=coins delay=0.13 top pos=-112,-308
    use Interface/Purse name=lives delay=0.18 top pos=112,-308
      + InfiniteLifeTimer enabled=false RemainingTimeText=value InfiniteIcon=endless LivesCount=coin
      coin
        ~ ImageView sprite=heart
      endless left size=58,58 pos=16,2 inactive
        + ImageView sprite=heart-infinite takesTouches=false
    txt-content bottom size=470,70 pos=0,340
      + TextView fontSize=34 minFontSize=20 wrap color=#8a2a5c
      + LocaleLabel textId=txtEvent_enjoyrewards
    use Interface/RewardRow name=rewards bottom pos=0,236
    use Interface/PillButton name=btn-ok inactive id=txt_great click=OnClaimPressed bottom pos=0,92
    btn-share inactive bottomright size=72,76 pos=-59,94
      + PreparedTween kind=Scale to=0,0,1 isFrom time=0.25 ease=OutBack autoPlay
      + ImageView sprite=btn-share
      + Button click=OnShareButtonPressed
