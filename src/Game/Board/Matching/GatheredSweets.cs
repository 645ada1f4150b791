using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Shows how the sweets of a match fly into the cell where something is made of them. On the board they stay where they
/// are: whoever gathers them clears their cells afterwards, and these then burst unseen.
/// </summary>
public sealed class GatheredSweets : BoardPart
{
    [PerStep]
    private readonly List<Cell> gatheredCells = [];

    [PerStep]
    private List<FlyingCopy> runningCopies = [];

    /// <summary>A copy that runs to another cell in place of a sweet, which stays on its own cell.</summary>
    private sealed class FlyingCopy(SceneObject sweet, SceneObject copy, Cell to)
    {
        private bool isGone;

        internal bool IsOf(SceneObject piece) => sweet == piece;

        /// <summary>It has arrived, and the pool has it back.</summary>
        internal void MarkArrived() => isGone = true;

        /// <returns>Where the sweet was seen last.</returns>
        internal Vector3 Remove()
        {
            if (isGone)
                return to.Tile.Position;
            isGone = true;
            var place = copy.Position;
            ParticleSpawner.ParticlePool.Despawn(copy);
            return place;
        }
    }

    /// <summary>Whether the cell's piece was gathered in this step. It is not seen bursting as well.</summary>
    internal bool WasGathered(Cell cell) => gatheredCells.Contains(cell);

    /// <summary>
    /// Sends copies of matched sweets, flowers, dolls and ghosts to the target. Other pieces stay where they are.
    /// Sweets are hidden on their own cells from now on. Flowers and dolls stay in sight there until they are cleared.
    /// </summary>
    internal void GatherInCell(List<Cell> matched, Cell target)
    {
        if (HoldsKind(target, PieceKind.Ghost))
            Board.GhostSweets.ShowCollection(target.Piece!);
        PlaySound(BoardClips.Instance.MatchGathers, oncePerStep: true);
        foreach (var cell in matched)
        {
            gatheredCells.Add(cell);
            if (cell.Piece == null || cell == target)
                continue;
            switch (cell.Piece.Kind())
            {
                case PieceKind.Sweet:
                    SendCopy(cell, target);
                    cell.Piece.Require<SpriteView>().Enabled = false;
                    break;
                case PieceKind.Flower or PieceKind.CookieDoll:
                    SendCopy(cell, target);
                    break;
                case PieceKind.Ghost:
                    GhostSweets.SendInto(cell, target);
                    break;
            }
        }
    }

    /// <summary>Takes away the copy that runs for a sweet: something else sets out in its place.</summary>
    /// <returns>Where the sweet was seen, be it by its copy or on its own cell.</returns>
    internal Vector3 RemoveCopyOf(SceneObject sweet) =>
        runningCopies.Find(copy => copy.IsOf(sweet))?.Remove() ?? sweet.Position;

    /// <summary>Lays a copy over a sweet, until those that are gathered there have come.</summary>
    internal static void CoverWithCopy(Cell cell)
    {
        var copy = CopyOver(cell);
        if (copy != null)
            GatheringFlight.Start(copy, cell, ParticleSpawner.ParticlePool);
    }

    private void SendCopy(Cell from, Cell to)
    {
        var copy = CopyOver(from);
        if (copy == null)
            return;
        var running = new FlyingCopy(from.Piece!, copy, to);
        runningCopies.Add(running);
        GatheringFlight.Start(copy, to, ParticleSpawner.ParticlePool, running.MarkArrived);
    }

    private static SceneObject? CopyOver(Cell cell)
    {
        const float inFrontOfSweet = 0.1f;

        var place = cell.Tile.Position - new Vector3(0, 0, inFrontOfSweet);
        var copy = ParticleSpawner.ParticlePool.Spawn(SweetCopies.CopyTemplate, position: place);
        if (copy == null)
            return null;
        var picture = copy.Require<BoardSprite>();
        picture.Sprite = cell.Piece!.Require<BoardSprite>().Sprite;
        picture.Color = Color.White;
        return copy;
    }
}
