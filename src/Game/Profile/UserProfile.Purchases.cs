namespace Pelloria.Game;

/// <summary>Purchases and the maker's other games, in their places of the loading routine.</summary>
public sealed partial class UserProfile
{
    /// <summary>How often the player has bought something.</summary>
    public static int GetTotalInAppCount() => 0;

    public void ReadPurchaseDetails(bool updateCloud)
    {
    }

    public void FillSpotAdPriorityList()
    {
    }

    public void CheckIfOtherGameInstalled(bool uploadStatus)
    {
    }
}
