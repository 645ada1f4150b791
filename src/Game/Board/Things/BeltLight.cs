using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A light runs along the belts below moving rows and columns, one lane after the other, for as long as the level
/// lasts. It shows the player in which direction they move, and changes nothing.
/// </summary>
public sealed partial class Conveyors
{
    private const float LightStep = 0.1f;

    /// <summary>Pictures of a belt.</summary>
    private const string Dark = "pet",
        Dawn = "petGlow1",
        Bright = "petGlow2";

    public IEnumerator<Wait> LightBelts()
    {
        while (HasBelts)
        {
            foreach (var lane in Rows)
                yield return StartRoutine(RunLight(lane));
            foreach (var lane in Columns)
                yield return StartRoutine(RunLight(lane));
        }
    }

    private IEnumerator<Wait> RunLight(Lane lane)
    {
        var goesOn = lane.Direction != 0;
        var cells = goesOn ? CellsOf(lane) : Enumerable.Reverse(CellsOf(lane));
        // Belts that point elsewhere belong to another lane, which crosses this one.
        var angle = (lane.IsRow, goesOn) switch
        {
            (true, true) => 90,
            (true, false) => 270,
            (false, true) => 0,
            (false, false) => 180,
        };
        var belts = cells.Select(cell => BeltOf(cell, angle)).ToArray();
        Show(0, Dawn);
        yield return Wait.Seconds(LightStep);
        for (var i = 0; i < belts.Length; i++)
        {
            Show(i - 1, Dark);
            Show(i, Bright);
            Show(i + 1, Dawn);
            yield return Wait.Seconds(LightStep);
        }

        yield return Wait.Seconds(LightStep);
        Show(belts.Length - 1, Dark);
        yield return Wait.Seconds(LightStep + 1);

        void Show(int place, string picture)
        {
            var belt = place >= 0 && place < belts.Length ? belts[place] : null;
            if (belt != null)
                belt.SetSprite(picture);
        }
    }

    /// <summary>Null for a hole, and for a belt at another angle. The light takes its time there, too.</summary>
    private static BoardSprite? BeltOf(Cell cell, int angle)
    {
        var box = cell.Code < CellCode.FirstCell ? null : cell.Tile.Find(Cell.TilePicture);
        return box != null && (int)MathF.Round(box.LocalAngle) == angle ? box.Get<BoardSprite>() : null;
    }
}
