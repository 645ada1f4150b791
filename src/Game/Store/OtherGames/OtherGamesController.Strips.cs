using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Hangs strips with other games under a screen.</summary>
public sealed partial class OtherGamesController
{
    private const string WideStrip = "HouseAdsLandscape", LevelStrip = "HouseAds", WonStrip = "HouseAds_Levelcomplete";

    public void ShowStripInLevel(SceneObject parent)
    {
        if (AreAdsRemoved) return;
        if (FirebaseController.Instance.Config.spotad_housead_type_gameplay != 0 && HasWideIcons) Hang(WideStrip, parent);
        else if (HasAllPictures) HangBelow(LevelStrip, parent, 100);
    }

    public SceneObject? ShowStripBelowResult(SceneObject parent)
    {
        if (AreAdsRemoved) return null;
        var isWide = StripOf(FirebaseController.Instance.Config.spotad_housead_type_popup, parent.Name) != 0 && HasWideIcons;
        if (!isWide && !HasAllPictures) return null;
        if (parent.Find(WonStrip) is { } there && there != null) return there;
        return isWide ? Hang(WideStrip, parent) : HangBelow(WonStrip, parent, 120);
    }

    /// <summary>"1" holds for all screens, "2;" too; "LevelFail_1,LevelComplete_2;" for those it names.</summary>
    public static int StripOf(string value, string screen)
    {
        var end = value.IndexOf(';');
        if (end < 0) return value.Length == 1 ? value.ToIntOrDefault(0) : 0;
        var named = value[..end].Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries).Select(item => item.Split('_'))
            .LastOrDefault(parts => parts.Length > 1 && parts[1].Length > 0 && string.Equals(parts[0].Trim(), screen.Trim(), StringComparison.OrdinalIgnoreCase));
        return (named?[1] ?? value[..end]).ToIntOrDefault(0);
    }

    private static SceneObject? Hang(string strip, SceneObject parent)
    {
        if (Templates.Load("UIScreeens/" + strip) is not { } template) return null;
        var made = template.Spawn(parent);
        made.Name = strip;
        made.LocalScale = Vector3.One;
        return made;
    }

    private static SceneObject? HangBelow(string strip, SceneObject parent, float height)
    {
        var made = Hang(strip, parent);
        if (made == null || made.Rect is not { } rect) return made;
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (Vector2.Zero, Vector2.UnitX, new Vector2(0.5f, 0));
        (rect.OffsetMin, rect.OffsetMax) = (Vector2.Zero, new Vector2(0, height));
        return made;
    }
}
