# A note at the upper edge of a screen that something was copied.
CustomToast stretch
  + CustomToast messageText=panel/txt-message
  panel top size=520,92 pos=0,-70
    + ImageView sprite=speech-box takesTouches=false
    txt-message stretch margin=30,8,30,14
      + TextView fontSize=34 minFontSize=16 wrap color=#5a1aa8
