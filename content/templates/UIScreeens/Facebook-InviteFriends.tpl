# The player asks friends to join.
Facebook-InviteFriends stretch
  + WindowTransition animatesOnClose
  + FacebookInviteFriends friends=FriendPicker/Window/list words=FriendPicker/Window/txt-words
  use Interface/FriendPicker title=txt_inviteTitle words=txt_inviteWords go=txt_invite picture=btn-friends
