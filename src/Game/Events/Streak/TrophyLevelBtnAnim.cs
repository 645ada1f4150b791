using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>On the Play button the crown of a grown row of wins takes the place of the last one.</summary>
public sealed class TrophyLevelBtnAnim : Component
{
    private const float ShrinkTime = 0.5f, GrowTime = 0.9f;

    /// <summary>The crown before and the one after, each with a part for every crown.</summary>
    public SceneObject? FirstPart, SecondPart;

    public IEnumerator<Wait> TrophyAnimStart()
    {
        var (trophies, map) = (TrophyTournamentManager.Instance, EpisodeScreen.instance);
        if (map == null) yield break;
        if (trophies.isTrophyChange() && FirstPart != null && SecondPart != null)
        {
            map.DisableTrophyImage();
            ShowOne(FirstPart, trophies.GetCurrentTrophyNO(false));
            ShowOne(SecondPart, trophies.GetCurrentTrophyNO(true));
            (FirstPart.LocalScale, SecondPart.LocalScale) = (Vector3.One, Vector3.Zero);
            FirstPart.DoScale(0, ShrinkTime).SetEase(Ease.InBack);
            yield return Wait.Seconds(ShrinkTime);
            SecondPart.DoScale(1, GrowTime).SetEase(Ease.OutElastic);
            yield return Wait.Seconds(GrowTime);
            map.isTrophyBtnAnimStart = false;
            ShowOne(FirstPart, 0);
            ShowOne(SecondPart, 0);
        }

        map.SetTrophyOnPlayButton(true);
    }

    /// <summary>The map was left meanwhile.</summary>
    protected override void OnDisable()
    {
        if (EpisodeScreen.instance != null) EpisodeScreen.instance.isTrophyBtnAnimStart = false;
        ShowOne(FirstPart, 0);
        ShowOne(SecondPart, 0);
    }

    private static void ShowOne(SceneObject? crowns, int crown)
    {
        if (crowns == null) return;
        foreach (var part in crowns.Children) part.SetActive(part.Name == crown.ToString(CultureInfo.InvariantCulture));
    }
}

/// <summary>The crown that pays at the level about to be played; without one nothing is shown.</summary>
public sealed class ManagerTropyImage : Component
{
    public ImageView? imgToSet;

    [Names(NameOf.Picture)]
    public string trophy_bronze = "", trophy_silver = "", trophy_gold = "";

    protected override void OnEnable()
    {
        if (imgToSet == null) return;
        var trophies = TrophyTournamentManager.Instance;
        imgToSet.Enabled = trophies.DoesCrownPay;
        imgToSet.Sprite = trophies.GetCurrentTrophyNO(true) switch { 3 => trophy_gold, 2 => trophy_silver, _ => trophy_bronze };
    }
}

/// <summary>The crown of the row of wins as the player has last seen it, on the board. No template of this edition holds it.</summary>
public sealed class TrophySwitch : Component
{
    public SceneObject? TrophyObject;

    /// <summary>Bronze, silver, gold.</summary>
    [Names(NameOf.Picture)]
    public List<string> trophys = [];

    protected override void OnEnable()
    {
        if (TrophyObject == null || trophys.Count < 3) return;
        TrophyObject.Require<SpriteView>().Sprite = trophys[TrophyTournamentManager.Instance.TrophyStatusCount switch { < 3 => 0, < 5 => 1, _ => 2 }];
    }
}
