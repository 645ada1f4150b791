# There is no network.
use UIScreeens/CommonPopup
  Window
    Top-Panel
      Image-Header
        Text
          ~ LocaleLabel textId=txt_note
    txt-content
      + LocaleLabel textId=msg_internet
