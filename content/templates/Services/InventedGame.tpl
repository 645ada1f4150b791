# Stands in for the page of another game in a store: there is none, since nobody has made the game.
InventedGame stretch
  + InventedGameWindow
  use Interface/Shade
  use Interface/Window height=680 stage=346 click=OnClose
    view top size=470,256 pos=0,-196
      + ClipArea
      scene center size=470,294
        + ImageView takesTouches=false
      hero bottom size=250,254 pos=0,122
        + ImageView takesTouches=false
    txt-words bottom size=476,140 pos=0,232
      + TextView fontSize=32 smallestSize=20 wrap color=#8a2a5c
      + LocaleText_uGUI txtID=txt_inventedGame
    use Interface/PillButton name=btn-ok id=ok click=OnClose bottom pos=0,92
