# Thanks for a purchase. What it has brought flies out of a gift.
PurchaseSuccess stretch
  + WindowTransition animatesOnClose
  + PurchaseSuccess headerText=Window/Top-Panel/Image-Header/Text goodsText=Window/txt-goods buttonText=Window/btn-ok/label
      noAdsSign=Window/no-ads rewards=.
  + FlyingRewards gift=Window/gift coin=Window/coin purse=purse/coin rewardSound=giftOpen coinCollectSound=coin
  + SoundSource
  use Interface/Shade
  use Interface/Purse name=purse topleft pos=130,-52
    + CoinLabel coinsText=value
  use Interface/Window height=620 stage=330 click=OnClosePressed
    rays top size=330,280 pos=0,-182
      + ImageView sprite=window-rays keepAspect takesTouches=false
    use Interface/GiftBox name=gift box=gold size=210 top pos=0,-190
    coin inactive top size=64,64 pos=0,-190
      + ImageView sprite=coin keepAspect takesTouches=false
    no-ads inactive top size=110,110 pos=150,-120
      + ImageView sprite=no-ads keepAspect takesTouches=false
    txt-goods bottom size=480,100 pos=0,206
      + TextView fontSize=40 minFontSize=20 wrap color=#8a2a5c
    use Interface/PillButton name=btn-ok id=ok click=OnOkPressed bottom pos=0,92
