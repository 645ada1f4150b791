using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Puts a strip with the maker's other games below a level or below its result: a row of icons, or a single wide
/// banner. The remote configuration chooses between them. Players who have bought the game free of advertising see
/// neither.
/// </summary>
public sealed partial class OtherGamesController
{
    /// <summary>The templates of the wide banner, and of the rows of icons.</summary>
    private const string WideStrip = "HouseAdsLandscape",
        LevelStrip = "HouseAds",
        WonStrip = "HouseAds_Levelcomplete";

    public void ShowStripInLevel(SceneObject level)
    {
        if (AdRemoval.IsOwned)
            return;
        var wantsWide = FirebaseController.Instance.Config.WideStripInLevelSwitch != 0;
        if (wantsWide && HasWideIcons)
            Spawn(WideStrip, level);
        else if (HasAllPictures)
            SpawnRow(LevelStrip, level, height: 100);
    }

    /// <param name="result">The screen after a level. Its name is looked up in the configuration.</param>
    /// <returns>The strip; null if there is nothing to show.</returns>
    public SceneObject? ShowStripBelowResult(SceneObject result)
    {
        if (AdRemoval.IsOwned)
            return null;
        var wantsWide = StripOf(FirebaseController.Instance.Config.StripAfterLevel, result.Name) != 0;
        var isWide = wantsWide && HasWideIcons;
        if (!isWide && !HasAllPictures)
            return null;
        if (result.Find(WonStrip) is { } existing && existing != null)
            return existing;
        return isWide ? Spawn(WideStrip, result) : SpawnRow(WonStrip, result, height: 120);
    }

    /// <summary>
    /// Reads from the configuration which strip a screen has: 0 for the row of icons, any other number for the wide
    /// banner.
    /// </summary>
    /// <param name="value">"1" or "2;" for all screens, "LevelFail_1,LevelComplete_2;" for those that it names.</param>
    /// <param name="screen">The name of the screen.</param>
    public static int StripOf(string value, string screen)
    {
        var end = value.IndexOf(';');
        if (end < 0)
            return value.Length == 1 ? value.ToIntOrDefault(0) : 0;
        var list = value[..end];
        // If a screen is named twice, the last entry holds.
        foreach (var entry in list.Split(',', StringSplitOptions.TrimEntries).Reverse())
        {
            if (entry.Split('_') is not [var name, { Length: > 0 } strip, ..])
                continue;
            if (string.Equals(name.Trim(), screen.Trim(), StringComparison.OrdinalIgnoreCase))
                return strip.ToIntOrDefault(0);
        }

        return list.ToIntOrDefault(0);
    }

    private static SceneObject? Spawn(string strip, SceneObject parent)
    {
        if (Templates.Load("UIScreeens/" + strip) is not { } template)
            return null;
        var made = template.Spawn(parent);
        made.Name = strip;
        made.LocalScale = Vector3.One;
        return made;
    }

    /// <summary>Puts a row of icons at the lower edge of its parent, as wide as that.</summary>
    private static SceneObject? SpawnRow(string strip, SceneObject parent, float height)
    {
        var made = Spawn(strip, parent);
        if (made == null || made.Rect is not { } rect)
            return made;
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (Vector2.Zero, Vector2.UnitX, new Vector2(0.5f, 0));
        (rect.OffsetMin, rect.OffsetMax) = (Vector2.Zero, new Vector2(0, height));
        return made;
    }
}
