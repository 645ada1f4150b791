# The games that come with this one: what everybody sees at first. A tap on an icon leads to its page.
MoreGamesOfflineFinal stretch
  + WindowTransition animatesOnClose
  + GroupAlpha
  + PreparedTween id=0 kind=Fade amount=0.01 isFrom time=0.2
  + PreparedTween id=1 kind=Fade amount=0 time=0.3
  + GameCatalogue isBuiltIn hasOfflineMessage
  use Interface/Shade
  ground anchors=0.5,0.5,0.5,0.5
    + Backdrop picture=bg-games
  Portrait stretch
    use Interface/CatalogueHead name=Head
    repeat section=Parent,Child
      {section}
        + ShorterGamePanel
        panel top size=614,764 pos=0,-496
          + ImageView sprite=games-panel takesTouches=false
        use Interface/GamePages name=BottomPart width=610 height=700 top pos=0,-496
          view
            content
              page
                use Interface/GameSlots name=TopPart click=OnStoreIconClick size=124 center pos=0,262
                use Interface/GameSlots name=BottomPart click=OnStoreIconClick size=124 center pos=0,87
                use Interface/GameSlots name=BottomPart1 click=OnStoreIconClick size=124 center pos=0,-87
                use Interface/GameSlots name=BottomPart2 click=OnStoreIconClick size=124 center pos=0,-262
  Landscape inactive stretch
    use Interface/CatalogueHead name=Head
    repeat section=Parent,Child
      {section}
        panel center size=996,620 pos=0,-56
          + ImageView sprite=games-panel takesTouches=false
        use Interface/GamePages name=BottomPart width=956 height=550 center pos=0,-56
          view
            content
              page
                use Interface/GameSlots name=TopPart click=OnStoreIconClick count=6 step=156 size=130 center pos=0,182
                use Interface/GameSlots name=TopPart1 click=OnStoreIconClick count=6 step=156 size=130 center
                use Interface/GameSlots name=TopPart2 click=OnStoreIconClick count=6 step=156 size=130 center pos=0,-182
