# The season's sale for all who have never paid, with other texts.
use Interface/OneSale component=ThemeSaleForNonPayers id=txt_specialTitle
  ~ ThemeSaleForNonPayers coinsTextId=txt_coinsOnlyNow
