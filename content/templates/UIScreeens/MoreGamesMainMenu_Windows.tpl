# The catalogue for windows that are wide: the chosen game to the left, all others beside it.
MoreGamesMainMenu_Windows stretch
  + WindowTransition animatesOnClose
  + GroupAlpha
  + PreparedTween id=0 kind=Fade amount=0.01 isFrom time=0.2
  + PreparedTween id=1 kind=Fade amount=0 time=0.3
  + GameCatalogue
  use Interface/Shade
  ground anchors=0.5,0.5,0.5,0.5
    + Backdrop picture=bg-games
  Portrait stretch
    use Interface/CatalogueHead name=Head
    repeat section=Parent,Child
      {section}
        + ChosenGame frame=chosen frameRim=10
        chosen inactive size=120,120
          + ImageView sprite=game-chosen takesTouches=false
        use Interface/GameBanner name=TopParent width=576 top pos=0,-320
        panel center size=612,512 pos=0,-244
          + ImageView sprite=games-panel takesTouches=false
        use Interface/GamePages name=BottomPart width=610 height=450 center pos=0,-244
          ~ CataloguePages hidesSingleDot
          view
            content
              page
                use Interface/GameSlots name=TopPart center pos=0,150
                use Interface/GameSlots name=BottomPart center pos=0,0
                use Interface/GameSlots name=BottomPart1 center pos=0,-150
  Landscape inactive stretch
    use Interface/CatalogueHead name=Head
    Parent
      + ChosenGame frame=chosen frameRim=10
      chosen inactive size=120,120
        + ImageView sprite=game-chosen takesTouches=false
      use Interface/GameBanner name=TopParent width=376 center pos=-376,10
      panel center size=736,600 pos=192,-52
        + ImageView sprite=games-panel takesTouches=false
      use Interface/GamePages name=BottomPart width=720 height=530 center pos=192,-52
        ~ CataloguePages hidesSingleDot
        view
          content
            page
              use Interface/GameSlots name=Toppart count=7 step=101 size=86 font=17 center pos=0,195
              use Interface/GameSlots name=Toppart1 count=7 step=101 size=86 font=17 center pos=0,65
              use Interface/GameSlots name=Toppart2 count=7 step=101 size=86 font=17 center pos=0,-65
              use Interface/GameSlots name=Toppart3 count=7 step=101 size=86 font=17 center pos=0,-195
        use Interface/PageArrows name=Navigation width=470 bottom pos=0,17
    Child
      + ChosenGame frame=chosen frameRim=10
      chosen inactive size=120,120
        + ImageView sprite=game-chosen takesTouches=false
      use Interface/GameBanner name=TopParent width=376 center pos=-376,10
      panel center size=736,600 pos=192,-52
        + ImageView sprite=games-panel takesTouches=false
      use Interface/GamePages name=BottomPart width=720 height=530 center pos=192,-52
        ~ CataloguePages hidesSingleDot
        view
          content
            page
              use Interface/GameSlots name=Toppart count=5 step=142 size=88 center pos=0,195
              use Interface/GameSlots name=Toppart1 count=5 step=142 size=88 center pos=0,65
              use Interface/GameSlots name=Toppart2 count=5 step=142 size=88 center pos=0,-65
              use Interface/GameSlots name=Toppart3 count=5 step=142 size=88 center pos=0,-195
        use Interface/PageArrows name=Navigation width=470 bottom pos=0,17
