using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Keys are matched like sweets. Each cleared key flies to a lock of its colour (<see cref="Locks"/>).
/// </summary>
public sealed class LockKeys : BoardThing
{
    // Stars follow from this: "LevelWorkshop --tune" finds them anew.
    private const int PointsForKey = 500;

    internal void Make(SceneObject key, int colour)
    {
        Recolour(key, colour);
        SetPicture(key, key.PlainName() + "_key");
        key.SetKind(PieceKind.Key);
    }

    private void Clear(PieceHit hit)
    {
        AddPoints(PointsForKey);
        // Where the level asks for cages, a key is seen to fly to their goal, too. It counts for nothing there.
        if (IsOrdered(OrderId.Cage))
            SendToCageGoal(hit);
        SendToLock(hit);
        ClearCell(hit.Cell, hit.Piece);
    }

    private void SendToCageGoal(PieceHit hit)
    {
        var target = IconOf(OrderId.Cage);
        if (target == null || SpawnCopy(hit) is not { } key)
            return;
        GoalFlights.FlyTo(key, target, () =>
        {
            GoalArrivals.PulseGoalIcon(target);
            ParticleSpawner.ParticlePool.Despawn(key);
        });
    }

    private void SendToLock(PieceHit hit)
    {
        if (Board.Locks.FindLockFor(hit.Piece) is { } target)
            Board.Locks.UseKey(target, SpawnCopy(hit));
    }

    /// <summary>A copy that flies in place of the key. It grows, and shrinks on the second half of its way.</summary>
    private static SceneObject? SpawnCopy(PieceHit hit)
    {
        const float halfOfFlight = 0.25f;
        if (SweetCopies.ReplacePiece(hit, "_key") is not { } key)
            return null;
        key.DoScale(1.25f, halfOfFlight)
            .SetEase(Ease.Linear)
            .OnComplete(() => key.DoScale(0.5f, halfOfFlight).SetEase(Ease.Linear));
        return key;
    }

    // ---- Their rules, for the board and its levels ----

    internal static ThingRules Rules => new(Sweet | ClearedByAll | NeverSpecial | RocketObstacle | BlocksFrogs)
    {
        Hit = AtOnce((board, hit) => board.LockKeys.Clear(hit)),
        Forms =
        [
            new(LevelId.Keys, "Candy_{c}_key", at => at.Board.LockKeys.Make(at.Piece, at.Colour))
            {
                HasColours = true,
                FixesColour = true,
                FromTop = [FromTopKind.Group(FromTopId.Keys)],
            },
        ],
    };
}
