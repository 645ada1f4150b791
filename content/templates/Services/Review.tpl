# Five stars.
Review stretch
  + ReviewWindow
  use Interface/Shade
  use Interface/Window height=600 stage=290 id=txt_reviewTitle click=OnClose
    img-girl top size=170,230 pos=0,-164
      + ImageView sprite=girl keepAspect takesTouches=false
    txt-ask bottom size=470,44 pos=0,270
      + TextView fontSize=30 minFontSize=20 color=#8a2a5c
      + LocaleLabel textId=txt_reviewAsk
    stars bottom size=470,90 pos=0,200
      + HorizontalLayout spacing=10 align=MiddleCenter
      repeat n=1..5
        star-{n} size=82,82
          + ImageView sprite=star-empty
          + Button click=OnStar
    use Interface/PillButton name=btn-send id=txt_reviewSend click=OnSend bottom pos=0,92
