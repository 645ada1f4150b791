# Tells that another device of the player has asked for the erasure of their data.
GDPR_DeleteData stretch
  + WindowTransition animatesOnClose
  + ErasureElsewhereNotice deadlineText=Window/txt-date
  use Interface/Shade
  use Interface/PlainWindow name=Window height=460 id=txt_eraseTitle click=OnCloseButtonPressed
    txt-date top size=450,170 pos=0,-140
      + TextView fontSize=28 minFontSize=16 color=#8a2a5c wrap
    use Interface/PillButton name=btn-ok id=ok click=OnCloseButtonPressed top pos=0,-332 height=84 font=34
