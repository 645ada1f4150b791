/*
 * Checks how special things on the board are collected: a honeycomb through a whole fall of the
 * board, a doll by starting its routine directly.
 */
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

public sealed class ThingTests : BoardTest
{
    [Fact]
    public void A_honeycomb_without_its_number_is_full()
    {
        var board = Build("1 2 3 4 / 3 4 1 2 / 1 2 3 4 / 3 1 1 2\nlarge honeycomb 1,1 shape=1011 colour=1 count=9");
        // The count of 9 is shown on the badge; with that gone, the honeycomb must be collected as
        // the board settles, not stay for good.
        At("1,1")._Candy!.Require("shapedHC").RemovePart("badge");
        Settle(board);
        Assert.Equal(1, board.shapedHCCounter);
        Assert.NotEqual(ObjectKind.ShapedHoneycomb, At("1,1")._Candy!.Kind());
    }

    /// <summary>The cell where it stood holds another sweet by then.</summary>
    [Fact]
    public void A_doll_is_collected_once()
    {
        var board = Build("1 2 3 4 / 3 4:28 1 2 / 1 2 3 4\nset spObjCounter 2");
        var doll = At("1,1")._Candy!;
        board.StartRoutine(board.collectSPObj(doll));
        Stage.Run(0.1f);
        // Taken after the first collection, so the second call with the same doll must change no
        // cell and leave the counter at 1, down from 2 only once.
        var others = board.totalBlockList.ConvertAll(cell => cell._Candy);
        board.StartRoutine(board.collectSPObj(doll));
        Stage.Run(0.1f);
        Assert.Equal(1, board.spObjCounter);
        Assert.Equal(others, board.totalBlockList.ConvertAll(cell => cell._Candy));
    }

    private void Settle(GamePlay board)
    {
        CaseActions.Start(board, new CaseLine(0, "fall", []));
        // Ends when the input opens or after 30 s of stage time; the assertion tells the two
        // apart.
        for (var end = Stage.Time + 30; !InputController.canInput && Stage.Time < end;) Stage.Step();
        Assert.True(InputController.canInput);
    }
}
