# A power in the bar: how many there are, or a plus to buy some, or a clip that brings one.
with id=1
PowerButton inactive size=92,98
  + ImageView sprite=power-button
  + Button click=OnPowerSelected
  Image-rays inactive center size=150,150
    + ImageView sprite=power-rays takesTouches=false
  Image-dots inactive center size=112,112
    + ImageView sprite=power-dots takesTouches=false
  power-img center size=64,64 pos=0,3
    + ImageView sprite=power-{id} keepAspect takesTouches=false
  power-lock inactive stretch
    + ImageView sprite=power-button-locked takesTouches=false
    lock center size=44,48 pos=0,3
      + ImageView sprite=lock keepAspect takesTouches=false
  power-count-bg inactive bottomright size=40,42 pos=-10,12
    + ImageView sprite=badge-green takesTouches=false
    count stretch margin=4,2,4,4
      + TextView text=0 fontSize=28 minFontSize=14 color=#ffffff outlineWidth=0.08 outlineColor=#0d4f1c
  power-count-plus inactive bottomright size=42,44 pos=-10,12
    + ImageView sprite=badge-plus takesTouches=false
  # A second tap puts the chosen one back.
  put-back inactive topright size=38,40 pos=-16,-17
    + ImageView sprite=btn-close takesTouches=false
  img-Video inactive bottomright size=42,44 pos=-10,12
    + ImageView sprite=badge-video takesTouches=false
    video_play_splash center size=1,1
      + ParticleView effect="button tap"
