namespace Pelloria.Game;

/// <summary>
/// Keys, addresses and switches for one store and for the services around it. They are for editions that use those
/// services: the present one reads none of them. <see cref="BuildValueAttribute.Read{T}"/> fills them, so no secret
/// stands in the code. They must never be logged.
/// </summary>
public abstract class StoreData
{
    // ---- This edition ----

    [BuildValue("COMPANYNAME")]
    public string CompanyName = "";

    [BuildValue("PRODUCTNAME")]
    public string ProductName = "";

    [BuildValue("BUNDLEIDENTIFIER")]
    public string PackageName = "";

    [BuildValue("BUNDLEVERSION")]
    public string VersionName = "";

    [BuildValue("SHORTBUNDLEVERSION")]
    public string ShortVersionName = "";

    [BuildValue("CURRENTVERSION")]
    public int VersionNumber;

    // ---- Pages on the web ----

    [BuildValue("REVIEWURL")]
    public string ReviewPage = "";

    [BuildValue("MOREAPPSURL")]
    public string OtherGamesPage = "";

    [BuildValue("FBSTORELINK")]
    public string FacebookStorePage = "";

    [BuildValue("TWITTERLINK")]
    public string TwitterPage = "";

    // ---- Services ----

    [BuildValue("FBAPPKEY")]
    public string FacebookAppKey = "";

    [BuildValue("FBAPPSECRET")]
    public string FacebookAppSecret = "";

    [BuildValue("ISFACEBOOKAVAILABLE")]
    public bool HasFacebook;

    [BuildValue("EnableFacebookFriendList")]
    public bool HasFacebookFriends;

    [BuildValue("TWITTERAPPKEY")]
    public string TwitterAppKey = "";

    [BuildValue("TWITTERAPPSECRET")]
    public string TwitterAppSecret = "";

    [BuildValue("FLURRYAPPID")]
    public string FlurryAppId = "";

    [BuildValue("FLURRY_TESTAPPID")]
    public string FlurryTestAppId = "";
}

/// <summary>Values that the stores for phones have in common.</summary>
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
