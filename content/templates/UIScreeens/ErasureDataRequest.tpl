# Asks for the erasure of the player's data, and takes the wish back.
ErasureDataRequest stretch
  + WindowTransition doAnimateOnDespawn
  + ErasureDataRequest Content_1=Window/Content_1 Content_2=Window/Content_2 txtSetDate=Window/Content_2/txt-date
  use Interface/Shade
  use Interface/PlainWindow name=Window height=500 id=txt_eraseTitle click=OnCloseButtonPressed
    Content_1 top size=500,360 pos=0,-310
      txt_desc-2 top size=450,190 pos=0,-100
        + TextView fontSize=28 smallestSize=16 color=#8a2a5c wrap
        + LocaleText_uGUI txtID=txtGDPR_RequestSummaryDesc
      use Interface/PillButton name=btn-erase id=txt_eraseYes click=OnErasureDataRequestButtonPressed top pos=0,-276 tone=grey height=84 font=34
    Content_2 inactive top size=500,360 pos=0,-310
      txt-date top size=450,190 pos=0,-100
        + TextView fontSize=28 smallestSize=16 color=#8a2a5c wrap
      use Interface/PillButton name=btn-keep id=txt_eraseNo click=OnCancleErasureReqButtonPressed top pos=0,-276 height=84 font=34
