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

    /// <summary>
    /// Whether the button shows the crown for this many wins. It does if the next level of the road will have the
    /// crown's powers.
    /// </summary>
    internal static bool IsShownFor(int wins) =>
        wins > 0
        && TrophyTournamentManager.CanWinCrowns
        && UserProfile.PlayedEventName.Length == 0
        && UserProfile.LastUnlockedLevel > TrophyTournamentManager.Instance.Streak.LastCountedLevel;

    public IEnumerator<Wait> ChangeCrown()
    {
        var (trophies, map) = (TrophyTournamentManager.Instance, MapScreen.Instance);
        if (map == null)
            yield break;
        if (trophies.HasCrownChanged() && OldCrown != null && NewCrown != null)
        {
            IsChanging = true;
            map.PlayButton.HideCrown();
            OldCrown.ShowCrown(trophies.ShownCrown);
            NewCrown.ShowCrown(trophies.CurrentCrown);
            (OldCrown.LocalScale, NewCrown.LocalScale) = (Vector3.One, Vector3.Zero);
            OldCrown.DoScale(0, ShrinkTime).SetEase(Ease.InBack);
            yield return Wait.Seconds(ShrinkTime);
            NewCrown.DoScale(1, GrowTime).SetEase(Ease.OutElastic);
            yield return Wait.Seconds(GrowTime);
            EndChange();
        }

        map.PlayButton.ShowCrown(trophies.Streak.Wins);
    }

    /// <summary>The map may have been left while the crowns changed.</summary>
    protected override void OnDisable() => EndChange();

    private void EndChange()
    {
        IsChanging = false;
        if (OldCrown != null)
            OldCrown.ShowCrown(CrownKind.None);
        if (NewCrown != null)
            NewCrown.ShowCrown(CrownKind.None);
    }
}
