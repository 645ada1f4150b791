using System.Globalization;

namespace Pelloria.Game;

/// <summary>
/// What a build for a store has to know of that store and of outside services. The values are build values of the same names: none
/// stands in the code, and none is ever logged.
/// </summary>
public abstract class StoreData
{
    public string FBAPPKEY = "", FBAPPSECRET = "", TWITTERAPPKEY = "", TWITTERAPPSECRET = "", TWITTERLINK = "", FBSTORELINK = "", FLURRYAPPID = "", FLURRY_TESTAPPID = "",
        REVIEWURL = "", MOREAPPSURL = "", COMPANYNAME = "", PRODUCTNAME = "", BUNDLEIDENTIFIER = "", BUNDLEVERSION = "", SHORTBUNDLEVERSION = "";

    public bool EnableFacebookFriendList, ISFACEBOOKAVAILABLE;

    public int CURRENTVERSION;

    public static T Read<T>() where T : StoreData, new()
    {
        var data = new T();
        foreach (var field in typeof(T).GetFields())
        {
            if (CloudBuild.Value(field.Name) is not { Length: > 0 } value) continue;
            if (field.FieldType == typeof(string)) field.SetValue(data, value);
            else if (field.FieldType == typeof(bool)) field.SetValue(data, value.Equals("true", StringComparison.OrdinalIgnoreCase));
            else if (int.TryParse(value, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number)) field.SetValue(data, number);
        }

        return data;
    }
}

/// <summary>Those that most stores share.</summary>
public abstract class MobileStoreData : StoreData
{
    public string CBAPPID = "", CBAPPSECRET = "", CBADLOCATION = "", VUNGLEAPPID = "";

    public bool ISCBAVAILABLE, ISVUNGLEAVAILABLE;
}

public sealed class GoogleData : MobileStoreData
{
    /// <summary>The key that checks receipts. If it is empty, that of the store on this machine does.</summary>
    public string GOOGLEBASE64ENCODEDKEY = "";

    public string GPGSID = "";

    public bool ISFLURRYTESTMODEENABLED, ISGOOGLEAVAILABLE, INAPPOFFILINEMODE, ISFLURRYENABLED;

    public int SELECTEDAPILEVEL;
}

public sealed class IosData : MobileStoreData
{
    public bool ISFLURRYTESTMODEENABLED, ISFLURRYENABLED;
}

public sealed class SamsungData : MobileStoreData
{
    public string SAMSUNGIAPGROUPID = "", GPGSID = "";

    public bool ISGOOGLEAVAILABLE, INAPPOFFILINEMODE;

    public int SELECTEDAPILEVEL;
}

public sealed class AmazonData : MobileStoreData
{
    public string AMAZONINAPPKEY = "", AMAZONGAMECIRCLEKEY = "", AMAZONADSKEY = "";

    public bool ISAMAZONADSAVAILABLE;

    public int SELECTEDAPILEVEL;
}

public sealed class WP8Data : StoreData
{
    public string GOOGLEMOBADKEY = "", GOOGLEMOBADSIGNATURE = "";
}

public sealed class WPStore : StoreData;
