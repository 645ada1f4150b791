using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// For editions that advertise the maker's other games around a level: puts a strip with them below the level or below
/// its result. The remote configuration chooses between a row of icons and a single wide banner. Players who have
/// bought the game free of advertising see neither.
/// </summary>
public static class OtherGameStrips
{
    /// <summary>The templates of the wide banner, and of the rows of icons.</summary>
    private const string WideBanner = "HouseAdsLandscape",
        RowInLevel = "HouseAds",
        RowBelowResult = "HouseAds_Levelcomplete";

    private static OtherGamesController Games => OtherGamesController.Instance;

    public static void ShowInLevel(SceneObject level)
    {
        if (AdRemoval.IsOwned)
            return;
        var wantsBanner = FirebaseController.Instance.Config.WideStripInLevelSwitch != 0;
        if (wantsBanner && Games.WideBanners.AreComplete)
            Spawn(WideBanner, level);
        else if (Games.HasAllPictures)
            SpawnRow(RowInLevel, level, height: 100);
    }

    /// <param name="result">The screen after a level. Its name is looked up in the configuration.</param>
    /// <returns>The strip; null if there is nothing to show.</returns>
    public static SceneObject? ShowBelowResult(SceneObject result)
    {
        if (AdRemoval.IsOwned)
            return null;
        var setting = FirebaseController.Instance.Config.StripAfterLevel;
        var wantsBanner = StripSetting.WantsWideBanner(setting, result.Name);
        var showsBanner = wantsBanner && Games.WideBanners.AreComplete;
        if (!showsBanner && !Games.HasAllPictures)
            return null;
        var existingRow = result.Find(RowBelowResult);
        if (existingRow != null)
            return existingRow;
        return showsBanner ? Spawn(WideBanner, result) : SpawnRow(RowBelowResult, result, height: 120);
    }

    private static SceneObject? Spawn(string name, SceneObject parent)
    {
        if (Templates.Load("UIScreeens/" + name) is not { } template)
            return null;
        var strip = template.Spawn(parent);
        strip.Name = name;
        strip.LocalScale = Vector3.One;
        return strip;
    }

    /// <summary>Puts a row of icons at the lower edge of its parent, as wide as that.</summary>
    private static SceneObject? SpawnRow(string name, SceneObject parent, float height)
    {
        var row = Spawn(name, parent);
        if (row == null || row.Rect is not { } rect)
            return row;
        rect.AnchorMin = Vector2.Zero;
        rect.AnchorMax = Vector2.UnitX;
        rect.Pivot = new Vector2(0.5f, 0);
        rect.OffsetMin = Vector2.Zero;
        rect.OffsetMax = new Vector2(0, height);
        return row;
    }
}
