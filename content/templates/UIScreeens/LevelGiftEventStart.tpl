# Three gift boxes wait on coming levels.
LevelGiftEventStart stretch
  + WindowTransition animatesOnClose
  + LevelGiftEventStart woodLevelText=Window/box-wood/txt-level silverLevelText=Window/box-silver/txt-level goldLevelText=Window/box-gold/txt-level StartSound=giftStart
  + SoundSource
  use Interface/Shade
  use Interface/Window height=640 stage=300 id=txt_giftTitle click=OnOkPressed
    repeat box=wood,silver,gold
      use Interface/GiftBox name=box-{box} box={box} size=140 top pos=0,-158
        txt-level bottom size=150,44 pos=0,-26
          + TextView fontSize=32 minFontSize=18 color=#ffffff outlineWidth=0.08 outlineColor=#3d1a86
    box-wood pos=-166,-158
    box-gold pos=166,-158
    use Interface/Countdown name=time-left top pos=0,-298
      txt-time
        + LevelGiftEventTimer
    txt-content bottom size=470,110 pos=0,218
      + TextView fontSize=32 minFontSize=20 wrap color=#8a2a5c
      + LocaleLabel textId=txt_giftStart
    use Interface/PillButton name=btn-ok id=txt_great click=OnOkPressed bottom pos=0,92
