namespace Pelloria.Game;

/// <summary>Purchases and the maker's other games, in their places of the loading routine.</summary>
public sealed partial class UserProfile
{
    /// <summary>How often the player has bought something.</summary>
    public static int GetTotalInAppCount() => 0;

    public void ReadPurchaseDetails(bool updateCloud)
    {
    }

    /// <summary>Chooses an offer by what the player has bought so far.</summary>
    public void CheckForOffer()
    {
    }

    public void FillSpotAdPriorityList()
    {
    }

    public void CheckIfOtherGameInstalled(bool uploadStatus)
    {
    }
}
