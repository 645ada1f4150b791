# Reminds that the player's data will be erased.
ErasureNotice stretch
  + WindowTransition animatesOnClose
  + WindowRules BackKey=AsksToQuit
  + ErasureNotice deadlineText=Window/txt-date Window=Window LoginButton=Window/btn-other
  use Interface/Shade
  use Interface/PlainWindow name=Window height=544 id=txt_eraseTitle
    btn-close inactive
    txt-date top size=450,170 pos=0,-140
      + TextView fontSize=28 minFontSize=16 color=#8a2a5c wrap
    use Interface/PillButton name=btn-keep id=txt_eraseNo click=OnWithdrawButtonPressed top pos=0,-332 height=84 font=34
    use Interface/PillButton name=btn-other id=txt_joinNo tone=blue click=OnSomebodyElsePressed top pos=0,-422 height=76 font=34
