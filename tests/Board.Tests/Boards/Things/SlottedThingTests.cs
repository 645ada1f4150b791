using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>
/// Cake boxes and bombs have slots, each of which asks for sweets of one colour. The player collects these anywhere on
/// the board.
/// </summary>
/// <remarks>On the boards a number is a sweet of that colour. "1,2" is a cell: row 1, column 2, both from 0.</remarks>
public sealed class SlottedThingTests : BoardTest
{
    [Fact]
    public void Sweets_go_to_the_slot_that_needed_most_and_full_slots_burst()
    {
        var board = Build("1 2 / 3 4");
        var ring = MakeRing(board, colours: [2, 2, 1], counts: [1, 2, 1]);

        board.SlotFlights.Feed(At("0,1").Piece!, [ring]);
        Assert.Equal([1, 1, 1], ring.Slots.Select(slot => slot.Need));
        board.SlotFlights.Feed(At("0,1").Piece!, [ring]);
        Assert.Equal([1, 0, 1], ring.Slots.Select(slot => slot.Need));
        Stage.Run(SlotFlights.LongestTime);
        Assert.False(Slot(2).ActiveSelf);
        Assert.True(Slot(1).ActiveSelf);

        // The hammer fills the first slot, a sweet the last one.
        board.SlotFlights.Strike(ring);
        board.SlotFlights.Feed(At("0,0").Piece!, [ring]);
        Assert.True(ring.IsCompleted);
        Assert.Equal(1, board.Counted(OrderId.CakeBox));
        // Big bombs can have slots, too. They are filled in the same way, but counted for another order.
        Assert.Equal(0, board.Counted(OrderId.SlottedBomb));
        Stage.Run(SlotFlights.LongestTime);
        Assert.False(Slot(1).ActiveSelf || Slot(3).ActiveSelf);
    }

    [Fact]
    public void A_ring_without_its_cake_leaves_its_cells_once()
    {
        var board = Build("1 2 1 3 / 3 4 4 1 / 1 4 4 2 / 2 1 3 3\nlarge ring 1,1 colours=3 counts=1");
        EngineObject.Destroy(At("1,1").Tile.Require("ring/cake"));

        // The strike fills the only slot, so a sweet falls to where the ring was.
        board.SlotFlights.Strike(board.CakeBoxes.AllBoxes[0]);
        EndMove(board);
        var piece = At("2,2").Piece;
        Assert.True(piece != null);

        // Would the ring leave once more, this sweet would go.
        EndMove(board);
        Assert.Same(piece, At("2,2").Piece);
    }

    [Fact]
    public void A_slot_keeps_its_size_when_sweets_arrive()
    {
        var board = Build("1 2 1 3 / 3 4 4 1 / 1 4 4 2 / 2 1 3 3\nlarge ring 1,1 colours=3,2 counts=5,5");
        var slot = At("1,1").Tile.Require("ring/bomb1");
        var size = slot.LocalScale;
        Assert.NotEqual(System.Numerics.Vector3.One, size);

        // The second sweet arrives while the slot still jumps from the first.
        board.SlotFlights.LowerNumber(slot);
        Stage.Run(0.2f);
        board.SlotFlights.LowerNumber(slot);
        Stage.Run(1);

        Assert.Equal(size, slot.LocalScale);
    }

    private void EndMove(Board board)
    {
        board.StartMove();
        board.StartRoutine(board.PowerEffects.EndPower());
        Stage.Run(1);
        WaitForInput();
    }

    /// <summary>The figure of a slot. Templates call it a bomb.</summary>
    /// <param name="number">From 1.</param>
    private static SceneObject Slot(int number) => At("1,0").Tile.Require($"ring/bomb{number}");

    /// <summary>A ring on the cell 1,0 with its figure and, for each slot, its colour and its number.</summary>
    private static SlottedThing MakeRing(Board board, List<int> colours, List<int> counts)
    {
        var look = new SceneObject("ring", At("1,0").Tile);
        for (var i = 0; i < counts.Count; i++)
        {
            var slot = new SceneObject($"bomb{i + 1}", look);
            slot.Add<SpriteView>().Sprite = $"balloon_{colours[i]}";
            new SceneObject("counter", slot).Add<TextView>().Text = $"{counts[i]}";
        }

        var wanted = colours.Zip(counts, (colour, count) => new WantedSweets(colour, count));
        return new SlottedThing([At("1,0")], [.. wanted], board.CakeBoxes.CountIfFull);
    }
}
