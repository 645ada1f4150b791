using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows on the map's Play button how a better crown for wins in a row takes the place of the last one.
/// </summary>
public sealed class PlayButtonCrown : Component
{
    private const float ShrinkTime = 0.5f,
        GrowTime = 0.9f;

    /// <summary>The crown before and the one after, each with a part for every crown.</summary>
    public SceneObject? OldCrown,
        NewCrown;

    /// <summary>
    /// The crowns change now. The map asks this, and shows no crown of its own on the button meanwhile.
    /// </summary>
    public bool IsChanging { get; private set; }

    public IEnumerator<Wait> ChangeCrown()
    {
        var (trophies, map) = (TrophyTournamentManager.Instance, MapScreen.Instance);
        if (map == null)
            yield break;
        if (trophies.HasCrownChanged() && OldCrown != null && NewCrown != null)
        {
            IsChanging = true;
            map.HideCrown();
            ShowOne(OldCrown, trophies.ShownCrown);
            ShowOne(NewCrown, trophies.CurrentCrown);
            (OldCrown.LocalScale, NewCrown.LocalScale) = (Vector3.One, Vector3.Zero);
            OldCrown.DoScale(0, ShrinkTime).SetEase(Ease.InBack);
            yield return Wait.Seconds(ShrinkTime);
            NewCrown.DoScale(1, GrowTime).SetEase(Ease.OutElastic);
            yield return Wait.Seconds(GrowTime);
            EndChange();
        }

        map.ShowCrownOnPlayButton(true);
    }

    /// <summary>The map may have been left while the crowns changed.</summary>
    protected override void OnDisable() => EndChange();

    private void EndChange()
    {
        IsChanging = false;
        ShowOne(OldCrown, 0);
        ShowOne(NewCrown, 0);
    }

    /// <param name="crown">1 to 3; 0 shows none.</param>
    private static void ShowOne(SceneObject? crowns, int crown)
    {
        if (crowns == null)
            return;
        foreach (var part in crowns.Children)
            part.SetActive(part.Name == crown.ToString(CultureInfo.InvariantCulture));
    }
}

/// <summary>
/// Shows before a level which crown for wins in a row will put its powers on the board; nothing if none will.
/// </summary>
public sealed class LevelCrownImage : Component
{
    public ImageView? CrownImage;

    [Names(NameOf.Picture)]
    public string BronzePicture = "",
        SilverPicture = "",
        GoldPicture = "";

    protected override void OnEnable()
    {
        if (CrownImage == null)
            return;
        var trophies = TrophyTournamentManager.Instance;
        CrownImage.Enabled = trophies.DoesCrownPay;
        CrownImage.Sprite = trophies.CurrentCrown switch
        {
            3 => GoldPicture,
            2 => SilverPicture,
            _ => BronzePicture,
        };
    }
}

/// <summary>
/// Shows beside the board the crown that the map has shown last. No template of this edition holds it.
/// </summary>
public sealed class CrownOnBoard : Component
{
    public SceneObject? TrophyObject;

    /// <summary>Bronze, silver, gold.</summary>
    [Names(NameOf.Picture)]
    public List<string> Pictures = [];

    protected override void OnEnable()
    {
        if (TrophyObject == null || Pictures.Count < 3)
            return;
        TrophyObject.Require<SpriteView>().Sprite = Pictures[
            Math.Max(TrophyTournamentManager.Instance.ShownCrown, 1) - 1
        ];
    }
}
