/*
 * Follows a cleared sweet on its flight to an order: each test builds a two-by-two board, starts
 * the clearing or the flight itself and runs the stage for set times between its checks.
 */
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

public sealed class CandyFlightTests : BoardTest
{
    [Fact]
    public void The_number_of_an_order_follows_when_the_sweet_lands()
    {
        var board = Build("3 2\n3 4\norders 2=10");
        var text = board.candy3Txt!;
        text.Text = "10";
        board.matchedBlock = [At("0,0")];
        board.StartRoutine(board.UpdateMatchBlocks(0, false, 0));
        // After 0.7 s the counter is already 1 while the text still reads 10; by 1.1 s it reads 9.
        Stage.Run(0.7f);
        Assert.Equal((1, "10"), (board.candy3Counter, text.Text));

        // Meanwhile the cleared sweet has another colour and is needed elsewhere.
        board._GarbageList[^1].Name = "Candy_1";
        Stage.Run(0.4f);
        Assert.Equal("9", text.Text);
    }

    [Fact]
    public void A_copy_is_clean_when_it_flies_again()
    {
        var board = Build("3 2\n3 4\norders 2=10");
        board.collectAnim(At("0,0"));
        Stage.Run(1);
        var copy = ParticleSpawner.ParticlePool.Spawn("Candy_1")!;
        Assert.Equal((1f, 0f, 0), (copy.LocalScale.X, copy.LocalAngle, copy.Children.Count));
        // Nothing left over from the first flight may shrink or switch off the copy once it is in
        // use again.
        Stage.Run(5);
        Assert.Equal((true, 1f), (copy.ActiveSelf, copy.LocalScale.X));
    }
}
