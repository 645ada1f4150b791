# Sells the game free of advertising.
RemoveAdsInfoPopup stretch
  + WindowTransition animatesOnClose
  + AdRemovalWindow descriptionText=Window/txt-content priceText=Window/btn-buy/label
  use Interface/Shade
  use Interface/Window height=620 stage=290 id=txt_noAdsTitle click=OnClosePressed
    picture top size=190,190 pos=0,-162
      + ImageView sprite=no-ads keepAspect takesTouches=false
    txt-content bottom size=476,130 pos=0,222
      + TextView fontSize=34 minFontSize=20 wrap color=#8a2a5c
    use Interface/PillButton name=btn-buy text=$4.99 click=OnOkButtonPressed bottom pos=0,92
