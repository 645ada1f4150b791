# Asks once more because the terms have changed. The game opens it from the developer panel only.
GDPR_Update stretch
  + WindowTransition animatesOnClose
  + WindowRules backKey=Nothing
  + ChangedTermsPanel descriptionText=MainContent/Panel/box/text
  + PersonalDataSwitchWindow
  use Interface/Shade
  MainContent stretch
    use Interface/PlainWindow name=Panel height=600 id=txt_consentLink
      btn-close inactive
      box center pos=0,-24
        text top size=450,160 pos=0,-100
          + TextView fontSize=28 minFontSize=16 color=#8a2a5c wrap
      Persionlize inactive stretch
        use Interface/PillButton name=btn-on id=txt_personalYes click=OnOnButtonPressed top pos=0,-300 height=90 font=40
        use Interface/PillButton name=btn-off id=txt_personalNo click=OnOffButtonPressed top pos=0,-400 tone=blue height=76 font=32
      use Interface/PillButton name=btn-terms id=txt_termsOfService click=OnTermButtonPressed top pos=-114,-510 tone=blue width=216 height=70 font=26
      use Interface/PillButton name=btn-privacy id=txt_privacyPolicy click=OnPrivacyButtonPressed top pos=114,-510 tone=blue width=216 height=70 font=26
