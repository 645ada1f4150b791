# A note that a message to the makers is on its way. It comes from above and goes by itself.
CustomToastSupport stretch
  + CustomToast messageText=panel/txt-message
  panel top size=560,120 pos=0,-70
    + ImageView sprite=speech-box takesTouches=false
    txt-message stretch margin=30,8,30,14
      + TextView fontSize=34 minFontSize=16 wrap color=#5a1aa8
