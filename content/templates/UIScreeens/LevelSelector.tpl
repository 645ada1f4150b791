# Any level in any of its forms, to play or to edit.
LevelSelector stretch
  + WindowTransition
  + LevelSelector levelInput=Window/number formDropDown=Window/variant versionDropDown=Window/events/version eventFields=Window/events
      fiveLevelsToggle=Window/events/five tenLevelsToggle=Window/events/ten eventSetInput=Window/events/part eventTierInput=Window/events/slot
  use Interface/PlainWindow name=Window height=640 title="Levels" click=OnCloseButtonPressed
    use Interface/PillButton name=previous text="<" click=OnPreviousButtonPressed top pos=-200,-150 width=80 height=64 font=30 tone=blue
    use Interface/TextField name=number top pos=0,-150 width=280 change=OnInputValueChanged
    use Interface/PillButton name=next text=">" click=OnNextButtonPressed top pos=200,-150 width=80 height=64 font=30 tone=blue
    events top size=500,150 pos=0,-350
      use Interface/TextField name=part top pos=-190,-36 width=100 takes=Digits hint=Part
      use Interface/TextField name=slot top pos=-70,-36 width=100 takes=Digits hint=Slot
      five top size=44,44 pos=30,-36
        + ImageView sprite=tick-box
        + Toggle mark=mark change=OnEventTypeChanged
        mark size=38,38
          + ImageView sprite=cheak-mark takesTouches=false
        label size=40,40 pos=44,0
          + TextView text=5 fontSize=26 color=#8a2a5c
      ten top size=44,44 pos=140,-36
        + ImageView sprite=tick-box
        + Toggle mark=mark change=OnEventTypeChanged
        mark size=38,38
          + ImageView sprite=cheak-mark takesTouches=false
        label size=40,40 pos=44,0
          + TextView text=10 fontSize=26 color=#8a2a5c
      use Interface/DropDown name=version top pos=0,-112 width=400 height=60 change=OnVersionDropDownValueChanged list=200
        ~ DropDown options="Base,Upper,Alt"
    use Interface/DropDown name=variant top pos=0,-230 width=400 change=OnDropDownValueChanged
      ~ DropDown options="Normal,Easiest,Easier,Medium plus,Other,Hard,Medium,events"
    use Interface/PillButton name=btn-play text=Play click=OnPlayButtonPressed bottom pos=-120,70 width=210 height=84 font=36
    use Interface/PillButton name=btn-edit text=Edit click=OnEditButtonPressed bottom pos=120,70 width=210 height=84 font=36 tone=orange
