# The confectioner, cut into parts: each turns about its own joint. Her size is that of the whole picture.
Girl center size=338,490
  + GirlCharacter levelCompleteSound=girl_levelcomplete sadSound=girl_sad
  + SoundSource
  + CharacterAnimation character=girl
  figure center pivot=0.5,0 pos=0,-245 size=338,490
    hair anchors=0.5,0,0.5,0 pivot=0.4675,0.547 pos=-11,268 size=338,490
      + ImageView sprite=girl-part-hair takesTouches=false
    body anchors=0.5,0,0.5,0 pivot=0.5,0 pos=0,0 size=338,490
      + ImageView sprite=girl-part-body takesTouches=false
    head anchors=0.5,0,0.5,0 pivot=0.4675,0.547 pos=-11,268 size=338,490
      + ImageView sprite=girl-part-head takesTouches=false
    arm anchors=0.5,0,0.5,0 pivot=0.5976,0.4531 pos=33,222 size=338,490
      + ImageView sprite=girl-part-arm takesTouches=false
