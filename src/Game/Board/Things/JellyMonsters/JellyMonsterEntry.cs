using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Shows how a small jelly monster flies onto the board and bursts on its cell, where
/// <see cref="JellyMonsterArrivals"/> then puts the real one.
/// </summary>
public sealed class JellyMonsterEntry : BoardThing
{
    /// <summary>In front of the board and of all else that flies over it. Windows still cover it.</summary>
    private const float Depth = -99;

    internal IEnumerator<Wait> FlyIn(Cell cell, int colour, bool goesDown)
    {
        const float time = 1.5f;
        var template = Templates.Load("Prefabs/GamePlay/jelly_monster_small" + FormatNumber(colour));
        var monster = template?.Spawn(LevelController.Instance!.BoardRoot!);
        if (monster == null)
            yield break;

        monster.Position = StartOfFlight(cell, goesDown) with { Z = Depth };
        var trail = monster.GetInChildren<TrailView>(withInactive: true);
        if (trail != null)
            trail.Clear();
        var place = cell.Tile.Position;
        monster.DoMove(place.AsVector2(), time).SetEase(Ease.InCubic);
        monster.LocalScale = new Vector3(2, 2, 1);
        monster.DoScale(1, time).SetEase(Ease.Linear);
        yield return Wait.Seconds(time);

        monster.RemovePart("parent");
        SpawnEffectOver(cell, "jelly_monster_splash" + FormatNumber(colour), 1);
        PlaySound(BoardClips.Instance.JellyMonsterEntry);
        // The trail of its flight is seen a little longer.
        Destroy(monster, delay: 0.6f);
    }

    /// <summary>
    /// Monsters that will walk down fall straight from above. Those that will fly up come from an upper corner of the
    /// screen.
    /// </summary>
    private Vector3 StartOfFlight(Cell cell, bool goesDown)
    {
        const float aboveScreen = 1,
            besideScreen = 2,
            belowCorner = 1;
        if (goesDown)
            return new Vector3(cell.Tile.Position.X, UpperCorner(isLeft: false).Y + aboveScreen, 0);
        var isLeft = cell.Column < Grid.ColumnCount / 2;
        return UpperCorner(isLeft) + new Vector3(isLeft ? -besideScreen : besideScreen, -belowCorner, 0);
    }

    /// <summary>Of the screen. If the screen has no such part, this is a place that is high enough.</summary>
    private static Vector3 UpperCorner(bool isLeft)
    {
        var corner = LevelScreen.Instance!.Object.Find(isLeft ? "SafeArea/topLeft" : "SafeArea/topRight");
        return corner == null ? new Vector3(isLeft ? -2 : 2, 3, 0) : corner.Position;
    }
}
