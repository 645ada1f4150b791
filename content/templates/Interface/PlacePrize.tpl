# The prize for a place in a ranked tournament: a box that opens, and what it holds. Its own component gets the parts.
PlacePrize stretch
  + WindowTransition animatesOnClose
  + SoundSource
  use Interface/Shade
  use Interface/Window height=760 stage=310 id=txt_congratulations click=OnClosePressed
    btn-close
      + PreparedTween kind=Scale to=0,0,1 isFrom time=0.25 ease=OutBack autoPlay
    repeat box=wood,silver,gold
      use Interface/GiftBox name=box-{box} box={box} size=200 top pos=0,-182
    txt-content bottom size=480,50 pos=0,396
      + TextView fontSize=38 minFontSize=20 color=#c2276f
    txt-points bottom size=480,40 pos=0,348
      + TextView fontSize=28 minFontSize=20 color=#8a2a5c
    use Interface/RewardRow name=rewards bottom pos=0,236
    use Interface/PillButton name=btn-claim id=txt_claim click=OnClaimButtonPressed bottom pos=0,92
    loading inactive bottom size=96,96 pos=0,92
      + ImageView sprite=spinner takesTouches=false
      + PreparedTween kind=Turn amount=-360 wholeTurn time=1.2 loops=-1 autoPlay ease=Linear
