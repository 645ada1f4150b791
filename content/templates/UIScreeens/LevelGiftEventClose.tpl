# The time of the gift boxes is over.
LevelGiftEventClose stretch
  + WindowTransition animatesOnClose
  + LevelGiftEventClose WoodBox=Window/box-wood SilverBox=Window/box-silver GoldBox=Window/box-gold
  use Interface/Shade
  use Interface/Window height=600 stage=280 id=txt_giftOver click=OnOkPressed
    repeat box=wood,silver,gold
      use Interface/GiftBox name=box-{box} box={box} size=150 top pos=0,-160
    box-wood pos=-166,-160
    box-gold pos=166,-160
    txt-content bottom size=470,100 pos=0,216
      + TextView fontSize=32 minFontSize=20 wrap color=#8a2a5c
      + LocaleLabel textId=txt_giftOverText
    use Interface/PillButton name=btn-ok id=ok click=OnOkPressed bottom pos=0,92
