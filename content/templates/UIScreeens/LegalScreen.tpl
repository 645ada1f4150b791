# Terms and privacy.
LegalScreen stretch
  + WindowTransition animatesOnClose
  + LegalScreen
  use Interface/Shade
  use Interface/PlainWindow name=Window height=500 id=txt_legal click=OnCloseButtonPressed
    use Interface/PillButton name=btn-terms id=txt_termsOfService click=OnTermButtonPressed top pos=0,-150 tone=blue height=84 font=36
    use Interface/PillButton name=btn-privacy id=txt_privacyPolicy click=OnPrivacyButtonPressed top pos=0,-254 tone=blue height=84 font=36
    use Interface/PillButton name=btn-delete id=txt_eraseTitle click=OnDeleteRequestButtonPressed top pos=0,-358 tone=grey height=84 font=36
