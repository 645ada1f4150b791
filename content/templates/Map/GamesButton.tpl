# The round button that shows one of our other games, another one each time.
with click=OnDownloadPressed
GamesButton size=84,84
  button stretch
    + ImageView
    + Button click={click}
    + OtherGameButton nameText=label/Text particles=../ParticleParent/spot_ad/spot_ad_shine
    + GamesButtonShine shine=shine label=label
    + StateAnimator animations=gamesButton
    shine inactive center size=98,98
      + ImageView sprite=power-dots takesTouches=false
    label inactive bottom size=108,28 pos=0,-10
      + ImageView sprite=counter
      + StateAnimator animations=gamesButton
      Text stretch margin=10,2,10,5
        + TextView fontSize=20 minFontSize=11 color=#ffffff richText=false
  ParticleParent center size=2,2
    spot_ad center size=2,2
      spot_ad_shine center size=2,2
        + ParticleView effect="game sparkles"
        # The names are those of table "game" in content/art/palette.json.
        + GameParticles
            colours="Moth Post #ffd23f,Inkwell Deep #5ad1ff,Cactus Quartet #8be04a,The Drifting Inn #ffa03c,Snail Bus Seven #ff7a6a"
