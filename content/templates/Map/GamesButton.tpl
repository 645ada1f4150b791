# The round button that shows one of our other games, another one each time.
with click=OnDownloadPressed
GamesButton size=84,84
  ParticleParent center size=2,2
    spot_ad center size=2,2
      spot_ad_shine center size=2,2
        + ParticleView effect="heart glow" autoPlay=false
  button stretch
    + ImageView
    + Button click={click}
    + SpotAdButton GameName=label ButtonShine=shine
    shine inactive center size=104,104
      + ImageView sprite=power-rays takesTouches=false
    label inactive bottom size=130,30 pos=0,-10
      + ImageView sprite=counter takesTouches=false
      Text stretch margin=10,2,10,5
        + TextView fontSize=20 smallestSize=11 color=#ffffff marks=false
