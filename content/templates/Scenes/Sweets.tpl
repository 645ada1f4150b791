# Sweets to play with. The program opens it as long as there is no main scene.
Sweets
  + Canvas match=0.5
  back pos=0,0,900
    + Backdrop picture=bg-menu
  logo top pos=0,-150 size=500,190
    + ImageView sprite=pelloria-logo takesTouches=false
  window top size=430,190 pos=0,-370
    + ImageView sprite=window-panel takesTouches=false
    said topwide size=-50,60 pos=0,-48
      + TextView text="Pop the sweets!" fontSize=38 smallestSize=20 color=#8a2a5c
    count bottomwide size=-50,90 pos=0,62
      + TextView text=0 fontSize=76 color=#fff6c8 lowerColor=#ffb52e outlineWidth=0.1 outlineColor=#a3245f
          shadowColor=#7a0f45
  rain stretch margin=10,0,10,8
    + SoundSource
    + SweetRain popClip=pop count=../window/count
