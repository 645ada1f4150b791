using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What falls into the entry of a teleport comes out of its exit. The grid changes at once;
/// <see cref="TeleportJourney"/> shows the way.
/// </summary>
public sealed class Teleports : BoardPart
{
    /// <summary>The part of a teleport's template behind which things vanish.</summary>
    private const string Mouth = "teleport/mask";

    /// <summary>Entry, exit, entry, exit, as the level names them. Sample levels know the list by its name.</summary>
    private List<Cell> teleportEnds = [];

    private TeleportJourney Journey => field ??= Create<TeleportJourney>();

    private TeleportSwap Swap => field ??= Create<TeleportSwap>();

    internal List<TeleportChain> Chains { get; } = [];

    // ---- From the level ----

    internal void Read(LevelDocument level)
    {
        if (TeleportReader.Read(level) is { } ends)
            SetUp(ends);
    }

    /// <summary>Sets up the teleports of a level.</summary>
    /// <param name="ends">Entry, exit, entry, exit.</param>
    internal void SetUp(List<Cell> ends)
    {
        teleportEnds = ends;
        foreach (var chain in new TeleportLayout(Grid, ends).FindChains())
        {
            TeleportMarkers.Add(chain, number: Chains.Count);
            Chains.Add(chain);
        }
    }

    // ---- Where they are ----

    /// <summary>Whether the level has put an entry there, or an exit, also if that belongs to no chain.</summary>
    internal bool IsEnd(Cell cell, bool isExit)
    {
        var place = teleportEnds.IndexOf(cell);
        var isExitPlace = place % 2 == 1;
        return place >= 0 && isExitPlace == isExit;
    }

    /// <summary>What enters the cell leaves its column through a teleport.</summary>
    internal bool IsTeleportEntry(Cell cell) => Chains.Exists(chain => chain.HasEntry(cell));

    /// <summary>
    /// The other end of a teleport for something that walks up or down, such as a candy bag; null if the cell has no
    /// teleport that leads that way.
    /// </summary>
    internal Cell? FindOtherEnd(Cell cell, bool goesDown)
    {
        var chain = Chains.Find(chain => chain.Ends.Contains(cell));
        if (chain?.TeleportOn(cell) is not { } teleport)
            return null;

        // Entries lead down, exits lead back up.
        if (goesDown)
            return cell == teleport.Entry ? teleport.Exit : null;
        return cell == teleport.Exit ? teleport.Entry : null;
    }

    /// <summary>Where things vanish and come out.</summary>
    internal static Vector3 MouthOf(Cell teleport)
    {
        var mouth = teleport.Tile.Find(Mouth);
        return mouth == null ? teleport.Tile.Position : mouth.Position;
    }

    // ---- What goes through them ----

    /// <summary>An object on the board falls from a cell to another one of the same chain.</summary>
    internal void FallThrough(Cell start, Cell end, TeleportChain chain)
    {
        Send(start.Piece!, start, end, chain);
        Gravity.VacateCell(start);
    }

    /// <summary>A new sweet falls in from above the first cell of a chain.</summary>
    internal void EnterThrough(SceneObject piece, Cell end, TeleportChain chain) =>
        Send(piece, chain.Path[0], end, chain);

    /// <summary>The piece belongs to its new cell at once, while players still see it on its way.</summary>
    private void Send(SceneObject piece, Cell start, Cell end, TeleportChain chain)
    {
        // If it was lifted above the others, it goes back among them.
        piece.LocalPosition = piece.LocalPosition with { Z = 0 };
        StartRoutine(Journey.Show(piece, start, end, chain));
        end.Code = CellCode.Filled(end.Code);
        // Before the piece gets its new cell: this looks at which cell it lies, to know where it comes from.
        StartRoutine(Board.PlusCells.FollowFall(piece, end));
        end.Piece = piece;
    }

    /// <inheritdoc cref="TeleportSwap.Play"/>
    internal IEnumerator<Wait> SwapThrough(Cell entry, Cell exit) => Swap.Play(entry, exit);
}
