using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>On the Play button the crown of a grown row of wins takes the place of the last one.</summary>
public sealed class PlayButtonCrown : Component
{
    private const float ShrinkTime = 0.5f, GrowTime = 0.9f;

    /// <summary>The crown before and the one after, each with a part for every crown.</summary>
    public SceneObject? OldCrown, NewCrown;

    /// <summary>Meanwhile the play button shows no crown of its own.</summary>
    public bool IsChanging { get; private set; }

    public IEnumerator<Wait> ChangeCrown()
    {
        var (trophies, map) = (TrophyTournamentManager.Instance, MapScreen.Instance);
        if (map == null) yield break;
        if (trophies.HasCrownChanged() && OldCrown != null && NewCrown != null)
        {
            IsChanging = true;
            map.HideCrown();
            ShowOne(OldCrown, trophies.GetCrown(false));
            ShowOne(NewCrown, trophies.GetCrown(true));
            (OldCrown.LocalScale, NewCrown.LocalScale) = (Vector3.One, Vector3.Zero);
            OldCrown.DoScale(0, ShrinkTime).SetEase(Ease.InBack);
            yield return Wait.Seconds(ShrinkTime);
            NewCrown.DoScale(1, GrowTime).SetEase(Ease.OutElastic);
            yield return Wait.Seconds(GrowTime);
            IsChanging = false;
            ShowOne(OldCrown, 0);
            ShowOne(NewCrown, 0);
        }

        map.ShowCrownOnPlayButton(true);
    }

    /// <summary>The map was left meanwhile.</summary>
    protected override void OnDisable()
    {
        IsChanging = false;
        ShowOne(OldCrown, 0);
        ShowOne(NewCrown, 0);
    }

    private static void ShowOne(SceneObject? crowns, int crown)
    {
        if (crowns == null) return;
        foreach (var part in crowns.Children) part.SetActive(part.Name == crown.ToString(CultureInfo.InvariantCulture));
    }
}

/// <summary>The crown that pays at the level about to be played; without one nothing is shown.</summary>
public sealed class LevelCrownImage : Component
{
    public ImageView? CrownImage;

    [Names(NameOf.Picture)]
    public string BronzePicture = "", SilverPicture = "", GoldPicture = "";

    protected override void OnEnable()
    {
        if (CrownImage == null) return;
        var trophies = TrophyTournamentManager.Instance;
        CrownImage.Enabled = trophies.DoesCrownPay;
        CrownImage.Sprite = trophies.GetCrown(true) switch { 3 => GoldPicture, 2 => SilverPicture, _ => BronzePicture };
    }
}

/// <summary>The crown of the row of wins as the player has last seen it, on the board. No template of this edition holds it.</summary>
public sealed class CrownOnBoard : Component
{
    public SceneObject? TrophyObject;

    /// <summary>Bronze, silver, gold.</summary>
    [Names(NameOf.Picture)]
    public List<string> Pictures = [];

    protected override void OnEnable()
    {
        if (TrophyObject == null || Pictures.Count < 3) return;
        TrophyObject.Require<SpriteView>().Sprite = Pictures[TrophyTournamentManager.Instance.ShownWins switch { < 3 => 0, < 5 => 1, _ => 2 }];
    }
}
