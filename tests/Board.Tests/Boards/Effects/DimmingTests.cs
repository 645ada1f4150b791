using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>While a large blast runs, a dark sheet lies over the board, and the blast shines above it.</summary>
public sealed class DimmingTests : BoardTest
{
    [Fact]
    public void A_blast_darkens_the_board_unless_it_is_dark_for_something_larger()
    {
        var board = Build("1 2");

        // A line adds nothing to the darkness of a colour bomb.
        Darken(board.Dimming.DimForColourBomb());
        Darken(board.Dimming.DimForLine());
        Assert.Equal(1, DarkSheets());

        // Now the first sheet fades, and the line has one of its own.
        board.Dimming.LightUp();
        Darken(board.Dimming.DimForLine());
        Assert.Equal(2, DarkSheets());
        Stage.Run(1.2f);
        Assert.Equal(0, DarkSheets());

        int DarkSheets() => board.Object.Children.Count(child => child.Name == Dimming.SheetName);

        void Darken(IEnumerator<Wait> routine)
        {
            board.StartRoutine(routine);
            Stage.Run(0.3f);
        }
    }

    /// <summary>Two sheets over each other would turn the board black.</summary>
    [Fact]
    public void A_darkness_that_follows_another_at_once_takes_its_place()
    {
        var board = Build("1 2");
        board.StartRoutine(board.Dimming.DimForColourBomb());
        Stage.Run(0.3f);
        board.Dimming.LightUp();
        board.StartRoutine(board.Dimming.DimForColourBomb());
        Stage.Run(1.5f);
        Assert.Single(board.Object.Children, child => child.Name == Dimming.SheetName);
    }
}
