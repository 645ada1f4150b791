# A small gift at the start of a level.
InGameReviewRewards stretch
  + WindowTransition animatesOnClose
  + LevelStartGift messageText=Window/txt-content Box=Window/box-gold Coins=Window/prizes/coins Power=Window/prizes/power claimButton=Window/btn-claim
      greatButton=Window/btn-great claimSound=giftLand boxOpenSound=giftOpen
  + SoundSource
  use Interface/Shade
  use Interface/Window height=600 stage=310 id=txt_giftOne click=OnClosePressed
    use Interface/GiftBox name=box-gold box=gold size=210 top pos=0,-172
    prizes top size=480,128 pos=0,-236
      + HorizontalLayout align=MiddleCenter spacing=14
      repeat prize=coins,power
        {prize} inactive size=120,128
          + ImageView sprite=stage-card takesTouches=false
          + PreparedTween id=Come kind=Scale to=0.2,0.2,1 isFrom time=0.4 ease=OutBack
          icon center size=74,74 pos=0,14
            + ImageView sprite=coins keepAspect takesTouches=false
          coin center size=1,1
            txt-value center size=100,40 pos=0,-40
              + TextView text=20 fontSize=36 minFontSize=18 color=#4c1d95
    txt-content bottom size=470,80 pos=0,196
      + TextView fontSize=34 minFontSize=20 wrap color=#8a2a5c
      + LocaleLabel textId=txtHereFreeGift
    use Interface/PillButton name=btn-claim id=txt_giftOpen click=OnClaimPressed bottom pos=0,92
    use Interface/PillButton name=btn-great inactive id=txt_great click=OnClosePressed bottom pos=0,92
