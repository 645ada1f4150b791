using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Chooses what the starter pack brings: one of three products, by how often the window has been shown.
/// </summary>
public static class StarterPackRotation
{
    /// <summary>Settings key of <see cref="ShowCount"/>.</summary>
    private const string CountKey = "StartupOfferShowCount";

    /// <summary>The products, as reports name them. Their ids in the store end with these names.</summary>
    private static readonly string[] Types = ["bundle1", "coin1", "coin2"];

    /// <summary>How often the window has been shown.</summary>
    public static int ShowCount => Settings.GetInt(CountKey);

    /// <summary>The product whose turn it is.</summary>
    public static string CurrentType => Types[ShowCount % Types.Length];

    public static void CountShow() => Settings.Increment(CountKey);

    /// <summary>A product's id in the store.</summary>
    public static string SkuOf(string type) => "com.talmesh.pelloria.startupoffer" + type;
}
