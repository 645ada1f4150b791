namespace Pelloria.Game;

/// <summary>The cloud's row that counts clips over all players; see the row "ConditionalAds".</summary>
public sealed class ClipCountRow
{
    public string ConditionTitle = "";
    public int TotalAffectedUsers, UsersAvailableForAds, TotalAdCompleted, TotalAdFailed, TotalAdClicked, TotalButtonClicked;
}

/// <summary>The device's number for advertising. None is ever read.</summary>
public sealed class AdvertIdController : Singleton<AdvertIdController>
{
    public string AdvertisingId = "";

    public void FetchAdvertisingId() => AdvertisingId = "NA";
}
