# A plain strip at the lower edge, for those who switch it on.
BannerStrip bottomwide size=0,72 pos=0,36
  + ImageView color=#5a1aa8
  txt-words center size=560,60
    + TextView fontSize=30 smallestSize=18 color=#ffffff
    + LocaleText_uGUI txtID=txt_bannerWords
