# Offers more moves after a loss.
RescueScreen stretch tag=Rescue
  + WindowTransition doAnimateOnDespawn
  + RescueScreen txtCoinValue=Window/btn-playon/Reward-Panel/Text title=Window/Top-Panel/Image-Header/Text txtOffer=Window/plus
      txtExplanation=Window/txt-content
  use Interface/Shade
  use Interface/Window height=640 stage=320 id=txt_outmoves click=OnCloseButtonPress
    girl top size=180,260 pos=-130,-182
      + ImageView sprite=girl-sad keepAspect takesTouches=false
    plus top size=260,150 pos=100,-170
      + TextView text=+5 fontSize=140 color=#ffffff outlineWidth=0.08 outlineColor=#1c6b20 shadowColor=#1c6b20
    txt-content bottom size=470,70 pos=0,262
      + TextView fontSize=36 smallestSize=18 wrap color=#8a2a5c
      + LocaleText_uGUI txtID=txt_fiveMoves
    purse bottom size=180,54 pos=0,194
      + GameCurrency txtCurrency=value
      + ImageView sprite=counter takesTouches=false
      coin left size=56,56 pos=16,2
        + ImageView sprite=coin takesTouches=false
      value stretch margin=46,0,12,4
        + TextView text=0 fontSize=32 smallestSize=14 color=#ffffff outlineWidth=0.08 outlineColor=#3d1247
    btn-playon bottom size=420,104 pos=0,98
      + ImageView sprite=button-green
      + Button click=OnPlayOnButtonPress
      label stretch margin=30,2,150,10
        + TextView fontSize=50 smallestSize=18 color=#ffffff outlineWidth=0.08 outlineColor=#0d4f1c shadowColor=#0d4f1c
        + LocaleText_uGUI txtID=txt_playOn
      Reward-Panel right size=120,60 pos=-84,4
        coin left size=54,54 pos=26,0
          + ImageView sprite=coin takesTouches=false
        Text stretch margin=58,0,0,0
          + TextView text=12 fontSize=46 smallestSize=18 color=#ffffff outlineWidth=0.08 outlineColor=#0d4f1c shadowColor=#0d4f1c
