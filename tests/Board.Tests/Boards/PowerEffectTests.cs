using System.Globalization;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>Whoever uses up a power or a rocket sees what it was good for: no thing may swallow one.</summary>
public sealed class PowerEffectTests : BoardTest
{
    /// <summary>Every order that names a kind of thing, so that rockets look for all of them.</summary>
    private const string Orders =
        "20=9 21=9 22=9 23=9 24=9 25=9 28=9 30=9 31=9 35=9 38=9 39=9 40=9 43=9 45=9 46=9 47=9 48=9 55=9";

    /// <summary>These cover several cells and are laid in a way of their own.</summary>
    private static readonly int[] Large = [PieceKind.Honeycomb, PieceKind.JamSlice];

    public static TheoryData<int> Kinds => [.. Enumerable.Range(0, PieceKind.Count).Except(Large)];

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
            var board = BuildAround(CellLook.HasSweet(code) ? "5" : CasePiece.NoPiece, code);
            var before = Look(board);
            if (Use(power, At("2,2")))
                Assert.True(before != Look(board), $"a cell of code {code} swallows power {power}");
        }
    }

    /// <summary>Nothing falls in below the stones until they are broken.</summary>
    [Fact]
    public void The_bomb_is_kept_where_nothing_is_near()
    {
        Build(
            "1 2 3 4 1 / - - - - - / - - - - - / - - - - -\ncodes / . . . . . / VacantStone VacantStone VacantStone VacantStone VacantStone / VacantPlain VacantPlain VacantPlain VacantPlain VacantPlain / VacantPlain VacantPlain VacantPlain VacantPlain VacantJelly"
        );
        Assert.False(Board.Instance!.PowerUse.TryUsePower(PowerIds.Bomb, At("3,0"), isLesson: false));
        Assert.True(Board.Instance!.PowerUse.TryUsePower(PowerIds.Bomb, At("3,3"), isLesson: false));
    }

    /// <summary>A cake takes sweets and the hammer, but no blast. What lies on it or between its cells does.</summary>
    [Theory]
    [InlineData("ring", "", CellCode.LastVacantStone, false)]
    [InlineData("bombring", "", CellCode.LastVacantStone, false)]
    [InlineData("ring", "", 29, true)]
    [InlineData("ring", "stick 2,2 2,3", CellCode.LastVacantStone, false)]
    [InlineData("ring", "stick 2,2 2,3 1", CellCode.LastVacantStone, true)]
    public void The_bomb_is_kept_in_the_middle_of_a_large_cake(string cake, string stick, int code, bool isTaken)
    {
        var board = BuildAround("5", CellCode.Plain, $"large {cake} 1,1 shape=2 colours=2,3 counts=3,2\n{stick}");
        At("2,2").Code = code;
        var before = Look(board) + board.Sticks.All.Count;
        Assert.Equal(isTaken, Use(PowerIds.Bomb, At("2,2")));
        Assert.Equal(isTaken, before != Look(board) + board.Sticks.All.Count);
        Assert.True(board.PowerUse.TryUsePower(PowerIds.Bomb, At("1,1"), isLesson: false));
    }

    private static readonly int[] Powers =
    [
        PowerIds.Bomb,
        PowerIds.Hammer,
        PowerIds.FillTray,
        PowerIds.RocketBox,
        PowerIds.WateringCan,
    ];

    private bool Use(int power, Cell cell)
    {
        if (!Board.Instance!.PowerUse.TryUsePower(power, cell, isLesson: false))
            return false;
        Settle();
        return true;
    }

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
    public void What_rockets_aim_at_feels_them(int kind) => ForEachForm(kind, (board, cell) =>
        {
            var targets = board.Rockets.PickTargets(1, [.. board.Grid.Where(other => other != cell)]);
            if (targets.Count == 0)
                return false;
            board.BeginMove();
            board.StartRoutine(Fire(board, targets));
            Settle();
            return true;
        });

    private static IEnumerator<Wait> Fire(Board board, List<Cell> targets)
    {
        yield return board.StartRoutine(board.Rockets.FireVolley(At("0,0"), 1, targets, Rockets.SingleRocket));
        yield return board.StartRoutine(board.PowerEffects.EndPower());
    }

    /// <param name="strike">False when the thing is no target.</param>
    private void ForEachForm(int kind, Func<Board, Cell, bool> strike)
    {
        foreach (var word in (string[])[$"5:{kind}", $"0:{kind}", $"5:{kind}:1", $"5:{kind}:2"])
            foreach (var code in (int[])[CellCode.Plain, CellCode.Jelly])
            {
                var board = BuildAround(word, code);
                var before = Look(board);
                if (strike(board, At("2,2")))
                    Assert.True(before != Look(board), $"{word} on a cell of code {code} swallows it");
            }
    }

    /// <summary>The upper row has a move, so that nothing is shuffled.</summary>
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
            orders {Orders}
            {more}
            """
        );
        Stage.Run(0.5f);
        return board;
    }

    private void Settle()
    {
        for (var end = Stage.Time + 30; Stage.Time < end && !Board.Instance!.IsGameOver; Stage.Step())
            if (InputController.IsInputEnabled && !LevelScreen.Instance!.IsPowerInUse)
                return;
    }

    private static string Look(Board board) =>
        $"{board.Counted(OrderId.Cookie)} "
        + string.Join(
            '\n',
            board.Grid.Select(cell =>
                string.Create(
                    CultureInfo.InvariantCulture,
                    $"{cell.Code} {cell.Tile.CountOf(Board.Need)} {CasePiece.Write(cell)} {(cell.Piece == null ? "" : Parts(cell.Piece))} {Parts(cell.Tile)}"
                )
            )
        );

    private static string Parts(SceneObject thing) =>
        string.Join(
            ' ',
            thing.Children.Select(part =>
            {
                var (text, picture) = (part.Get<TextView>(), part.Get<SpriteView>());
                return $"{part.Name}/{part.Tag}/{part.ActiveSelf}/{(text != null ? text.Text : "")}/{(picture != null ? picture.Sprite : "")}({Parts(part)})";
            })
        );
}
