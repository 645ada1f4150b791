# Plays a clip. Around the film its own scene shines through, large and dim.
Film stretch
  + ClipFilm surround=surround tone=tone scaledRoot=block scene=block/film/scene actorRoot=block/film/stage words=block/words
  + SoundSource
  surround center
    + ImageView takesTouches=false
  tone stretch
    + ImageView takesTouches=false
  block center size=720,590
    rim top size=736,466 pos=0,-225
      + ImageView color=#ffffff takesTouches=false
    film top size=720,450 pos=0,-225
      + ClipArea
      # The scene may still have to be drawn.
      dark stretch
        + ImageView color=#14102a takesTouches=false
      scene stretch
        + ImageView takesTouches=false
      stage center size=2,2
    words bottom size=700,110 pos=0,58
      + TextView fontSize=46 minFontSize=24 wrap color=#ffffff
