# A quiet way to somewhere else: words to press.
with id= click=
TextLink size=440,44
  + Button click={click}
  + TextView fontSize=26 minFontSize=16 color=#7a3fb0
  + LocaleLabel textId={id}
