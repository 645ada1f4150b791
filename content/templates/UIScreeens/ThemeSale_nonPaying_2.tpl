# The same in other words.
use Interface/OneSale component=ThemeSale_nonPaying id=txt_specialTitle
  ~ ThemeSale_nonPaying coinText=txt_coinsOnlyNow
