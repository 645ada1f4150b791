# For those who make levels: another sound in place of one of the game's own.
AudioReplacer stretch
  + WindowTransition animatesOnClose
  + AudioReplaceWindow replaceText=Window/txt-replaced clipNames=Window/field-names
  use Interface/Shade
  use Interface/PlainWindow name=Window height=560 title="Sounds" click=OnClose
    txt-help top size=480,90 pos=0,-136
      + TextView text="A sound of buttons or the map's music, and the one to be heard instead" fontSize=28 minFontSize=18 color=#8a2a5c wrap
    use Interface/TextField name=field-names hint="tap coin" top pos=0,-222
      ~ InputField maxLength=80
    txt-replaced top size=480,130 pos=0,-330
      + TextView fontSize=26 minFontSize=14 color=#5a3a78 wrap
    use Interface/PillButton name=btn-replace text="Replace" click=StartReplace bottom pos=0,80 font=44
