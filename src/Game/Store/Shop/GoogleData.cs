namespace Pelloria.Game;

/// <summary>Values that the stores for phones have in common. The game reads none of them at present.</summary>
public abstract class MobileStoreData : StoreData
{
    [BuildValue("CBAPPID")]
    public string AdNetworkAppId = "";

    [BuildValue("CBAPPSECRET")]
    public string AdNetworkAppSecret = "";

    [BuildValue("CBADLOCATION")]
    public string AdNetworkPlace = "";

    [BuildValue("ISCBAVAILABLE")]
    public bool HasAdNetwork;

    [BuildValue("VUNGLEAPPID")]
    public string VungleAppId = "";

    [BuildValue("ISVUNGLEAVAILABLE")]
    public bool HasVungle;
}

/// <summary>The build values for the store whose receipts the game reads.</summary>
public sealed class GoogleData : MobileStoreData
{
    /// <summary>
    /// The public key that checks receipts. If it is empty, <see cref="StoreConnection"/> uses the key of the store
    /// that runs on this machine.
    /// </summary>
    [BuildValue("GOOGLEBASE64ENCODEDKEY")]
    public string ReceiptKey = "";

    // ---- Not read at present ----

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
