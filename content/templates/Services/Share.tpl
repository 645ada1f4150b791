# A card to share: it goes to the outbox folder.
Share stretch
  + ShareWindow
  use Interface/Shade
  use Interface/Window height=680 stage=330 id=txt_shareTitle click=OnClose
    img-picture top size=460,238 pos=0,-184
      + ImageView sprite=girl-joy keepAspect takesTouches=false
    txt-head bottom size=470,50 pos=0,306
      + TextView fontSize=36 minFontSize=20 color=#c2276f richText=false
    txt-words bottom size=470,110 pos=0,222
      + TextView fontSize=28 minFontSize=20 wrap color=#8a2a5c richText=false
    use Interface/PillButton name=btn-share id=txt_share click=OnShare bottom pos=0,92
