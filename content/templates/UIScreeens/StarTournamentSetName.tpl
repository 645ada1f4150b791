# A player without a name chooses one for the lists of the tournaments.
StarTournamentSetName stretch
  + WindowTransition animatesOnClose
  + PlayerNameWindow NameField=Window/input-name SendButton=Window/btn-send
  use Interface/Shade
  use Interface/Window height=640 stage=262 id=txt_logInHint
    face top size=150,150 pos=0,-154
      + ImageView takesTouches=false
      + PlayerImage
    txt-content bottom size=480,80 pos=0,306
      + TextView fontSize=30 minFontSize=20 wrap color=#8a2a5c
      + LocaleLabel textId=txt_nameForLists
    use Interface/TextField name=input-name id=txt_logInHint change=OnValueChange width=440 height=68 font=34 bottom pos=0,212
      ~ InputField confirm=../btn-send
      text
        ~ TextView minFontSize=20 color=#c2276f richText=false
    use Interface/PillButton name=btn-send id=txt_save click=OnSendPressed bottom pos=0,92
      + GroupAlpha
