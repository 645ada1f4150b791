# The season's sale for all who have never paid.
use Interface/OneSale component=ThemeSaleForNonPayers id=txt_saleTitle
