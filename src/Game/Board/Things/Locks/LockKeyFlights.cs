using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Shows how keys fly into <see cref="Locks"/>, and lowers the number that players see on a lock when its key lands.
/// The lock itself has counted the key by then.
/// </summary>
public sealed class LockKeyFlights : BoardThing
{
    private readonly PendingFlights flyingKeys = new();

    /// <param name="key">A copy, which flies in place of the piece.</param>
    internal void Send(SceneObject key, SceneObject target)
    {
        var number = target.Find(CountPart);
        flyingKeys.Add(key);
        GoalFlights.FlyTo(key, target, () => Land(key, number));
    }

    internal IEnumerator<Wait> WaitUntilLanded() => flyingKeys.WaitUntilLanded();

    /// <param name="number">Of the lock. It may have gone meanwhile.</param>
    private void Land(SceneObject key, SceneObject? number)
    {
        flyingKeys.Land(key);
        if (number != null)
        {
            TriggerAnimation(number.Parent, Locks.FigureName, "hit");
            PlaySound(GetSound(Locks.Sounds, "key_in_bag"));
            LowerNumber(number);
        }

        ParticleSpawner.ParticlePool.Despawn(key);
    }

    /// <summary>With the last key, the number disappears.</summary>
    private static void LowerNumber(SceneObject number)
    {
        var text = number.Require<TextView>();
        var left = text.Text.ToIntOrDefault(0) - 1;
        if (left > 0)
            text.Text = FormatNumber(left);
        else
            Destroy(number);
    }
}
