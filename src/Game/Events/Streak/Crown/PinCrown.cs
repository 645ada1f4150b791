using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The pin that marks the player's level on the road wears the crown for wins in a row.</summary>
public sealed class PinCrown : Component
{
    /// <summary>Where the crown hangs, in the template Map/MovingObject, and the crown once it is there.</summary>
    private const string CrownParent = "Content",
        CrownPath = CrownParent + "/MovingTrophy";

    private const float CrownScale = 0.8f,
        ShrinkTime = 0.15f,
        GrowTime = 0.2f;

    private static TrophyTournamentManager Trophies => TrophyTournamentManager.Instance;

    private static bool IsOnRoad => UserProfile.PlayedEventName.Length == 0;

    /// <summary>The player has just won their first crown, and the map has not told of it yet.</summary>
    private static bool IsFirstCrownNew => Trophies.Streak.ShownWins == 0;

    /// <summary>The part of the template that shows the player's present crown.</summary>
    private static string CurrentPart => Trophies.CurrentCrown.PartName();

    protected override void OnEnable() => Refresh();

    /// <summary>
    /// Shows at once whether the player has a crown, on the road only. The first one is missing until
    /// <see cref="ShowChange"/> lets it grow.
    /// </summary>
    public void Refresh()
    {
        if (!Trophies.HasActiveCrown)
            TakeOff();
        else if (IsOnRoad && !IsFirstCrownNew && Object.Find(CrownPath) == null)
            MakeCrown(CrownScale);
    }

    /// <summary>
    /// Shows what the last level has changed: the first crown grows, a better one takes the place of the last, or the
    /// crown is gone.
    /// </summary>
    public void ShowChange()
    {
        if (!Trophies.HasActiveCrown)
            TakeOff();
        else if (Object.Find(CrownPath) is not { } crown)
            GrowMissingCrown();
        else if (!crown.Require(CurrentPart).ActiveSelf)
            ChangeCrown(crown);
    }

    private void TakeOff() => Object.RemovePart(CrownPath);

    private void GrowMissingCrown()
    {
        // On the map of an event the pin goes without a crown that the player had before.
        var isWornHere = IsOnRoad || IsFirstCrownNew;
        if (isWornHere && MakeCrown(scale: 0) is { } crown)
            Grow(crown);
    }

    /// <summary>The crown shrinks, and grows again as a better one.</summary>
    private static void ChangeCrown(SceneObject crown) =>
        crown
            .DoScale(0, ShrinkTime)
            .SetEase(Ease.Linear)
            .OnComplete(() =>
            {
                foreach (var kind in (CrownKind[])[CrownKind.Bronze, CrownKind.Silver, CrownKind.Gold])
                    crown.ShowPart(kind.PartName(), kind == Trophies.CurrentCrown);
                Grow(crown);
            });

    private SceneObject? MakeCrown(float scale)
    {
        var crown = TemplateParts.Spawn("Prefabs/MovingTrophy");
        if (crown == null)
            return null;
        crown.SetParent(Object.Require(CrownParent), keepWorldTransform: false);
        crown.AnchoredPosition3 = Vector3.Zero;
        crown.LocalScale = new Vector3(scale);
        crown.ShowPart(CurrentPart, true);
        crown.SetActive(true);
        return crown;
    }

    private static void Grow(SceneObject crown) =>
        crown
            .DoScale(CrownScale, GrowTime)
            .SetEase(Ease.OutBack)
            .OnStart(() =>
            {
                const float depth = -5;
                if (ParticleSpawner.ParticlePool.Spawn("crown_unlock") is not { } glitter)
                    return;
                glitter.SetParent(crown, keepWorldTransform: false);
                glitter.LocalPosition = new Vector3(crown.Require(CurrentPart).AnchoredPosition, depth);
            });
}
