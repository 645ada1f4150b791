using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>Things that a level asks for: each is counted once, and seen until it has been collected.</summary>
/// <remarks>
/// On the boards a number is a sweet of that colour, "2:Key" a key of colour 2 and "2:Key:5" one with a 5 on it.
/// "1,2" is a cell: row 1, column 2, both from 0.
/// </remarks>
public sealed class CollectedThingTests : BoardTest
{
    [Fact]
    public void A_honeycomb_without_its_number_is_full()
    {
        var board = Build("1 2 3 4 / 3 4 1 2 / 1 2 3 4 / 3 1 1 2\nlarge honeycomb 1,1 shape=1011 colour=1 count=9");
        At("1,1").Piece!.Require("shapedHC").RemovePart("badge");
        StartAction("fall");
        WaitForInput();

        Assert.Equal(1, board.Counted(OrderId.Honeycomb));
        Assert.NotEqual(PieceKind.Honeycomb, At("1,1").Piece!.Kind());
    }

    /// <param name="colours">Of its parts. An empty one was left open.</param>
    [Theory]
    [InlineData("", 1)]
    [InlineData("3,", 2)]
    public void A_jam_whose_colour_was_left_open_gets_one_of_the_level(string colours, int jams)
    {
        var board = Build($"1 2 3 4 / 3 4 1 2 / 1 2 3 4\ncolours 4\nlarge jam 1,1 colours={colours}");
        var plate = Assert.Single(board.JamSlices.JamPlatesOnBoard);
        Assert.Equal(jams, plate.Colours.Count(colour => colour is >= 1 and <= 4));
        Assert.All(Enumerable.Range(1, jams), slot =>
            Assert.True(At("1,1").Piece!.Require($"jamSlice/plate/{slot}").ActiveSelf)
        );
    }

    /// <summary>The cell where it stood holds another sweet by then.</summary>
    [Fact]
    public void A_doll_is_collected_once()
    {
        var board = Build("1 2 3 4 / 3 4:CookieDoll 1 2 / 1 2 3 4\nset DollsLeft 2");
        var doll = At("1,1").Piece!;
        board.StartRoutine(board.CookieDolls.Collect(doll));
        Stage.Run(0.1f);

        // A second call takes neither another doll nor what stands there now.
        var others = board.Grid.Select(cell => cell.Piece).ToList();
        board.StartRoutine(board.CookieDolls.Collect(doll));
        Stage.Run(0.1f);
        Assert.Equal(1, board.CookieDolls.DollsLeft);
        Assert.Equal(others, board.Grid.Select(cell => cell.Piece).ToList());
    }

    [Fact]
    public void A_pineapple_is_seen_until_it_is_in_its_slicer()
    {
        var board = Build($"1 2 3 / 2 0:Pineapple 4 / 3 0:FruitSlicer 1\ncolours 4\n{NoShuffle}\norders Pineapple=2");
        var pineapple = At("1,1").Piece!.Require("pineApple");
        StartAction("fall");
        while (board.Counted(OrderId.Pineapple) == 0)
            Stage.Step();

        // It sinks from its own cell towards that of the slicer.
        Stage.Run(0.2f);
        Assert.InRange(pineapple.Position.Y, At("2,1").Tile.Position.Y, At("1,1").Tile.Position.Y - 0.1f);
        Stage.Run(0.1f);
        Assert.True(pineapple == null);
    }

    /// <summary>
    /// Things that are ready act one after the other, which takes time. Another one may get ready meanwhile.
    /// </summary>
    /// <param name="honeycombs">
    /// Each covers several cells, so two lines lay them over the sweets. All other things stand on their own cell.
    /// </param>
    [Theory]
    [InlineData("1:GiftBox:1")]
    [InlineData("1:PartyPack:1")]
    [InlineData("0:CollectorJar:1")]
    [InlineData(
        "1",
        "large honeycomb 0,0 shape=1011 colour=1 count=1\nlarge honeycomb 0,3 shape=1011 colour=1 count=1"
    )]
    public void What_gets_ready_while_another_one_acts_is_not_forgotten(string thing, string honeycombs = "")
    {
        var board = Build($"{thing} 2 3 {thing} 4 / 3 4 1 2 3\ncolours 4\n{NoShuffle}\n{honeycombs}");
        var kind = At("0,0").Piece!.Kind();
        MakeReady(board, At("0,0"));
        board.StartRoutine(board.EndSettling(finishMove: false));
        Stage.Run(0.1f);
        MakeReady(board, At("0,3"));
        Stage.Run(10);

        // By the next step, both have become something else.
        board.StartRoutine(board.EndSettling(finishMove: false));
        Stage.Run(10);
        Assert.DoesNotContain(board.Grid, cell => Board.HoldsKind(cell, kind));
    }

    private static void MakeReady(Board board, Cell cell)
    {
        var piece = cell.Piece!;
        if (piece.IsKind(PieceKind.CollectorJar))
            board.PretzelJars.MarkFull(piece);
        else if (piece.IsKind(PieceKind.Honeycomb))
            board.Honeycombs.ReduceNeed(cell);
        else
            ThingKinds.RulesOf(piece.Kind()).Hit!(board, new PieceHit(cell, piece));
    }
}
