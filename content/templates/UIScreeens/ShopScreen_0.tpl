# The shop for coins. A clip brings some for nothing; beside it the game free of advertising, until that is bought.
ShopScreen_0 stretch
  + WindowTransition animatesOnClose
  + SaleOverShop
  + ShopScreen shelf=Window/shelf removeAdsContent=Window/Remove-ads videoButton=Window/free-coins videoCoinsText=Window/free-coins/txt-coins
  use Interface/Shade
  use Interface/Window height=940 stage=274 id=txt_coinShop click=OnCloseButtonPressed
    free-coins top size=240,200 pos=-130,-168
      picture top size=104,104 pos=-48,-52
        + ImageView sprite=coins ignoreMargin takesTouches=false
      txt-coins top size=110,64 pos=56,-56
        + TextView text=+2 fontSize=56 minFontSize=24 color=#ffffff outlineWidth=0.08 outlineColor=#3d1a86
      use Interface/Pill name=btn-video tone=blue click=OnVideoButtonClicked bottom size=210,72 pos=0,46
        + HorizontalLayout align=MiddleCenter controlWidth spacing=6 padding=0,0,0,6
        clip size=54,56
          + LayoutItem preferredWidth=54
          + ImageView sprite=badge-video keepAspect takesTouches=false
        label stretch margin=0,2,0,8
          + LayoutItem maxWidth=110
          + TextView fontSize=34 minFontSize=16 color=#ffffff outlineWidth=0.08 outlineColor=#08306f
          + LocaleLabel textId=txt_free
    Remove-ads top size=240,200 pos=130,-168
      picture top size=104,104 pos=0,-52
        + ImageView sprite=no-ads keepAspect takesTouches=false
      use Interface/Pill name=btn-buy click=OnPurchaseButtonPressed bottom size=210,72 pos=0,46
        + StoreSku
        label stretch margin=20,2,20,8
          + TextView text=$4.99 fontSize=40 minFontSize=18 color=#ffffff outlineWidth=0.08 outlineColor=#0d4f1c shadowColor=#0d4f1c
    use Interface/CoinShelf name=shelf bottom pos=0,338
      img-best topright size=172,46 pos=-82,-420 angle=5
        + ImageView sprite=ribbon-tag-red takesTouches=false
        Text stretch margin=18,1,18,5
          + TextView fontSize=25 minFontSize=14 color=#ffffff outlineWidth=0.08 outlineColor=#660914
          + LocaleLabel textId=txt_bestValue
  use Interface/Purse topleft pos=130,-52
    + CoinLabel coinsText=value
  # In a wide window the stage is high.
  use Interface/Placed name=girl sp=0,0 l=-268,150 sl=200,240
    + ImageView sprite=girl-joy keepAspect takesTouches=false
    + PreparedTween id=0 kind=Scale to=0,0,1 isFrom time=0.35 ease=OutBack
    + PreparedTween id=1 kind=Scale to=0,0,1 time=0.28 ease=InBack
