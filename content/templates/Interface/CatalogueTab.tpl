# The way to a section of a catalogue.
with id= click=
CatalogueTab size=222,64
  + ImageView sprite=tab
  + Button click={click}
  Text stretch margin=14,10,14,4
    + TextView fontSize=32 minFontSize=16 color=#8a2a5c
    + LocaleLabel textId={id}
