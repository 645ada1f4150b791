using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Shows a blast along a row or column: two rockets fly from its first cell over the edges of the board. They are
/// only seen: <see cref="LineBlast"/> hits the cells.
/// </summary>
public sealed class BlastRockets : BoardPart
{
    /// <summary>The way of a rocket over the edge of the board.</summary>
    /// <param name="EndX">Where it vanishes, in the world; null if it flies up or down.</param>
    /// <param name="EndY">The same for its height; null if it flies to a side.</param>
    private readonly record struct RocketRoute(float? EndX, float? EndY, float Angle);

    /// <summary>From the middle of the board to places that no screen shows any more.</summary>
    private const float BeyondTop = 15,
        BeyondSide = 12;

    private static readonly RocketRoute Up = new(EndX: null, EndY: BeyondTop, Angle: 0);
    private static readonly RocketRoute Down = new(EndX: null, EndY: -BeyondTop, Angle: 180);
    private static readonly RocketRoute Right = new(EndX: BeyondSide, EndY: null, Angle: -90);
    private static readonly RocketRoute Left = new(EndX: -BeyondSide, EndY: null, Angle: 90);

    /// <summary>Columns and rows along which rockets fly in this cascade step already.</summary>
    [PerStep]
    private List<int> columnsWithRockets = [],
        rowsWithRockets = [];

    /// <summary>The colour in which a blast from this cell is seen. If the cell has none, chance picks one.</summary>
    internal static int ColourAt(Cell cell) =>
        cell.Piece != null && cell.Piece.Colour() is > 0 and var colour
            ? colour
            : Chance.Pick(Board.Instance!.ColourBag.Colours);

    internal void FireAlongColumn(Cell from, int colour)
    {
        if (!columnsWithRockets.AddOnce(from.Column))
            return;
        FireRocket(from, Up, colour);
        FireRocket(from, Down, colour);
    }

    internal void FireAlongRow(Cell from, int colour)
    {
        if (!rowsWithRockets.AddOnce(from.Row))
            return;
        FireRocket(from, Right, colour);
        FireRocket(from, Left, colour);
    }

    private static void FireRocket(Cell from, RocketRoute way, int colour)
    {
        // Sweets leave at this pace: EarlyHiddenSweets.FollowBlast. Dimming.DimForCombination waits for it.
        const float speed = 7;
        var template = "Rocket_" + FormatNumber(colour);
        var place = from.Tile.Position with { Z = EffectDepth };
        var rocket = ParticleSpawner.ParticlePool.Spawn(template, position: place, angle: way.Angle);
        if (rocket == null)
            return;
        ClearOldTrail(rocket);

        var start = rocket.Position;
        var end = start with { X = way.EndX ?? start.X, Y = way.EndY ?? start.Y };
        // Fast at first, so that it stays ahead of what falls into its line.
        rocket
            .DoMove(end, Vector3.Distance(start, end) / speed)
            .SetEase(Ease.OutQuad)
            .OnComplete(() => ParticleSpawner.ParticlePool.Despawn(rocket));
    }

    /// <summary>The rocket has flown before. Its old trail would lead across the board to the new start.</summary>
    private static void ClearOldTrail(SceneObject rocket)
    {
        var trail = rocket.Find("root");
        var ribbon = trail == null ? null : trail.Get<TrailView>();
        if (ribbon != null)
            ribbon.Clear();
    }
}
