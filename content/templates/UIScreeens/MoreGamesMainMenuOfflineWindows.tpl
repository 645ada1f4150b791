# The games that come with this one, for windows that are always wide.
MoreGamesMainMenuOfflineWindows stretch
  + WindowTransition animatesOnClose
  + GroupAlpha
  + PreparedTween id=0 kind=Fade amount=0.01 isFrom time=0.2
  + PreparedTween id=1 kind=Fade amount=0 time=0.3
  + GameCatalogue isBuiltIn hidesSingleDot CurrentDot=page-dot-now OtherDot=page-dot ShownTabColor=#8a2a5c OtherTabColor=#8a2a5c
      OpenArrow=page-arrow ShutArrow=page-arrow-off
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
          view
            content
              page
                use Interface/GameSlots name=TopPart click=OnBannerClick count=6 step=162 size=122 center pos=0,164
                use Interface/GameSlots name=TopPart1 click=OnBannerClick count=6 step=162 size=122 center
                use Interface/GameSlots name=TopPart2 click=OnBannerClick count=6 step=162 size=122 center pos=0,-164
          use Interface/PageArrows name=Navigation width=1130 size=60 center
  repeat section=Parent,Child
    chosen-{section} inactive size=120,120
      + ImageView sprite=game-chosen takesTouches=false
