using System.Globalization;
using System.Reflection;

namespace Pelloria.Game;

/// <summary>The name that the makers' build values have for a field of <see cref="StoreData"/>.</summary>
[AttributeUsage(AttributeTargets.Field)]
internal sealed class BuildValueAttribute(string name) : Attribute
{
    public string Name { get; } = name;
}

/// <summary>
/// Keys, addresses and switches for one store and for the services around it. The makers set them when they build the
/// game, so no secret stands in the code. They must never be logged. The game reads only
/// <see cref="GoogleData.ReceiptKey"/>: all other fields are for editions that use those services.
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

    /// <summary>Fields without a build value stay empty.</summary>
    public static T Read<T>()
        where T : StoreData, new()
    {
        var data = new T();
        foreach (var field in typeof(T).GetFields())
        {
            var name = field.GetCustomAttribute<BuildValueAttribute>()?.Name ?? field.Name;
            var text = CloudBuild.Value(name);
            if (text.Length > 0 && Convert(text, field.FieldType) is { } value)
                field.SetValue(data, value);
        }

        return data;
    }

    /// <returns>Null if a number is wanted, and the text is none.</returns>
    private static object? Convert(string text, Type type)
    {
        if (type == typeof(string))
            return text;
        if (type == typeof(bool))
            return text.Equals("true", StringComparison.OrdinalIgnoreCase);
        return int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : null;
    }
}
