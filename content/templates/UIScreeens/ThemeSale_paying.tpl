# The season's sale for all who have paid before.
use Interface/TwoSales component=ThemeSaleForPayers
