# Stands in for the page of another game in a store: there is none, since nobody has made the game.
InventedGame stretch
  + InventedGameWindow
  use Interface/Shade
  use Interface/Window height=680 stage=346 click=OnClose
    view top size=446,238 pos=0,-206
      + ClipArea
      scene center size=470,294
        + ImageView takesTouches=false
      hero bottom size=232,236 pos=0,116
        + ImageView takesTouches=false
    rim top size=470,262 pos=0,-206
      + ImageView sprite=banner-frame takesTouches=false
    txt-words bottom size=476,140 pos=0,232
      + TextView fontSize=32 minFontSize=20 wrap color=#8a2a5c
      + LocaleLabel textId=txt_inventedGame
    use Interface/PillButton name=btn-ok id=ok click=OnClose bottom pos=0,92
