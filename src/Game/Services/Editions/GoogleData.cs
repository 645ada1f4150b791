namespace Pelloria.Game;

/// <summary>
/// Build values for the edition in Google's store. The key for its receipts is not among them: see
/// <see cref="StoreConnection"/>.
/// </summary>
public sealed class GoogleData : MobileStoreData
{
    [BuildValue("GPGSID")]
    public string PlayServicesId = "";

    [BuildValue("ISGOOGLEAVAILABLE")]
    public bool HasGoogle;

    [BuildValue("INAPPOFFILINEMODE")]
    public bool SellsOffline;

    [BuildValue("ISFLURRYENABLED")]
    public bool HasFlurry;

    [BuildValue("ISFLURRYTESTMODEENABLED")]
    public bool IsFlurryTested;

    [BuildValue("SELECTEDAPILEVEL")]
    public int ApiLevel;
}
