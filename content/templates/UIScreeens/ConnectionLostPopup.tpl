# There is no network.
use UIScreeens/CommonPopup
  Window
    Top-Panel
      Image-Header
        Text
          ~ LocaleText_uGUI txtID=txt_note
    txt-content
      + LocaleText_uGUI txtID=msg_internet
