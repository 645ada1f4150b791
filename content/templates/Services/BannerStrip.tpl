# The banner at the lower edge, for those who switch it on: one of our other games.
BannerStrip bottomwide size=0,72 pos=0,36
  + HouseBanner
  repeat game
    {game} inactive stretch
      + ImageView color={game.ink}
      hero center size=84,84 pos=-230,4
        + ImageView sprite=hero-{game} takesTouches=false
      name center size=400,60 pos=30,2
        + TextView text="{game.name}" fontSize=40 minFontSize=18 color=#ffffff
