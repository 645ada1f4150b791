# The tab of level makers at the left edge of the map.
CreatorUI left pivot=0,0.5 size=240,220
  + CreatorTab optionsButton=open downloadButton=replace selectLevelButton=select
  open left size=44,84 pos=22,0
    + ImageView sprite=button-purple
    + Button click=OnOptionsButtonPressed
    arrow size=24,24
      + ImageView sprite=btn-next keepAspect takesTouches=false
  use Interface/PillButton name=select text=Levels click=OnSelectLevelButtonPressed left pos=134,44 width=170 height=66 font=26 inactive
  use Interface/PillButton name=replace text=Download click=OnDownloadButtonPressed left pos=134,-44 width=170 height=66 font=26 tone=blue inactive
  event left size=170,60 pos=134,-110
    + EventLevelInputs eventSetInput=part eventTierInput=slot
    use Interface/TextField name=part left pos=40,0 width=80 height=50 font=22 takes=Digits change=OnValueChanged
    use Interface/TextField name=slot right pos=-40,0 width=80 height=50 font=22 takes=Digits change=OnValueChanged
