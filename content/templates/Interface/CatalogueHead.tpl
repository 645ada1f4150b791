# Head of a catalogue of games, in one of its layouts: two tabs if there are games for kids, else a title.
CatalogueHead topwide size=0,104 pos=0,-56
  + CatalogueHead
  TopPanel center size=460,64 pos=-34,-2
    use Interface/CatalogueTab name=Parent id=txt_moreGames click=OnEverybodyButtonClick center pos=-116,0
    use Interface/CatalogueTab name=Child id=txt_gamesForKids click=OnKidsButtonClick center pos=116,0
      badge topright size=38,38 pos=-6,-4
        + ImageView sprite=badge-new takesTouches=false
  OurGames inactive center size=440,80
    + TextView fontSize=56 minFontSize=26 color=#ffffff outlineWidth=0.08 outlineColor=#2a0f5c
    + LocaleLabel textId=txt_moreGames
  btn-close topright size=76,80 pos=-48,-50
    + ImageView sprite=btn-close
    + Button click=OnCloseButtonPressed
