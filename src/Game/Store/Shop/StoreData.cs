using System.Globalization;

namespace Pelloria.Game;

/// <summary>
/// Keys, addresses and switches that the game needs for one store and for outside services. Each field is filled from
/// the build value of the same name, so no secret stands in the code. They must never be logged.
/// </summary>
public abstract class StoreData
{
    public string FBAPPKEY = "",
        FBAPPSECRET = "",
        TWITTERAPPKEY = "",
        TWITTERAPPSECRET = "",
        TWITTERLINK = "",
        FBSTORELINK = "",
        FLURRYAPPID = "",
        FLURRY_TESTAPPID = "",
        REVIEWURL = "",
        MOREAPPSURL = "",
        COMPANYNAME = "",
        PRODUCTNAME = "",
        BUNDLEIDENTIFIER = "",
        BUNDLEVERSION = "",
        SHORTBUNDLEVERSION = "";

    public bool EnableFacebookFriendList,
        ISFACEBOOKAVAILABLE;

    public int CURRENTVERSION;

    /// <summary>Fields without a build value stay empty.</summary>
    public static T Read<T>()
        where T : StoreData, new()
    {
        var data = new T();
        foreach (var field in typeof(T).GetFields())
        {
            if (CloudBuild.Value(field.Name) is not { Length: > 0 } value)
                continue;
            if (field.FieldType == typeof(string))
                field.SetValue(data, value);
            else if (field.FieldType == typeof(bool))
                field.SetValue(data, value.Equals("true", StringComparison.OrdinalIgnoreCase));
            else if (int.TryParse(value, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number))
                field.SetValue(data, number);
        }

        return data;
    }
}

/// <summary>Values that the stores for phones have in common.</summary>
public abstract class MobileStoreData : StoreData
{
    public string CBAPPID = "",
        CBAPPSECRET = "",
        CBADLOCATION = "",
        VUNGLEAPPID = "";

    public bool ISCBAVAILABLE,
        ISVUNGLEAVAILABLE;
}

public sealed class GoogleData : MobileStoreData
{
    /// <summary>
    /// The public key that checks receipts. If it is empty, the key of the store that runs on this machine is used.
    /// </summary>
    public string GOOGLEBASE64ENCODEDKEY = "";

    public string GPGSID = "";

    public bool ISFLURRYTESTMODEENABLED,
        ISGOOGLEAVAILABLE,
        INAPPOFFILINEMODE,
        ISFLURRYENABLED;

    public int SELECTEDAPILEVEL;
}

public sealed class IosData : MobileStoreData
{
    public bool ISFLURRYTESTMODEENABLED,
        ISFLURRYENABLED;
}

public sealed class SamsungData : MobileStoreData
{
    public string SAMSUNGIAPGROUPID = "",
        GPGSID = "";

    public bool ISGOOGLEAVAILABLE,
        INAPPOFFILINEMODE;

    public int SELECTEDAPILEVEL;
}

public sealed class AmazonData : MobileStoreData
{
    public string AMAZONINAPPKEY = "",
        AMAZONGAMECIRCLEKEY = "",
        AMAZONADSKEY = "";

    public bool ISAMAZONADSAVAILABLE;

    public int SELECTEDAPILEVEL;
}

public sealed class WP8Data : StoreData
{
    public string GOOGLEMOBADKEY = "",
        GOOGLEMOBADSIGNATURE = "";
}

public sealed class WPStore : StoreData;
