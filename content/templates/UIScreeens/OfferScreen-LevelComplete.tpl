# The offer made to this player, as a strip below the result of a level.
OfferScreen-LevelComplete stretch
  + OfferStrip view=.
  + ProductView picture=strip/picture goodsText=strip/txt-goods discountMark=strip/discount buyButton=strip/btn-buy priceText=strip/btn-buy/label
  use Interface/Placed name=strip ap=0.5,0 al=0.5,0 p=0,104 l=0,60 sp=590,120 sl=720,104
    + ImageView sprite=stage-card takesTouches=false
    picture left size=112,88 pos=74,6
      + ImageView ignoreMargin takesTouches=false
    use Interface/SaleSeal name=discount size=60 left pos=134,26
    txt-goods stretch margin=172,10,212,18
      + TextView fontSize=26 minFontSize=16 wrap color=#4c1d95
    use Interface/PillButton name=btn-buy click=OnBuyButtonPressed width=180 height=76 font=40 right pos=-110,4
      + StoreSku
