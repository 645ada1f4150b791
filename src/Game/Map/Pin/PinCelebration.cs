using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Celebrates a level that has just opened: particles burst over it, and its number appears.</summary>
public sealed class PinCelebration : Component
{
    /// <summary>How far above a level of the road the particles burst.</summary>
    private const float BurstHeight = 70;

    /// <summary>Seconds until the celebration of a level of the road is over.</summary>
    private const float RoadTime = 2;

    /// <summary>Seconds of the burst in an event. The window of the level would hide it.</summary>
    private const float EventBurstTime = 0.6f;

    public SceneObject? Particles;

    private static MapController? Map => MapController.Instance;

    /// <summary>Otherwise the particles would burst once more when the map is shown again.</summary>
    protected override void OnDisable()
    {
        if (Particles != null)
            Particles.SetActive(false);
    }

    /// <summary>
    /// The ground on which the pin stands decides how: on the road's pin this may still run when the player has just
    /// gone to an event.
    /// </summary>
    public IEnumerator<Wait> Celebrate(SceneObject? level) =>
        Object.GetInParents<MapRoad>() == null ? CelebrateInEvent(level) : CelebrateOnRoad(level);

    private IEnumerator<Wait> CelebrateOnRoad(SceneObject? level)
    {
        if (Particles != null)
        {
            BurstOver(level, Particles);
            Particles.LocalPosition += new Vector3(0, BurstHeight, 0);
        }

        if (level != null)
            level.ShowPart("txt-level", true);
        yield return Wait.Seconds(RoadTime);
    }

    /// <summary>For a level of a tournament, whose map is drawn anew first, or of a season.</summary>
    internal IEnumerator<Wait> CelebrateInEvent(SceneObject? level)
    {
        // The new level gets the colour of the current one, and the won level that of those before.
        if (Map!.ShowsTournament)
            Map.Object.Require<EventLevelPainter>().Draw();
        if (level != null)
            EventLevelButton.Show(level);
        yield return Wait.Seconds(TournamentPin.TimeToSeeLevel);
        if (Particles == null)
            yield break;
        BurstOver(level, Particles);
        yield return Wait.Seconds(EventBurstTime);
    }

    private static void BurstOver(SceneObject? level, SceneObject particles)
    {
        if (level != null)
            particles.Position = level.Position with { Z = 0 };
        // They burst as they are switched on.
        particles.SetActive(false);
        particles.SetActive(true);
    }
}
