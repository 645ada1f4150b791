using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>The hammer power strikes one cell: what covers it, or what stands on it.</summary>
public sealed class Hammer : BoardPart
{
    /// <summary>What the hammer or the swap power clears is worth so many times its points.</summary>
    internal const int PointsFactor = 5;

    /// <summary>The quickest swing, in which the hammer's animation plays at its own speed.</summary>
    private const float QuickSwing = 0.6f;

    private const float ReactionTime = 0.3f;

    /// <summary>How far above the middle of its cell the hammer strikes.</summary>
    private const float AboveMiddle = 0.1f;

    /// <summary>What does something of its own when the hammer strikes: see <see cref="PlayReaction"/>.</summary>
    private static readonly KindSet ReactsToHammer = new(
        PieceKind.Butterfly,
        PieceKind.IceBag,
        PieceKind.ColourGenerator,
        PieceKind.Flower,
        PieceKind.CookieDoll
    );

    /// <summary>What the player sees the hammer strike.</summary>
    private enum Struck
    {
        Cover,

        /// <summary>A sweet, or anything else that bursts with the blow.</summary>
        Sweet,

        /// <summary>One of <see cref="ReactsToHammer"/>.</summary>
        ReactingThing,
    }

    private static Struck FindStruck(Cell cell)
    {
        if (cell.Piece == null || !IsOpen(cell))
            return Struck.Cover;
        return ReactsToHammer.Has(cell.Piece.Kind()) ? Struck.ReactingThing : Struck.Sweet;
    }

    /// <param name="cell">One that <see cref="HammerTargets"/> fits.</param>
    internal IEnumerator<Wait> Strike(Cell cell)
    {
        var struck = FindStruck(cell);
        // A sweet bursts at the end of a slow swing. What reacts is struck quickly, and has the rest of that time for
        // its reaction.
        var swingTime = struck == Struck.Sweet ? QuickSwing + ReactionTime : QuickSwing;
        var place = cell.Tile.Position with { Y = cell.Tile.Position.Y + AboveMiddle, Z = -1 };
        // Until the move ends.
        Board.Score.SetMultiplier(PointsFactor);
        SwingHammer(cell, place, swingTime);
        yield return Wait.Seconds(swingTime);

        // From here on, IsOpen is asked anew each time: the cover of the cell may change with the blow or a reaction.
        ShowBlow(place);
        if (cell.Code != CellCode.ChocolateFactory)
            Board.SpreadJams.StopSpreadFrom(cell);
        if (IsOpen(cell))
            MarkChanged(cell);
        if (struck == Struck.ReactingThing)
        {
            yield return StartRoutine(PlayReaction(cell));
            yield return Wait.Seconds(ReactionTime);
        }

        if (IsOpen(cell))
            StrikePiece(cell);
        else if (cell.Code == CellCode.UnderLargeThing)
            StrikeSlots(cell);
        // For covers and jelly. If HitAndQueue has hit the cell already, this does nothing.
        Board.HitCell(cell, HitCause.Hammer);
    }

    /// <summary>Nothing but a cloud covers what stands there.</summary>
    private static bool IsOpen(Cell cell) => cell.IsPlayable || CellCode.IsCloud(cell.Code);

    /// <param name="swingTime">Seconds until the blow.</param>
    private void SwingHammer(Cell cell, Vector3 place, float swingTime)
    {
        const float timeAfterBlow = 0.6f,
            heightOfSwing = 0.9f;
        var hammer = ParticleSpawner.ParticlePool.Spawn("hammer_animation", position: place);
        if (hammer == null)
            return;
        // Upright, there is no room beside the last column: there it swings from the left.
        var isMirrored = IsPortrait && cell.Column == Grid.ColumnCount - 1;
        hammer.LocalScale = new Vector3(isMirrored ? -1 : 1, 1, 1);
        // Wide windows have no room above the top row of a high board: there it swings from the right.
        var hasRoomAbove = place.Y + heightOfSwing * hammer.WorldScale.Y < Stage.Current.View.Top;
        hammer.LocalAngle = hasRoomAbove ? 0 : -90;
        hammer.Require("hammer").Require<FrameAnimation>().Speed = QuickSwing / swingTime;
        ParticleSpawner.ParticlePool.Despawn(hammer, swingTime + timeAfterBlow);
    }

    private void ShowBlow(Vector3 place)
    {
        var flash = ParticleSpawner.ParticlePool.Spawn("hammer strike", position: place);
        if (flash != null)
            flash.SetLayer(FlightLayer, withChildren: true);
        PlaySound(BoardClips.Instance.HammerBlow);
    }

    private IEnumerator<Wait> PlayReaction(Cell cell)
    {
        const float timeToSeeBurst = 0.15f;

        var piece = cell.Piece!;
        if (!piece.IsKind(PieceKind.CookieDoll))
        {
            Board.DirectStrikes.Strike(cell);
            yield break;
        }

        ParticleSpawner.ParticlePool.Spawn("cream man blst", position: piece.Position - Vector3.UnitZ);
        yield return Wait.Seconds(timeToSeeBurst);
        StartRoutine(Board.CookieDolls.Collect(piece));
    }

    private void StrikePiece(Cell cell)
    {
        if (HoldsKind(cell, PieceKind.Honeycomb))
            Board.Honeycombs.ReduceNeed(cell);
        else if (HoldsKind(cell, PieceKind.CollectorJar))
            Board.CollectorJars.ReduceNeed(cell);
        else
            Board.HitAndQueue([cell], HitCause.Hammer);
    }

    /// <summary>Counts a sweet for a cake box or a bomb with slots, if one lies there.</summary>
    private void StrikeSlots(Cell cell)
    {
        foreach (var things in (List<SlottedThing>[])[Board.CakeBoxes.AllBoxes, Board.SlottedBombs.BombsWithSlots])
            if (things.Find(thing => thing.Cells.Contains(cell)) is { } struck)
                Board.SlotFlights.Strike(struck);
    }
}
