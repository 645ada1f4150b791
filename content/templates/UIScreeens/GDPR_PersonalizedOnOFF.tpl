# Lets the player change their mind about their data.
GDPR_PersonalizedOnOFF stretch
  + WindowTransition animatesOnClose
  + PersonalDataSwitchWindow switchOnButton=Window/btn-on switchOffButton=Window/btn-off
  use Interface/Shade
  use Interface/PlainWindow name=Window height=520 id=txt_personalTitle click=OnCloseButtonPressed
    text top size=450,120 pos=0,-140
      + TextView fontSize=30 minFontSize=18 color=#8a2a5c wrap
      + LocaleLabel textId=txt_termsQuestion
    use Interface/PillButton name=btn-on id=txt_personalYes click=OnOnButtonPressed top pos=0,-276 height=90 font=40
    use Interface/PillButton name=btn-off id=txt_personalOffYes click=OnOffButtonPressed top pos=0,-276 height=90 font=40 tone=grey
    use Interface/PillButton name=btn-terms id=txt_termsOfService click=OnTermButtonPressed top pos=-114,-400 tone=blue width=216 height=70 font=26
    use Interface/PillButton name=btn-privacy id=txt_privacyPolicy click=OnPrivacyButtonPressed top pos=114,-400 tone=blue width=216 height=70 font=26
