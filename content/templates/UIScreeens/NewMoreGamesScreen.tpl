# Other games that this screen names by itself, on two tabs.
NewMoreGamesScreen stretch
  + WindowTransition animatesOnClose
  + GroupAlpha
  + PreparedTween id=0 kind=Fade amount=0.01 isFrom time=0.2
  + PreparedTween id=1 kind=Fade amount=0 time=0.3
  + MoreGamesScreen KidsTab=Kids_Games GamesTab=Other_Games
  use Interface/Shade
  ground anchors=0.5,0.5,0.5,0.5
    + Backdrop picture=bg-games
  use Interface/ChosenGamesTab name=Kids_Games inactive current=txt_gamesForKids other=txt_moreGames opens=Other_Games currentX=96 otherX=-150
    Content_MoreGames
      MainContent
        Kids_message_banner active
        iconArea
          repeat game=BUTTONHEN,TUBADMIRAL,SOCKSNAKE,CLOUDBARBER,SNAILBUS,MOONPANCAKE,YAWNYARD,BOLTANDBEAN,PUDDLEPARADE
            use Interface/ChosenGame name="{game.name}" title="{game.name}" game={game} package={game.package}
  use Interface/ChosenGamesTab name=Other_Games inactive current=txt_moreGames other=txt_gamesForKids opens=Kids_Games currentX=-150 otherX=96
    Content_MoreGames
      MainContent
        iconArea
          repeat game=MOTHPOST,INKWELLDEEP,CACTUSQUARTET,DRIFTINGINN,MOONLEAK,PAWLAS,TIDECLOCK,CHIMNEYWEAVER,KETTLEPEAK
            use Interface/ChosenGame name="{game.name}" title="{game.name}" game={game} package={game.package}
  btn-close topright size=76,80 pos=-48,-50
    + ImageView sprite=btn-close
    + Button click=OnCloseButtonPressed
