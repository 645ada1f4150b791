# A clip has doubled the card of the day. Closing this closes the cards, too.
DouobleDailyRewards stretch
  + WindowTransition animatesOnClose
  + WindowRules CompanionWindow=DailyRewards
  + DoubleDailyRewards Card=Window/card
  use Interface/Shade
  use Interface/Window height=610 stage=340 id=txt_dailyTitle click=OnClosePressed
    use Interface/DailyCard name=card top pos=0,-194
    txt-content bottom size=470,60 pos=0,196
      + TextView fontSize=34 minFontSize=20 wrap color=#8a2a5c
      + LocaleLabel textId=txt_dailyDoubled
    use Interface/PillButton name=btn-ok id=txt_great click=OnGreatButtonPressed bottom pos=0,92
