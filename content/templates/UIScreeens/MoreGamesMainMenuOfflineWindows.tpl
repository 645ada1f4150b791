# The games that come with this one, for windows that are always wide.
MoreGamesMainMenuOfflineWindows stretch
  + WindowTransition animatesOnClose
  + GroupAlpha
  + PreparedTween id=0 kind=Fade amount=0.01 isFrom time=0.2
  + PreparedTween id=1 kind=Fade amount=0 time=0.3
  + GameCatalogue isBuiltIn
  use Interface/Shade
  ground anchors=0.5,0.5,0.5,0.5
    + Backdrop picture=bg-games
  Landscape inactive stretch
    use Interface/CatalogueHead name=Head
    repeat section=Parent,Child
      {section}
        + ShrinkToWidth width=1130
        panel center size=1016,566 pos=0,-50
          + ImageView sprite=games-panel takesTouches=false
        use Interface/GamePages name=BottomPart width=1000 height=500 center pos=0,-50
          ~ CataloguePages hidesSingleDot
          view
            content
              page
                use Interface/GameSlots name=TopPart click=OnStoreIconClick count=6 step=162 size=122 center pos=0,164
                use Interface/GameSlots name=TopPart1 click=OnStoreIconClick count=6 step=162 size=122 center
                use Interface/GameSlots name=TopPart2 click=OnStoreIconClick count=6 step=162 size=122 center pos=0,-164
          use Interface/PageArrows name=Navigation width=1130 size=60 center
