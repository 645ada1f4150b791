# The catalogue of our other games, once their pictures have come.
MoreGamesMainMenu stretch
  + WindowTransition animatesOnClose
  + GroupAlpha
  + PreparedTween id=0 kind=Fade amount=0.01 isFrom time=0.2
  + PreparedTween id=1 kind=Fade amount=0 time=0.3
  + GameCatalogue hasOfflineMessage
  use Interface/Shade
  ground anchors=0.5,0.5,0.5,0.5
    + Backdrop picture=bg-games
  Portrait stretch
    use Interface/CatalogueHead name=Head
    repeat section=Parent,Child
      {section}
        + ChosenGame frame=chosen
        chosen inactive size=120,120
          + ImageView sprite=game-chosen takesTouches=false
        use Interface/GameBanner name=TopParent width=576 top pos=0,-320
        panel center size=612,512 pos=0,-244
          + ImageView sprite=games-panel takesTouches=false
        use Interface/GamePages name=BottomPart width=610 height=450 center pos=0,-244
          view
            content
              page
                use Interface/GameSlots name=TopPart center pos=0,150
                use Interface/GameSlots name=BottomPart center pos=0,0
                use Interface/GameSlots name=BottomPart1 center pos=0,-150
  Landscape inactive stretch
    use Interface/CatalogueHead name=Head
    repeat section=Parent,Child
      {section}
        + ChosenGame frame=chosen
        chosen inactive size=120,120
          + ImageView sprite=game-chosen takesTouches=false
        use Interface/GameBanner name=TopParent width=620 center pos=0,60
        panel center size=1136,210 pos=0,-284
          + ImageView sprite=games-panel takesTouches=false
        use Interface/GamePages name=BottomPart width=1130 height=160 center pos=0,-290
          view
            content
              page
                use Interface/GameSlots name=TopPart count=8 step=138 size=112 center
