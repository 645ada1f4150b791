# A crown has been reached, and what it brings.
Trophy_Reward stretch
  + WindowTransition animatesOnClose
  + TrophyReward rewardText=Window/txt-reward Crowns=Window/crown/pop BackRay=Window/crown/rays Powers=Window/powers AppearSound=Trophy_appear_1
      OpenSound=Trophy_Open_And_Power_Display cheerSound=mouth_watering_Crowd_Cheer_Yay
  + SoundSource
  use Interface/Shade
  use Interface/Window height=690 stage=290 id=txt_great click=OnOkButtonPressed
    crown top size=190,190 pos=0,-158
      rays center size=300,300
        + ImageView sprite=window-rays color=#ffffff88 takesTouches=false
      pop stretch
        1 inactive stretch
          + ImageView sprite=crown-1 keepAspect takesTouches=false
        2 inactive stretch
          + ImageView sprite=crown-2 keepAspect takesTouches=false
        3 inactive stretch
          + ImageView sprite=crown keepAspect takesTouches=false
    use Interface/Countdown name=time-left top pos=0,-280
      txt-time
        + TrophyTimer
    txt-reward bottom size=480,90 pos=0,338
      + TextView fontSize=30 minFontSize=18 wrap color=#8a2a5c
    use Interface/CrownPowers name=powers size=104 width=480 bottom pos=0,226
    use Interface/PillButton name=btn-ok id=ok click=OnOkButtonPressed bottom pos=0,92
