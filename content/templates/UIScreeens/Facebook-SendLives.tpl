# The player sends friends lives.
Facebook-SendLives stretch
  + WindowTransition animatesOnClose
  + FacebookSendLives friends=FriendPicker/Window/list words=FriendPicker/Window/txt-words tabs=FriendPicker/Window/tabs
      allFriendsTab=FriendPicker/Window/tabs/btn-all playingFriendsTab=FriendPicker/Window/tabs/btn-playing ActiveTabSprite=tab-chosen NormalTabSprite=tab
  use Interface/FriendPicker title=txt_sendLives words=txt_sendLivesWords go=txt_send picture=gift
