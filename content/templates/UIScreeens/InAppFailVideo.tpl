# The store did not have the product. A clip that pays some coins makes up for that.
InAppFailVideo stretch
  + WindowTransition animatesOnClose
  + WindowRules PausesLevel
  + InAppFailVideo descriptionText=Window/txt-content coinsText=Window/txt-coins
  use Interface/Shade
  use Interface/Window height=600 stage=290 id=txt_inapp_fail click=OnClosePressed
    picture top size=190,170 pos=-76,-160
      + ImageView sprite=coins-many ignoreMargin takesTouches=false
    txt-coins top size=190,100 pos=110,-164
      + TextView text=+10 fontSize=84 minFontSize=30 color=#ffffff outlineWidth=0.08 outlineColor=#3d1a86
    txt-content bottom size=470,96 pos=0,216
      + TextView fontSize=34 minFontSize=20 wrap color=#8a2a5c
    use Interface/Pill name=btn-video click=OnVideoButtonPressed bottom size=350,104 pos=0,92
      + HorizontalLayout align=MiddleCenter controlWidth spacing=12 padding=0,0,0,8
      clip size=66,68
        + LayoutItem preferredWidth=66
        + ImageView sprite=badge-video keepAspect takesTouches=false
      label stretch margin=0,2,0,10
        + LayoutItem maxWidth=216
        + TextView fontSize=50 minFontSize=18 color=#ffffff outlineWidth=0.08 outlineColor=#0d4f1c shadowColor=#0d4f1c
        + LocaleLabel textId=txt_free
