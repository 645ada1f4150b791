# What the player may read and choose before they agree.
GDPR_TermsPrivacy stretch
  + WindowTransition animatesOnClose
  + TermsWindow yesToggle=Window/btn-yes noToggle=Window/btn-no
  use Interface/Shade
  use Interface/PlainWindow name=Window height=560 id=txt_termsTitle click=OnCloseButtonPressed
    text top size=450,110 pos=0,-130
      + TextView fontSize=30 minFontSize=18 color=#8a2a5c wrap
      + LocaleLabel textId=txt_termsQuestion
    btn-yes top size=160,60 pos=-72,-262
      + ImageView color=#ffffff00
      + Toggle mark=tick/mark change=OnYesToggled
      tick left size=60,60 pos=30,0
        + ImageView sprite=tick-box takesTouches=false
        mark size=50,50
          + ImageView sprite=cheak-mark takesTouches=false
      word stretch margin=70,0,0,0
        + TextView fontSize=32 minFontSize=16 color=#8a2a5c align=Left
        + LocaleLabel textId=txt_termsYes
    btn-no top size=160,60 pos=102,-262
      + ImageView color=#ffffff00
      + Toggle mark=tick/mark change=OnNoToggled
      tick left size=60,60 pos=30,0
        + ImageView sprite=tick-box takesTouches=false
        mark size=50,50
          + ImageView sprite=cheak-mark takesTouches=false
      word stretch margin=70,0,0,0
        + TextView fontSize=32 minFontSize=16 color=#8a2a5c align=Left
        + LocaleLabel textId=txt_termsNo
    use Interface/PillButton name=btn-terms id=txt_termsOfService click=OnTermButtonPressed top pos=0,-350 tone=blue height=76 font=32
    use Interface/PillButton name=btn-privacy id=txt_privacyPolicy click=OnPrivacyButtonPressed top pos=0,-442 tone=blue height=76 font=32
