using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Tells players who pay from those who do not. Absent while there is no store.</summary>
public sealed class Paying_NonPayingMangaer : Component
{
    public static Paying_NonPayingMangaer? instance;

    public void GetHighestPurchasedSkuPrice(bool isPurchase)
    {
    }
}
