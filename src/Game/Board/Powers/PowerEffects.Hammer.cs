using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>The hammer strikes one cell: what covers it, or what stands on it.</summary>
public sealed partial class PowerEffects
{
    /// <summary>What the hammer or the swap power clears is worth so many times its points.</summary>
    internal const int PowerPoints = 5;

    /// <summary>
    /// What answers the hammer in a way of its own, in <see cref="StrikeSpecially"/>, before it is hit.
    /// </summary>
    private static readonly KindSet AnswersHammer = new(
        PieceKind.Butterfly,
        PieceKind.IceBag,
        PieceKind.ColourGenerator,
        PieceKind.Flower,
        PieceKind.CookieDoll
    );

    /// <summary>Covers can always be struck; on a free cell it depends on what stands there.</summary>
    internal static bool TakesHammer(Cell cell)
    {
        var code = cell.Code;
        // The arrows that make specials are no cell, though a sweet lies hidden in them.
        if (code < CellCode.FirstCell)
            return false;
        if (cell.Piece == null)
            return code
                is >= CellCode.FirstStone
                    and <= CellCode.Jelly
                    or >= CellCode.FirstCloud
                    and <= CellCode.LastVacantThreeLayer;
        var kind = cell.Piece.Kind();
        if (code == CellCode.Plain && IsIdle(cell.Piece))
            return false;
        return (kind != PieceKind.WaterDrop && !Trait.HammerProof.Has(kind))
            || code is < CellCode.StrongJelly or > CellCode.Tray;
    }

    /// <summary>A full ice bag only waits for its way, and nobody asks for what is in the cookie jar.</summary>
    private static bool IsIdle(SceneObject thing) =>
        thing.Kind() switch
        {
            PieceKind.IceBag => thing.CountOf(Need) < 1,
            PieceKind.CookieJar => !Instance!.Goals.IsOrdered(OrderId.Cookie),
            _ => false,
        };

    internal IEnumerator<Wait> UseHammer(Cell cell)
    {
        const float quickSwing = 0.6f,
            answer = 0.3f;
        // A sweet bursts at the end of a slow swing. What answers is struck quickly, and has the rest of that time for
        // its answer.
        var takesBlow = cell.Piece != null && IsOpen(cell) && !AnswersHammer.Has(cell.Piece.Kind());
        var swing = takesBlow ? quickSwing + answer : quickSwing;
        Board.Score.Multiply(PowerPoints);
        var place = cell.Tile.Position with { Y = cell.Tile.Position.Y + 0.1f, Z = -1 };
        SwingHammer(cell, place, quickSwing / swing, swing);
        yield return Wait.Seconds(swing);

        var flash = ParticleSpawner.ParticlePool.Spawn("hammer strike", position: place);
        if (flash != null)
            flash.SetLayer(FlightLayer, withChildren: true);
        StartClip(BoardClips.Instance.HammerBlow);
        if (cell.Code != CellCode.ChocolateFactory)
            Board.SpreadJams.Remove(cell);
        if (IsOpen(cell))
        {
            NoteChanged(cell);
            if (cell.Piece != null && !takesBlow)
            {
                yield return StartRoutine(StrikeSpecially(cell));
                yield return Wait.Seconds(answer);
            }

            StrikePiece(cell);
        }
        else if (cell.Code == CellCode.LastVacantStone)
            StrikeRing(cell);

        Board.HitCell(cell, byHammer: true);
    }

    /// <summary>Nothing but a cloud covers what stands there.</summary>
    private static bool IsOpen(Cell cell) => cell.IsPlayable || CellCode.IsCloud(cell.Code);

    /// <param name="speed">Of the animation: 1 is a swing of 0.6 seconds.</param>
    /// <param name="swing">Seconds until the blow.</param>
    private void SwingHammer(Cell cell, Vector3 place, float speed, float swing)
    {
        const float afterBlow = 0.6f;
        var hammer = ParticleSpawner.ParticlePool.Spawn("hammer_animation", position: place);
        if (hammer == null)
            return;
        // Upright, there is no room beside the last column: there it swings from the left.
        hammer.LocalScale = new Vector3(IsUpright && cell.Column == Grid.ColumnCount - 1 ? -1 : 1, 1, 1);
        hammer.Require("hammer").Require<FrameAnimation>().Speed = speed;
        ParticleSpawner.ParticlePool.Despawn(hammer, swing + afterBlow);
    }

    private IEnumerator<Wait> StrikeSpecially(Cell cell)
    {
        var piece = cell.Piece!;
        if (!piece.IsKind(PieceKind.CookieDoll))
        {
            StrikeLocked(cell);
            yield break;
        }

        ParticleSpawner.ParticlePool.Spawn("cream man blst", position: piece.Position - Vector3.UnitZ);
        yield return Wait.Seconds(0.15f);
        StartRoutine(Board.Flowers.CollectRipeDoll(piece));
    }

    /// <summary>
    /// What no blast reaches, but a hammer or a rocket does: the glass of a butterfly, one count of an ice bag, a paint
    /// pot. A rocket also ripens a flower, and collects a ripe one.
    /// </summary>
    internal void StrikeLocked(Cell cell)
    {
        if (HoldsKind(cell, PieceKind.Butterfly))
            Board.Butterflies.FreeAt(cell);
        else if (HoldsKind(cell, PieceKind.IceBag))
            Board.IceBags.Strike(cell.Piece!);
        else if (HoldsKind(cell, PieceKind.ColourGenerator))
            Board.ColourGenerators.Hit(cell);
        else if (cell.IsPlayable && HoldsKind(cell, PieceKind.Flower))
            Board.Flowers.ConvertToCookieDoll(cell, null);
        else if (cell.IsPlayable && HoldsKind(cell, PieceKind.CookieDoll))
            StartRoutine(Board.Flowers.CollectRipeDoll(cell.Piece!));
    }

    private void StrikePiece(Cell cell)
    {
        if (HoldsKind(cell, PieceKind.Honeycomb))
            Board.Honeycombs.TakeOneOff(cell);
        else if (HoldsKind(cell, PieceKind.CollectorJar))
            Board.HoneyJars.TakeOneOff(cell);
        else
            Board.HitAndQueue([cell], byHammer: true);
    }

    private void StrikeRing(Cell cell)
    {
        foreach (var rings in (List<Ring>[])[Board.Rings.AllRings, Board.BigBombRings.AllBigBombRings])
            rings.Find(ring => ring.Cells.Contains(cell))?.Strike();
    }
}
