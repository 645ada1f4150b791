namespace Pelloria.Game;

/// <summary>Purchases and the maker's other games, in their places of the loading routine.</summary>
public sealed partial class UserProfile
{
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
