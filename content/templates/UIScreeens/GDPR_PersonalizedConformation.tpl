# Asks again after a no to the use of the player's data.
with component=PersonalDataRefusalWindow
GDPR_PersonalizedConformation stretch
  + WindowTransition animatesOnClose
  + {component}
  use Interface/Shade
  use Interface/PlainWindow name=Window height=480 id=txt_personalOffTitle click=OnNoButtonPressed
    text top size=450,150 pos=0,-130
      + TextView fontSize=30 minFontSize=18 color=#8a2a5c wrap
      + LocaleLabel textId=txt_personalOffText
    use Interface/PillButton name=btn-no id=txt_personalOffNo click=OnNoButtonPressed top pos=0,-282 height=84 font=38
    use Interface/PillButton name=btn-yes id=txt_personalOffYes click=OnYesButtonPressed top pos=0,-380 tone=grey height=70 font=30
