# The season's sale for all who have never paid, with other texts.
use Interface/OneSale component=ThemeSale_nonPaying id=txt_specialTitle
  ~ ThemeSale_nonPaying coinText=txt_coinsOnlyNow
