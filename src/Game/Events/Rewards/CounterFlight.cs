using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Lets a copy of a reward's picture fly from the row of rewards to one of the player's counters.</summary>
internal static class CounterFlight
{
    /// <param name="window">Plays the sound.</param>
    /// <param name="reward">The reward's icon in a <see cref="RewardStrip"/>.</param>
    /// <param name="target">The icon beside the counter.</param>
    /// <param name="time">Seconds.</param>
    /// <param name="sound">Heard as it arrives.</param>
    internal static void Start(SceneObject window, SceneObject reward, SceneObject target, float time, string sound)
    {
        const float sizeAtEnd = 0.5f;
        var picture = reward.Require("Image/Image").Copy(target.Parent, active: true);
        picture.Position = reward.Position;
        picture.Add<SortingGroup>().SortingOrder = 1;
        picture.DoScale(sizeAtEnd, time).SetEase(Ease.Linear);
        picture
            .DoMove(target.Position, time)
            .SetEase(Ease.Linear)
            .OnComplete(() =>
            {
                window.PlaySound(sound);
                ParticleSpawner.SpawnInFrontOf(target, "count increase gift event");
                EngineObject.Destroy(picture);
            });
    }
}
