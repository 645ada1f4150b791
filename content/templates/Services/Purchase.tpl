# Stands in for the till of a store. Says plainly that no money changes hands.
Purchase stretch
  + LocalStoreWindow
  use Interface/Shade
  use Interface/Window height=640 stage=290 id=txt_payTitle click=OnClose
    img-product top size=200,146 pos=0,-136
      + ImageView sprite=coins keepAspect takesTouches=false
    txt-product top size=480,54 pos=0,-240
      + TextView fontSize=38 minFontSize=20 color=#ffffff outlineWidth=0.08 outlineColor=#3a0d73
    img-money bottom size=110,88 pos=-180,250
      + ImageView sprite=play-money takesTouches=false
    txt-note bottom size=350,130 pos=60,250
      + TextView fontSize=28 minFontSize=20 wrap color=#8a2a5c align=Left
      + LocaleLabel textId=txt_payNote
    use Interface/PillButton name=btn-pay text=Get click=OnPay bottom pos=0,92
