namespace Pelloria.Game;

/// <summary>Sales on fixed days.</summary>
public sealed class CommonSale_Timer : Singleton<CommonSale_Timer>
{
    public double saleTime;

    public void StartCommonSaleTimer()
    {
    }
}
