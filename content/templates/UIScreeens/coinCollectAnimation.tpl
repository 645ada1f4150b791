# The treasure at the end of a land opens.
coinCollectAnimation stretch
  + WindowTransition animatesOnClose
  + EpisodeTreasureWindow Chest=Window/chest Rewards=Window/rewards claimButton=Window/btn-claim closeButton=Window/btn-close ShareOffer=.
  + ShareOffer Source=HalloweenComplete ShareButton=Window/btn-share
  + SoundSource
  use Interface/Shade
  use Interface/Window height=700 stage=310 id=txt_treasureTitle click=OnCloseClick
    btn-close inactive
    use Interface/Chest name=chest top pos=0,-172
    txt-content bottom size=470,60 pos=0,330
      + TextView fontSize=34 minFontSize=20 wrap color=#8a2a5c
      + LocaleLabel textId=txtEvent_enjoyrewards
    use Interface/RewardRow name=rewards bottom pos=0,226
    use Interface/PillButton name=btn-claim inactive id=txt_claim click=OnClaimClick bottom pos=0,92
    use Interface/PillButton name=btn-share inactive tone=blue id=txt_share click=OnShareButtonPressed bottom pos=0,92
      + PreparedTween kind=Scale to=0,0,1 isFrom time=0.25 ease=OutBack autoPlay
