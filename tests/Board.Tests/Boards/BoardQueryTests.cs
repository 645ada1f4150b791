using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

public sealed class BoardQueryTests : BoardTest
{
    [Fact]
    public void Cells_are_linked_to_their_neighbours_holes_included()
    {
        Build("1 x 2 / 3 4 5 / 6 7 1");
        Assert.Equal("0,1 1,0", Write([At("0,0")._AdjacentBlocks]));
        Assert.Equal("1,0 1,2 2,1 0,1", Write([At("1,1")._AdjacentBlocks]));
        Assert.Same(At("0,0"), At("1,1")._LeftUpperAdjacentBlock);
        Assert.Same(At("2,2"), At("1,1")._RightDownAdjacentBlock);
        Assert.Null(At("2,2")._RightUpperAdjacentBlock);
        Assert.Equal(-0.79f, At("0,0")._Block.LocalPosition.X, 4);
        Assert.Equal(0.79f, At("0,0")._Candy!.LocalPosition.Y, 4);
    }

    [Fact]
    public void An_object_that_is_on_no_cell_gets_the_first_playable_one_with_an_object()
    {
        var board = Build("x 2 3 / 4 5 6 / codes / 0 14 46 / 46 46 46");
        var stranger = new SceneObject("Candy_1");
        Assert.Null(board.Grid.returnBlockForCandy(stranger));
        Assert.Same(At("0,2"), board.Grid.GetBlockFromCandy(stranger));
        Assert.Same(At("1,1"), board.Grid.GetBlockFromCandy(At("1,1")._Candy));
        Assert.Equal(4, board.Grid.GetNoramalBlockCounts());
        Assert.Equal("0,1 0,2 1,0 1,1 1,2", Write([board.Grid.GetAllBlocks()]));
        EngineObject.Destroy(At("0,2")._Candy);
        Assert.Same(At("1,0"), board.Grid.GetBlockFromCandy(stranger));
    }

    [Fact]
    public void Neighbours_count_sides_before_corners()
    {
        var board = Build("x 1:29 2 / 3:43 4 5:1 / 6 7:17 -");
        Assert.Equal("0,1 2,1 1,0 0,2 2,0", Write([board.getAdjecentBlockList(At("1,1"), false)]));
        board.Boss.smallYetiContainer.Add(At("0,1")._Candy!);
        Assert.Equal("1,2 2,1 1,0 0,2 2,0 2,2", Write([board.getAdjecentBlockList(At("1,1"), true)]));
    }

    [Theory]
    [InlineData(1, "0,1 0,2 0,3 0,4", "0,2")]
    [InlineData(1, "0,1 0,3", "0,2 is no cell of it: 0,1")]
    [InlineData(2, "0,1 0,2", "0,1")]
    [InlineData(0, "0,3 0,1", "0,3")]
    public void The_middle_of_a_line_lies_across_the_swipe(int swipe, string cells, string expected)
    {
        var board = Build("1 2 3 4 5");
        board.TouchSwipeDirection = swipe;
        var middle = board.getCenterBlock([.. cells.Split(' ').Select(At)]);
        Assert.EndsWith(middle.ToString(), expected);
    }

    [Fact]
    public void A_second_board_leaves_the_level_alone()
    {
        var board = Build("1 2 3");
        var second = board.Object.Add<GamePlay>();
        var controller = board.Object.Add<GameProcess>();
        var finder = board.Object.Add<MatchIndicator>();
        Stage.Step();
        Assert.True(second == null && controller == null && finder == null);
        Assert.True(board.Object != null && GamePlay.instance == board && MatchIndicator.instance != null);
    }

    [Fact]
    public void A_new_colour_drops_markers_and_the_spares_keep_the_balance()
    {
        var board = Build("3:1 2 6:43 / colours 7");
        int Spares(int colour) => board.SpareSweets.All.Count(spare => spare.Colour() == colour);
        var stripe = At("0,0")._Candy!;
        stripe.Name += ",marked";
        var (threes, fives) = (Spares(3), Spares(5));
        board.changeCandyColor(stripe, 5, false);
        Assert.Equal(("Candy_5", "Candy_5_Stripe_Up"), (stripe.Name, stripe.Require<sp2dSprite>().CurrentSprite.name));
        Assert.Equal((threes + 1, fives - 1), (Spares(3), Spares(5)));

        // Ghosts have no colour to change.
        board.changeCandyColor(At("0,2")._Candy!, 1, false);
        Assert.Equal("Candy_1,ghost", At("0,2")._Candy!.Name);
    }

    [Theory]
    [InlineData(20, "11223344556677")]
    [InlineData(5, "11111")]
    public void Spares_are_recoloured_in_equal_runs(int count, string expected)
    {
        var board = Build("1 2 3 4 5 / 1 2 3 4 5 / 1 2 3 4 5");
        while (board.SpareSweets.All.Count > count) board.SpareSweets.TakeSpare();
        var rest = board.SpareSweets.All.Skip(expected.Length).Select(spare => spare.Colour()).ToList();
        board.SpareSweets.resetGarbage();
        Assert.Equal(expected, string.Concat(board.SpareSweets.All.Take(expected.Length).Select(spare => spare.Colour())));
        Assert.Equal(rest, board.SpareSweets.All.Skip(expected.Length).Select(spare => spare.Colour()));
    }

    [Fact]
    public void An_unknown_sprite_changes_nothing()
    {
        Build("1");
        var sprite = At("0,0")._Candy!.Require<sp2dSprite>();
        Assert.False(sprite.SetSprite("candy_1"));
        Assert.Equal("Candy_1", sprite.CurrentSprite.name);
        sprite.spritesInCollection = ["a", "", "b", "a"];
        sprite.spriteId = 7;
        Assert.Equal(("a", 0, -1), (sprite.CurrentSprite.name, sprite.spriteId, sprite.GetSpriteIdByName("")));
        sprite.spriteId = -1;
        Assert.Equal("a", sprite.CurrentSprite.name);
    }
}
