using System.Globalization;
using System.Text;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>
/// Players pay for powers, so none may be used up without effect. For each thing, cover and power: either the power is
/// refused, or the board looks different after it. The same holds for rockets and their targets.
/// </summary>
/// <remarks>
/// On the boards a number is a sweet of that colour, "2:Key" a key of colour 2, "2:Key:5" one with a 5 on it
/// and "-" an empty cell.
/// "1,2" is a cell: row 1, column 2, both from 0.
/// </remarks>
public sealed class PowerEffectTests : BoardTest
{
    /// <summary>Where <see cref="BuildAround"/> puts what is to be tested.</summary>
    private const string Middle = "2,2";

    /// <summary>The powers that the player uses on a cell.</summary>
    private static readonly int[] Powers =
    [
        PowerIds.Bomb,
        PowerIds.Hammer,
        PowerIds.FillTray,
        PowerIds.RocketBox,
        PowerIds.WateringCan,
    ];

    /// <summary>These cover several cells and are laid in a way of their own.</summary>
    private static readonly int[] LargeKinds = [PieceKind.Honeycomb, PieceKind.JamSlice];

    public static TheoryData<int> Kinds => [.. Enumerable.Range(0, PieceKind.Count).Except(LargeKinds)];

    [Theory]
    [MemberData(nameof(Kinds))]
    public void What_takes_a_power_feels_it(int kind)
    {
        foreach (var power in Powers)
            ForEachForm(kind, (_, cell) => Use(power, cell));
    }

    /// <summary>Snow comes only in play.</summary>
    public static TheoryData<int> Codes =>
        [.. CellCode.All(CellCode.CanBeWritten).Where(code => code != CellCode.Snow)];

    /// <summary>Covers of every kind, and cells that stand empty.</summary>
    [Theory]
    [MemberData(nameof(Codes))]
    public void What_covers_a_cell_feels_the_power(int code)
    {
        foreach (var power in Powers)
        {
            var board = BuildAround(StartSweets.StartsWithSweet(code) ? "5" : CasePiece.NoPiece, code);
            var before = Look(board);
            if (Use(power, At(Middle)))
                Assert.True(before != Look(board), $"a cell of code {code} swallows power {power}");
        }
    }

    /// <summary>Nothing falls in below the stones until they are broken.</summary>
    [Fact]
    public void The_bomb_is_kept_where_nothing_is_near()
    {
        var board = Build(
            """
            1 2 3 4 1
            - - - - -
            - - - - -
            - - - - -
            codes
            . . . . .
            VacantStone VacantStone VacantStone VacantStone VacantStone
            . . . . .
            . . . . Jelly
            """
        );
        Assert.False(board.PowerStrikes.TryUse(PowerIds.Bomb, At("3,0"), isLesson: false));
        // From here it reaches the jelly.
        Assert.True(board.PowerStrikes.TryUse(PowerIds.Bomb, At("3,3"), isLesson: false));
    }

    /// <summary>
    /// A cake of three by three cells (shape 2) takes sweets and the hammer, but no blast. What lies on it or between
    /// its cells does: stones of two layers, and a stick that can be broken.
    /// </summary>
    [Theory]
    [InlineData("ring", "", CellCode.LastVacantStone, false)]
    [InlineData("bombring", "", CellCode.LastVacantStone, false)]
    [InlineData("ring", "", CellCode.TwoVacantStones, true)]
    [InlineData("ring", "stick 2,2 2,3", CellCode.LastVacantStone, false)]
    [InlineData("ring", "stick 2,2 2,3 1", CellCode.LastVacantStone, true)]
    public void The_bomb_is_kept_in_the_middle_of_a_large_cake(string cake, string stick, int code, bool isTaken)
    {
        var board = BuildAround("5", CellCode.Plain, $"large {cake} 1,1 shape=2 colours=2,3 counts=3,2\n{stick}");
        At(Middle).Code = code;
        var before = Look(board);

        Assert.Equal(isTaken, Use(PowerIds.Bomb, At(Middle)));
        Assert.Equal(isTaken, before != Look(board));

        // At its corner the bomb reaches the sweets beside it.
        Assert.True(board.PowerStrikes.TryUse(PowerIds.Bomb, At("1,1"), isLesson: false));
    }

    /// <param name="values">A square of two by two cells, but an L of three cells for the honeycomb.</param>
    [Theory]
    [InlineData("bird", "shape=1")]
    [InlineData("popsicle", "shape=1 health=3")]
    [InlineData("bomb", "shape=1 columns=4")]
    [InlineData("ring", "shape=1 colours=2,3 counts=3,2")]
    [InlineData("bombring", "shape=1 colours=2,3 counts=3,2")]
    [InlineData("cone", "shape=1")]
    [InlineData("jam", "colours=2,3")]
    [InlineData("honeycomb", "shape=1011 colour=2 count=4")]
    public void Large_things_feel_the_hammer_on_all_their_cells(string thing, string values)
    {
        foreach (var place in (string[])["1,1", "1,2", "2,1", "2,2"])
        {
            var board = BuildAround("5", CellCode.Plain, $"large {thing} 1,1 {values}");
            var before = Look(board);
            if (Use(PowerIds.Hammer, At(place)))
                Assert.True(before != Look(board), $"the {thing} swallows it at {place}");
        }
    }

    [Theory]
    [MemberData(nameof(Kinds))]
    public void What_rockets_aim_at_feels_them(int kind) => ForEachForm(kind, TryFireRocket);

    /// <returns>False when rockets don't aim at the cell.</returns>
    private bool TryFireRocket(Board board, Cell cell)
    {
        var others = board.Grid.Where(other => other != cell);
        var targets = board.RocketTargets.Pick(1, [.. others]);
        if (targets.Count == 0)
            return false;
        board.StartMove();
        board.StartRoutine(FireRocket(board, targets));
        Settle();
        return true;
    }

    private static IEnumerator<Wait> FireRocket(Board board, List<Cell> targets)
    {
        yield return board.StartRoutine(
            board.Rockets.FireVolley(At("0,0"), colour: 1, targets, RocketVolley.SingleRocket)
        );
        yield return board.StartRoutine(board.PowerEffects.EndPower());
    }

    /// <returns>False when the power is refused, and the player keeps it.</returns>
    private bool Use(int power, Cell cell)
    {
        if (!Board.Instance!.PowerStrikes.TryUse(power, cell, isLesson: false))
            return false;
        Settle();
        return true;
    }

    /// <summary>
    /// Puts a thing on the board with a colour, without one, and with counts of 1 and 2, each on a plain cell and on
    /// jelly. What strikes it must change something.
    /// </summary>
    /// <param name="strike">False when the thing is no target.</param>
    private void ForEachForm(int kind, Func<Board, Cell, bool> strike)
    {
        foreach (var thing in (string[])[$"5:{kind}", $"0:{kind}", $"5:{kind}:1", $"5:{kind}:2"])
            foreach (var code in (int[])[CellCode.Plain, CellCode.Jelly])
            {
                var board = BuildAround(thing, code);
                var before = Look(board);
                if (strike(board, At(Middle)))
                    Assert.True(before != Look(board), $"{thing} on a cell of code {code} swallows it");
            }
    }

    /// <summary>
    /// Builds a board around a thing. Its upper row has a move, so that nothing is shuffled, and it asks for all kinds
    /// of things, so that rockets look for them.
    /// </summary>
    /// <param name="code">What the cell of the thing is made of.</param>
    private Board BuildAround(string thing, int code, string more = "")
    {
        Stage.Dispose();
        Stage = new Stage(StageOptions.Test);
        var board = Build(
            $"""
            1 1 2 1 3
            2 3 4 2 4
            3 4 {thing} 3 1
            4 2 3 1 2
            2 3 1 4 3
            codes
            . . . . .
            . . . . .
            . . {code} . .
            . . . . .
            . . . . .
            objectives jelly tray flowers
            orders GiftBox=9 Licorice=9 HoneyJar=9 Cage=9 Mine=9 Oven=9 Cookie=9 WobbleToy=9 PowerBreaker=9 Gift=9
            orders LockerCake=9 PartyPack=9 IceBag=9 IceCream=9 CandyBag=9 Butterfly=9 JellyMonster=9 PretzelJar=9
            orders JamSlice=9
            {more}
            """
        );
        Stage.Run(0.5f);
        return board;
    }

    private void Settle()
    {
        for (var end = Stage.Time + 30; Stage.Time < end && !Board.Instance!.IsGameOver; Stage.Step())
            if (InputController.IsInputEnabled && !LevelScreen.Instance!.ArePowersDisabled)
                return;
    }

    /// <summary>All that could be seen to change on the board, in one text.</summary>
    private static string Look(Board board)
    {
        var look = new StringBuilder();
        look.Append(CultureInfo.InvariantCulture, $"{board.Counted(OrderId.Cookie)} {board.Sticks.All.Count}");
        foreach (var cell in board.Grid)
        {
            var need = cell.Tile.GetNumber(Board.NeedPart);
            look.Append(CultureInfo.InvariantCulture, $"\n{cell.Code} {need} {CasePiece.Write(cell)}");
            if (cell.Piece != null)
                AddParts(look, cell.Piece);
            AddParts(look, cell.Tile);
        }

        return look.ToString();
    }

    private static void AddParts(StringBuilder look, SceneObject thing)
    {
        foreach (var part in thing.Children)
        {
            look.Append(CultureInfo.InvariantCulture, $" ({part.Name} {part.Tag} {part.ActiveSelf}");
            var (text, picture) = (part.Get<TextView>(), part.Get<SpriteView>());
            if (text != null)
                look.Append(CultureInfo.InvariantCulture, $" text {text.Text}");
            if (picture != null)
                look.Append(CultureInfo.InvariantCulture, $" picture {picture.Sprite}");
            AddParts(look, part);
            look.Append(')');
        }
    }
}
