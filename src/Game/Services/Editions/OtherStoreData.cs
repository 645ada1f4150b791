namespace Pelloria.Game;

/// <summary>
/// Build values for the edition in Apple's store. This edition reads none of the classes in this file.
/// </summary>
public sealed class IosData : MobileStoreData
{
    [BuildValue("ISFLURRYENABLED")]
    public bool HasFlurry;

    [BuildValue("ISFLURRYTESTMODEENABLED")]
    public bool IsFlurryTested;
}

/// <summary>The same for the edition in Samsung's store.</summary>
public sealed class SamsungData : MobileStoreData
{
    [BuildValue("SAMSUNGIAPGROUPID")]
    public string ProductGroupId = "";

    [BuildValue("GPGSID")]
    public string PlayServicesId = "";

    [BuildValue("ISGOOGLEAVAILABLE")]
    public bool HasGoogle;

    [BuildValue("INAPPOFFILINEMODE")]
    public bool SellsOffline;

    [BuildValue("SELECTEDAPILEVEL")]
    public int ApiLevel;
}

/// <summary>The same for the edition in Amazon's store.</summary>
public sealed class AmazonData : MobileStoreData
{
    [BuildValue("AMAZONINAPPKEY")]
    public string PurchaseKey = "";

    [BuildValue("AMAZONGAMECIRCLEKEY")]
    public string GameCircleKey = "";

    [BuildValue("AMAZONADSKEY")]
    public string AdvertisingKey = "";

    [BuildValue("ISAMAZONADSAVAILABLE")]
    public bool HasAdvertising;

    [BuildValue("SELECTEDAPILEVEL")]
    public int ApiLevel;
}

/// <summary>The same for the edition for phones with Windows.</summary>
public sealed class WP8Data : StoreData
{
    [BuildValue("GOOGLEMOBADKEY")]
    public string AdvertisingKey = "";

    [BuildValue("GOOGLEMOBADSIGNATURE")]
    public string AdvertisingSignature = "";
}

/// <summary>The same for the store of those phones: it has no values of its own.</summary>
public sealed class WPStore : StoreData;
