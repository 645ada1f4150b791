# What would make the game better, in the player's own words.
FeedbackScreen stretch
  + WindowTransition animatesOnClose
  + ReviewFeedbackScreen SubmissionText=Window/field-text OkButton=Window/btn-send
  use Interface/Shade
  use Interface/PlainWindow name=Window height=560 id=txt_feedbackTitle click=OnCloseClick
    txt-question top size=480,80 pos=0,-126
      + TextView fontSize=30 minFontSize=18 color=#8a2a5c wrap
      + LocaleLabel textId=txt_feedbackAsk
    use Interface/TextField name=field-text id=txt_yourMessage change=OnValueChange height=220 top pos=0,-286
      ~ InputField maxLength=1000 multiline
      text
        ~ TextView wrap fontSize=26 minFontSize=14 anchor=Top
      hint
        ~ TextView anchor=Top
    use Interface/PillButton name=btn-send id=txt_send click=OnYesClick bottom pos=0,92
