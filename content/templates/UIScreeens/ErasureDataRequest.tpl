# Asks for the erasure of the player's data, and takes the wish back.
ErasureDataRequest stretch
  + WindowTransition animatesOnClose
  + ErasureRequestWindow QuestionContent=Window/Content_1 PendingContent=Window/Content_2 deadlineText=Window/Content_2/txt-date
  use Interface/Shade
  use Interface/PlainWindow name=Window height=500 id=txt_eraseTitle click=OnCloseButtonPressed
    Content_1 top size=500,360 pos=0,-310
      txt_desc-2 top size=450,190 pos=0,-100
        + TextView fontSize=28 minFontSize=16 color=#8a2a5c wrap
        + LocaleLabel textId=txtGDPR_RequestSummaryDesc
      use Interface/PillButton name=btn-erase id=txt_eraseYes click=OnErasureDataRequestButtonPressed top pos=0,-276 tone=grey height=84 font=34
    Content_2 inactive top size=500,360 pos=0,-310
      txt-date top size=450,190 pos=0,-100
        + TextView fontSize=28 minFontSize=16 color=#8a2a5c wrap
      use Interface/PillButton name=btn-keep id=txt_eraseNo click=OnWithdrawButtonPressed top pos=0,-276 height=84 font=34
