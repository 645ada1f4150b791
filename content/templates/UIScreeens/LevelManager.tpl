# Brings levels from the test server.
LevelManager stretch
  + WindowTransition animatesOnClose
  + LevelDownloadScreen messageText=Window/message replacedLevelsText=Window/replaced folderDropDown=Window/folder
      LevelFields=Window/normal EventFields=Window/event
      inputs=Window/normal/from,Window/normal/to,Window/event/part-from,Window/event/part-to,Window/event/slot-from,Window/event/slot-to,Window/event/type
  use Interface/Shade
  use Interface/PlainWindow name=Window height=760 title="Download" click=OnCloseButtonPressed
    normal top size=500,130 pos=0,-290
      use Interface/TextField name=from left pos=120,0 width=220 takes=Digits hint=From
      use Interface/TextField name=to right pos=-120,0 width=220 takes=Digits hint=To
    event top size=500,200 pos=0,-310
      use Interface/TextField name=part-from topleft pos=80,-32 width=140 takes=Digits hint="Part from"
      use Interface/TextField name=part-to top pos=0,-32 width=140 takes=Digits hint="Part to"
      use Interface/TextField name=type topright pos=-80,-32 width=140 takes=Digits hint=Type
      use Interface/TextField name=slot-from topleft pos=80,-110 width=140 takes=Digits hint="Slot from"
      use Interface/TextField name=slot-to top pos=0,-110 width=140 takes=Digits hint="Slot to"
    use Interface/DropDown name=folder top pos=0,-170 width=460 change=OnDropDownValueChanged
      ~ DropDown options="RemoteLevels,events"
    message top size=480,40 pos=0,-440
      + TextView fontSize=26 minFontSize=14 color=#8a2a5c
    replaced top size=480,90 pos=0,-510
      + TextView fontSize=18 minFontSize=8 color=#7a3fb0
    use Interface/PillButton name=btn-replace text=Replace click=OnReplaceButtonPressed bottom pos=-120,70 width=210 height=84 font=34
    use Interface/PillButton name=btn-cancel text=Stop click=OnStopButtonPressed bottom pos=120,70 width=210 height=84 font=34 tone=grey
