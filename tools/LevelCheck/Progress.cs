using System.Globalization;
using Pelloria.Engine;
using Pelloria.Game;

namespace Pelloria.Tools.LevelCheck;

/// <summary>Follows what the moves of a play change of all that was asked for, and of all that is in the way.</summary>
internal sealed class Progress
{
    private readonly Board board;
    private readonly int freeAtStart,
        askedAtStart;
    private readonly HashSet<Cell> reached = [];
    private int lastState,
        idle,
        dry;

    public Progress(Board board)
    {
        this.board = board;
        (lastState, freeAtStart, askedAtStart) = (State(), CountFree(), Missing());
        var cells = Cells.ToList();
        var covers = cells
            .Where(cell =>
                !CellCode.IsPlayable(cell.Code)
                || cell.Code
                    is CellCode.Jelly
                        or CellCode.StrongJelly
                        or CellCode.VacantJelly
                        or CellCode.VacantStrongJelly
            )
            .ToList();
        var things = cells.Where(cell => cell.Piece != null && !cell.Piece.IsKind(PieceKind.Sweet)).ToList();
        Filled =
            cells.Count(cell => cell.Piece == null || covers.Contains(cell) || things.Contains(cell))
            / (double)cells.Count;
        Kinds =
            covers.Select(cell => CoverOf(cell.Code)).Distinct().Count()
            + things.Select(cell => cell.Piece!.Kind()).Distinct().Count();
    }

    /// <summary>Share of the cells that are more than a plain sweet at the start.</summary>
    public double Filled { get; }

    /// <summary>Of covers and things at the start.</summary>
    public int Kinds { get; }

    /// <summary>Moves after which all was as before them.</summary>
    public int Idle => idle;

    /// <summary>The longest run of them.</summary>
    public int Drought { get; private set; }

    /// <summary>Turns that offered fewer than four moves.</summary>
    public int Narrow { get; private set; }

    /// <summary>Share of the cells that stood empty though sweets had been there, in the emptiest turn.</summary>
    public double Barren { get; private set; }

    /// <summary>How many more cells hold a free sweet than at the start.</summary>
    public int Opened => CountFree() - freeAtStart;

    /// <summary>What is still to do, as a share of all that was.</summary>
    public double Left => askedAtStart == 0 ? 1 : Missing() / (double)askedAtStart;

    /// <summary>After a move, when the board is still.</summary>
    /// <param name="choice">Moves that were offered.</param>
    public void Note(int choice)
    {
        const int few = 4;
        if (choice < few)
            Narrow++;
        reached.UnionWith(Cells.Where(cell => cell.Piece != null));
        Barren = Math.Max(Barren, reached.Count(cell => cell.IsPlayable && cell.Piece == null) / (double)reached.Count);
        var state = State();
        var isIdle =
            state == lastState && !(board.Goals.IsOpen(Objective.BossHealth) && board.BossStun.DamageInMove > 0);
        lastState = state;
        dry = isIdle ? dry + 1 : 0;
        if (isIdle)
            idle++;
        Drought = Math.Max(Drought, dry);
    }

    private IEnumerable<Cell> Cells => board.Grid.Where(cell => !cell.IsHole);

    private int CountFree() =>
        Cells.Count(cell => cell.IsPlayable && cell.Piece != null && cell.Piece.IsKind(PieceKind.Sweet));

    private IEnumerable<(int Asked, int Done)> Orders =>
        !board.Goals.IsOpen(Objective.Orders)
            ? []
            : board.OpenOrders.All.Select(order =>
                (order.Wanted, Math.Min(order.Definition.TallyOn(board).Count, order.Wanted))
            );

    /// <summary>Units of all goals that are counted.</summary>
    private int Missing() =>
        Orders.Sum(order => order.Asked - order.Done)
        + Open(Objective.Jelly, board.Jelly.LayersLeft)
        + Open(Objective.Stone, board.Stones.HitsLeft)
        + Open(Objective.Ingredients, board.Ingredients.IngredientsLeft)
        + Open(Objective.Flowers, board.CookieDolls.DollsLeft)
        + Open(Objective.Birds, board.Birds.BirdsLeft)
        + Open(Objective.Tray, board.Trays.TraysLeft);

    private int Open(int objective, int left) => board.Goals.IsOpen(objective) ? left : 0;

    /// <summary>Goals, layers of covers, and the numbers on things, wherever they stand by now.</summary>
    private int State()
    {
        HashCode state = new();
        state.Add(Missing());
        foreach (var cell in Cells)
            state.Add(CellCode.Filled(cell.Code));
        var things = Cells
            .Where(cell =>
                cell.Piece != null && !cell.Piece.IsKind(PieceKind.Sweet) && !Trait.Special.Has(cell.Piece.Kind())
            )
            .Select(cell => cell.Piece!)
            .ToList();
        state.Add(
            things.Sum(NumbersOn)
                + Cells.Where(cell => !cell.IsPlayable || cell.Piece == null).Sum(cell => NumbersOn(cell.Tile))
        );
        // A bud that has become a doll is a step, too.
        state.Add(things.Count(thing => thing.IsKind(PieceKind.CookieDoll)));
        state.Add(
            board
                .CakeBoxes.AllBoxes.Concat(board.SlottedBombs.BombsWithSlots)
                .Sum(ring => ring.Slots.Sum(slot => slot.Need))
                + board.Honeycombs.HoneycombsOnBoard.Sum(comb => comb.SweetsLeft)
        );
        state.Add(board.Trays.TraysToFill.Sum(tray => tray == null ? 0 : NumbersOn(tray)));
        return state.ToHashCode();
    }

    private static int NumbersOn(SceneObject thing) =>
        thing
            .GetAllInChildren<TextView>(withInactive: true)
            .Sum(text => int.TryParse(text.Text, CultureInfo.InvariantCulture, out var number) ? number : 0);

    /// <summary>One number for all thicknesses of a cover.</summary>
    private static int CoverOf(int code) =>
        CellCode.CountsAsStone(code) ? CellCode.FirstStone
        : CellCode.IsLayerStack(code) ? CellCode.FirstLayerStack
        : CellCode.IsCloud(code) ? CellCode.FirstCloud
        : CellCode.IsSpreadJam(code) ? CellCode.FirstSpreadJam
        : CellCode.IsPlayable(code) ? CellCode.Jelly
        : CellCode.IsWired(code) ? CellCode.FirstWired
        : code;
}
