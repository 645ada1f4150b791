/*
 * Keeps the pin's crown in step with the stored wins in a row. ShowCrown puts it on at full size
 * at once, while UpdateCrown animates a first crown or a change of look; both take it off at zero
 * wins. UpdateCrown knows a first crown by ShownWins still being 0, so it has to run before that
 * number is raised.
 */
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The crown for wins in a row that the pin wears.</summary>
public sealed partial class PlayerPin
{
    private const string CrownPath = "Content/MovingTrophy";
    private const float CrownScale = 0.8f, ShrinkTime = 0.15f, GrowTime = 0.2f;

    private static TrophyTournamentManager Trophies => TrophyTournamentManager.Instance;

    /// <summary>
    /// Gives 0 while no crowns can be won, whatever is stored, so the crown then comes off.
    /// </summary>
    private static int Wins => TrophyTournamentManager.CanWinCrowns ? Trophies.GetWins() : 0;

    public void ShowCrown()
    {
        if (Wins == 0) Object.RemovePart(CrownPath);
        // The first one of a row grows when the map tells of it.
        else if (UserProfile.PlayedEventName.Length == 0 && Trophies.ShownWins > 0 && Object.Find(CrownPath) == null) MakeCrown(CrownScale);
    }

    /// <summary>The row has grown or ended with the last level.</summary>
    public void UpdateCrown()
    {
        var (shown, stored) = (Trophies.ShownWins, Wins);
        if (stored == 0)
        {
            Object.RemovePart(CrownPath);
            return;
        }

        if (stored < 0) return;
        if (Object.Find(CrownPath) is not { } crown)
        {
            // With 0 wins shown and 1 stored, the crown starts at scale 0 and grows; with 1 shown,
            // a missing crown is left to ShowCrown.
            if (shown < 1 && MakeCrown(0) is { } first) Grow(first);
        }
        else if (!crown.Require($"{CurrentLook}").ActiveSelf)
            crown.DoScale(0, ShrinkTime).SetEase(Ease.Linear).OnComplete(() =>
            {
                // Swaps the looks only at scale 0, where the change can't be seen.
                for (var look = 1; look <= 3; look++) crown.ShowPart($"{look}", look == CurrentLook);
                Grow(crown);
            });
    }

    private static int CurrentLook => Trophies.GetCrown(true);

    private SceneObject? MakeCrown(float scale)
    {
        var crown = ScreenStack.Instance.SpawnTemplate("Prefabs/MovingTrophy", true);
        if (crown == null) return null;
        crown.SetParent(Object.Find("Content") is { } content ? content : Object, false);
        crown.AnchoredPosition3 = Vector3.Zero;
        crown.LocalScale = new Vector3(scale);
        crown.ShowPart($"{CurrentLook}", true);
        crown.SetActive(true);
        return crown;
    }

    private static void Grow(SceneObject crown) => crown.DoScale(CrownScale, GrowTime).SetEase(Ease.OutBack).OnStart(() =>
    {
        // If the pool gives no glitter, the crown still grows.
        if (ParticleSpawner.ParticlePool.Spawn("crown_unlock") is not { } glitter) return;
        glitter.SetParent(crown, false);
        glitter.LocalPosition = new Vector3(crown.Require($"{CurrentLook}").AnchoredPosition, -5);
    });
}
