# What a gift box on the map holds. The arrows turn to the others.
LevelGiftEventScreen stretch
  + WindowTransition animatesOnClose
  + LevelGiftEventScreen WoodBox=Window/box-wood SilverBox=Window/box-silver GoldBox=Window/box-gold leftButton=Window/btn-left rightButton=Window/btn-right
      Rewards=Window/rewards levelText=Window/txt-content
  use Interface/Shade
  use Interface/Window height=700 stage=300 id=txt_giftTitle click=OnOkPressed
    repeat box=wood,silver,gold
      use Interface/GiftBox name=box-{box} box={box} size=200 top pos=0,-164
    btn-left inactive top size=76,80 pos=-200,-164
      + ImageView sprite=btn-back
      + Button click=OnLeftButtonClicked
    btn-right inactive top size=76,80 pos=200,-164
      + ImageView sprite=btn-next
      + Button click=OnRightButtonClicked
    use Interface/Countdown name=time-left top pos=0,-298
      txt-time
        + LevelGiftEventTimer
    txt-content bottom size=470,70 pos=0,320
      + TextView fontSize=32 minFontSize=20 wrap color=#8a2a5c
    use Interface/RewardRow name=rewards bottom pos=0,222
    use Interface/PillButton name=btn-ok id=ok click=OnOkPressed bottom pos=0,92
