# A few other games in the settings, before the catalogue has come.
ChosenGamesRow size=456,70
  + GamesInSettings
  icons left pivot=0,0.5 size=380,70
    + HorizontalLayout spacing=12 align=MiddleLeft
    repeat game=MOTHPOST,INKWELLDEEP,CACTUSQUARTET,DRIFTINGINN,SNAILBUS
      "{game.name}" size=64,64
        + GameIcon gameName="{game.name}" banner=banner-{game} packageName={game.package}
        + ImageView sprite={game}
        + Button click="OnGameIconClick({game.name})"
  btn-all right size=66,70 pos=-33,0
    + ImageView sprite=btn-next
    + Button click=OnMoreGamesClick
