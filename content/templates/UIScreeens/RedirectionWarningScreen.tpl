# Asks before another game's page opens; its opener knows banner and page.
RedirectionWarningScreen stretch
  + WindowTransition animatesOnClose
  + RedirectionWarningScreen QuestionText=ask/Window/txt-words BannerImage=ask/Window/banner
  use Interface/StoreQuestion name=ask yes=OnYesButtonPressed later=OnLaterButtonPressed
