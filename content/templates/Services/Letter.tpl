# A letter. Its button is the link in it.
Letter stretch
  + LetterWindow
  use Interface/Shade
  use Interface/PlainWindow name=Window height=640 id=txt_letterTitle click=OnClose
    txt-subject center size=470,50 pos=0,206
      + TextView fontSize=34 minFontSize=20 color=#c2276f richText=false
    txt-text center size=470,280 pos=0,26
      + TextView fontSize=27 minFontSize=18 wrap color=#8a2a5c align=Left anchor=Top richText=false
    use Interface/PillButton name=btn-link text=OK click=OnLink bottom pos=0,92
