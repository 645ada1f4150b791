# Press to hear.
with click=
Speaker size=88,92
  + ImageView sprite=btn-sound-on keepAspect
  + SoundSource
  + Button click={click}
