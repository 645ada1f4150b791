using Pelloria.Engine;
using static Pelloria.Game.Conveyors;

namespace Pelloria.Game;

/// <summary>
/// A light runs along the belts below moving rows and columns, one lane after the other, for as long as the level
/// lasts. It shows the player in which direction they move, and changes nothing.
/// </summary>
public sealed class BeltLight : BoardThing
{
    /// <summary>Seconds that the light stays on each cell.</summary>
    private const float TimeOnCell = 0.1f;

    /// <summary>Pictures of a belt: the light is on the cell, on the one beside it, or elsewhere.</summary>
    private const string Bright = "petGlow2",
        Dim = "petGlow1",
        Dark = "pet";

    public IEnumerator<Wait> RunForever()
    {
        while (Board.Conveyors.IsInLevel)
        {
            foreach (var lane in Board.Conveyors.Rows)
                yield return StartRoutine(RunAlong(lane));
            foreach (var lane in Board.Conveyors.Columns)
                yield return StartRoutine(RunAlong(lane));
        }
    }

    private IEnumerator<Wait> RunAlong(Lane lane)
    {
        const float pauseBetweenLanes = 1;
        var belts = BeltsOf(lane);
        Show(0, Dim);
        yield return Wait.Seconds(TimeOnCell);
        for (var i = 0; i < belts.Length; i++)
        {
            Show(i - 1, Dark);
            Show(i, Bright);
            Show(i + 1, Dim);
            yield return Wait.Seconds(TimeOnCell);
        }

        yield return Wait.Seconds(TimeOnCell);
        Show(belts.Length - 1, Dark);
        yield return Wait.Seconds(TimeOnCell + pauseBetweenLanes);

        void Show(int place, string picture)
        {
            var belt = place >= 0 && place < belts.Length ? belts[place] : null;
            if (belt != null)
                belt.SetSprite(picture);
        }
    }

    /// <summary>The belts of a lane, in the direction in which it moves.</summary>
    private BoardSprite?[] BeltsOf(Lane lane)
    {
        var cells = Board.Conveyors.CellsOf(lane);
        if (!lane.RunsForward)
            cells = [.. Enumerable.Reverse(cells)];
        var angle = (lane.IsRow, lane.RunsForward) switch
        {
            (true, true) => 90,
            (true, false) => 270,
            (false, true) => 0,
            (false, false) => 180,
        };
        return [.. cells.Select(cell => BeltOf(cell, angle))];
    }

    /// <summary>
    /// Null for a hole, and for a belt at another angle: that one belongs to a lane which crosses this one. The light
    /// takes its time there, too.
    /// </summary>
    private static BoardSprite? BeltOf(Cell cell, int angle)
    {
        var belt = cell.IsHole ? null : cell.Tile.Find(Cell.TilePicture);
        return belt != null && (int)MathF.Round(belt.LocalAngle) == angle ? belt.Get<BoardSprite>() : null;
    }
}
