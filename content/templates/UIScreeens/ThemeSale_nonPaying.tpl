# The season's sale for all who have never paid.
use Interface/OneSale component=ThemeSale_nonPaying id=txt_saleTitle
