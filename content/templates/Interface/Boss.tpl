# The troll who guards boss levels, cut into parts: each turns about its own joint. His size is that of the whole picture.
# "throw" is the hand with the snowball: too small to
# see until he takes aim.
Boss center size=348,412
  + CharacterAnimation character=boss animation=Idle
  + BossAnimations
  + SoundSource
  figure center pivot=0.5,0 pos=0,-206 size=348,412
    back anchors=0.5,0,0.5,0 pivot=0.8537,0.66 pos=-80,134 size=82,100
      + ImageView sprite=boss-arm-back takesTouches=false
    body anchors=0.5,0,0.5,0 pivot=0.5,0.02778 pos=-8,10 size=220,216
      + ImageView sprite=boss-body takesTouches=false
    head anchors=0.5,0,0.5,0 pivot=0.5,0.5 pos=-8,166 size=2,2
      skull anchors=0.5,0.5,0.5,0.5 pivot=0.5,0.5 pos=0,76 size=332,196
        + ImageView sprite=boss-head takesTouches=false
      face anchors=0.5,0.5,0.5,0.5 pivot=0.5,0.5 pos=0,62 size=160,152
        + ImageView sprite=boss-face-angry takesTouches=false
      cap anchors=0.5,0.5,0.5,0.5 pivot=0.5,0.2097 pos=0,148 size=200,124
        + ImageView sprite=boss-cap takesTouches=false
    throw anchors=0.5,0,0.5,0 pivot=0.7759,0.4048 pos=-84,130 size=116,168 scale=0.01
      + ImageView sprite=boss-throw takesTouches=false
    arm anchors=0.5,0,0.5,0 pivot=0.4308,0.1416 pos=94,110 size=130,226
      + ImageView sprite=boss-arm takesTouches=false
