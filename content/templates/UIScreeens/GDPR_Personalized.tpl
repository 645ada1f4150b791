# Asks whether the player's data may be used, where the law wants a question of its own. Only its buttons lead on.
GDPR_Personalized stretch
  + WindowTransition animatesOnClose
  + WindowRules backKey=Nothing
  + PersonalDataWindow middleText=Window/text
  use Interface/Shade
  use Interface/PlainWindow name=Window height=620 id=txt_personalTitle
    btn-close inactive
    text top size=470,256 pos=0,-216
      + TextView fontSize=28 minFontSize=16 color=#8a2a5c wrap
    use Interface/PillButton name=btn-accept id=txt_personalYes click=OnAcceptButtonPressed top pos=0,-412 font=44
    use Interface/PillButton name=btn-no id=txt_personalNo click=OnNoThanksButtonPressed top pos=0,-520 tone=blue height=76 font=32
