# Offers more moves after a loss.
RescueScreen stretch tag=Rescue
  + WindowTransition doAnimateOnDespawn
  + RescueScreen txtCoinValue=Window/btn-playon/Reward-Panel/Text
  use Interface/Shade
  use Interface/Window height=630 id=txt_outmoves click=OnCloseButtonPress
    girl center size=190,275 pos=-150,34
      + ImageView sprite=girl-sad keepAspect takesTouches=false
    plus center size=240,130 pos=110,110
      + TextView text=+5 fontSize=120 color=#ffffff outlineWidth=0.12 outlineColor=#2f9e35
    txt-content center size=280,110 pos=110,-6
      + TextView fontSize=34 smallestSize=18 wrap color=#8a2a5c
      + LocaleText_uGUI txtID=txt_fiveMoves
    purse bottom size=180,48 pos=110,190
      + GameCurrency txtCurrency=value
      + ImageView sprite=counter takesTouches=false
      coin left size=52,52 pos=16,0
        + ImageView sprite=coin takesTouches=false
      value stretch margin=46,2,10,4
        + TextView text=0 fontSize=32 smallestSize=14 color=#ffffff outlineWidth=0.12 outlineColor=#7b1850
    btn-playon bottom size=400,104 pos=0,94
      + ImageView sprite=button-green
      + Button click=OnPlayOnButtonPress
      label stretch margin=24,6,140,18
        + TextView fontSize=46 smallestSize=18 color=#ffffff outlineWidth=0.14 outlineColor=#1c6b20
        + LocaleText_uGUI txtID=txt_playOn
      Reward-Panel right size=120,60 pos=-78,6
        coin left size=52,52 pos=26,0
          + ImageView sprite=coin takesTouches=false
        Text stretch margin=56,0,0,0
          + TextView text=12 fontSize=42 smallestSize=18 color=#ffffff outlineWidth=0.14 outlineColor=#1c6b20
