# Three pieces of a power for coins.
PowerPurchase stretch
  + WindowTransition animatesOnClose
  + PowerPurchase PowerId=7 picture=Window/picture countText=Window/txt-count PriceText=Window/btn-buy/txt-price
  use Interface/Shade
  use Interface/Window height=500 stage=330 id=txt_morePowers click=OnCloseClick
    rays top size=300,260 pos=0,-180
      + ImageView sprite=window-rays keepAspect takesTouches=false
    picture top size=180,180 pos=0,-176
      + ImageView sprite=power-7 keepAspect takesTouches=false
    txt-count top size=150,90 pos=120,-258
      + TextView text=x3 fontSize=72 minFontSize=30 color=#ffffff outlineWidth=0.08 outlineColor=#3d1a86
    use Interface/Pill name=btn-buy click=OnBuyButtonClick bottom size=350,104 pos=0,92
      + HorizontalLayout align=MiddleCenter controlWidth spacing=8 padding=0,0,0,8
      coin size=66,66
        + LayoutItem preferredWidth=66
        + ImageView sprite=coin takesTouches=false
      txt-price stretch margin=0,2,0,10
        + TextView text=35 fontSize=58 minFontSize=18 color=#ffffff outlineWidth=0.08 outlineColor=#0d4f1c shadowColor=#0d4f1c
