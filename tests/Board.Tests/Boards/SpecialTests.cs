/*
 * Builds small boards from text, changes them, and checks which specials arise, how they are drawn
 * and which cells a blast takes. A test calls Build first, since At and the board's helpers work
 * on the board that it sets up. Changes run as routines: StartRoutine begins one, and Stage.Step
 * or Stage.Run lets time pass for what goes on after that. Most tests make their special through
 * Make at the end of the class, which starts the change but does not wait, so whoever checks later
 * effects has to step the stage.
 */
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>How things on the board become specials, what these look like, and what their blasts take.</summary>
/// <remarks>
/// On the boards a number is a sweet of that colour and "2:Key" a key of colour 2.
/// "1,2" is a cell: row 1, column 2, both from 0.
/// </remarks>
public sealed class SpecialTests : BoardTest
{
    [Theory]
    [InlineData(PieceKind.StripeUp, true)]
    [InlineData(PieceKind.ColourBomb, false)]
    public void Where_a_tap_fires_specials_a_colour_bomb_waits_for_its_swap(int kind, bool fires)
    {
        Build($"1 2 3 / 2 1:{kind} 4 / 3 4 2");
        Settings.SetInt("isTapOnPowerEnable", 1);
        var special = At("1,1").Piece;
        LevelController.Instance!.StartRoutine(Board.Instance!.PieceTaps.TapCell(At("1,1")));
        Stage.Run(1.5f);
        // Compares the object itself, not its kind: a special that has fired has left the cell,
        // whether the cell is now empty or holds a new sweet.
        Assert.Equal(fires, At("1,1").Piece != special);
    }

    [Fact]
    public void The_first_candy_that_falls_through_arrows_becomes_a_special()
    {
        var board = Build("1 2 / 2 3 / 4 1 / 3 2 / 4 3\nrefill 5 4");
        board.PlusCells.PlaceArrows(At("2,0"));

        // The two sweets below the arrows go, so two fall through.
        board.StartMove();
        board.HitAndQueue([At("3,0"), At("4,0")]);
        board.StartRoutine(board.Clearing.Run());
        board.StartRoutine(board.LetPiecesFall(finishMove: true));
        Stage.Run(5);

        Assert.True(InputController.IsInputEnabled);
        // From the top, column 0 is 1 2 4 3 4. Once the last two are gone, the 4 and then the 2
        // pass the arrows and end in rows 4 and 3. The kinds are sorted, so the test does not say
        // which of the two cells has the special, and the expected pair needs Sweet to have the
        // lower number.
        int[] kinds = [At("3,0").Piece!.Kind(), At("4,0").Piece!.Kind()];
        Assert.Equal([PieceKind.Sweet, PieceKind.WrapperPlus], kinds.Order());
        Assert.False(At("2,0").Piece!.Require<SpriteView>().Enabled, "the sweet under the arrows shows");
    }

    /// <summary>A number that no <see cref="SpecialType"/> has: the sweet stays a sweet.</summary>
    private const int NoSpecial = 8;

    /// <param name="name">
    /// Pieces match if they have the same name. So what matches no sweet of its colour has a second word in it.
    /// </param>
    [Theory]
    [InlineData(SpecialType.StripeUp, PieceKind.StripeUp, 150, "Candy_2")]
    [InlineData(SpecialType.Wrapper, PieceKind.Wrapper, 300, "Candy_2")]
    [InlineData(SpecialType.ColourBomb, PieceKind.ColourBomb, 500, "Candy_2,Chocolate")]
    [InlineData(SpecialType.RocketSquare, PieceKind.RocketSquare, 250, "Candy_2")]
    [InlineData(SpecialType.WrapperPlus, PieceKind.WrapperPlus, 200, "Candy_2")]
    [InlineData(SpecialType.FreezeBlast, PieceKind.FreezeBlast, 0, "Candy_2,FreezeBlast")]
    [InlineData(NoSpecial, PieceKind.Sweet, 0, "Candy_2")]
    public void Each_type_makes_its_object_and_brings_points(int type, int kind, int score, string name)
    {
        var board = Build("2 1");
        Make(board, "0,0", type);
        // No time has passed since Make: kind, points and name must be set before the routine
        // first waits.
        Assert.Equal(kind, At("0,0").Piece!.Kind());
        Assert.Equal(score, board.Score.Points);
        Assert.Equal(name, At("0,0").Piece!.Name);
    }

    [Fact]
    public void The_light_of_a_new_special_falls_with_it_and_stays_where_it_goes_off()
    {
        var board = Build("1 2 / 3 4 / 2 1\nrefill 5 4");
        var special = At("0,0").Piece!;
        board.StartRoutine(
            board.Specials.TurnIntoSpecial(At("0,0"), SpecialType.ColourBomb, SpecialOrigin.PlayerAction)
        );
        Stage.Step();
        // The list is made now, so that the same effects are followed below even after some go
        // dark. Effects that lie unused in the pool are inactive and stay out.
        var lights = ParticleSpawner.ParticlePoolRoot.Children.Where(effect => effect.ActiveSelf).ToList();
        Assert.Equal(["highlights", "power_generate", "rainbow_blast"], lights.Select(light => light.Name).Order());

        // The special falls by one cell, and its lights with it.
        board.HitAndQueue([At("2,0")]);
        // Works on the cells queued just before. With 2,0 empty, the 3 drops from row 1 to row 2
        // and the special from row 0 to row 1.
        board.StartRoutine(board.Clearing.Run());
        board.StartRoutine(board.LetPiecesFall(finishMove: false));
        Stage.Run(0.8f);
        Assert.True(At("1,0").Piece == special);
        Assert.All(lights, light =>
        {
            Assert.Equal(special.Position.X, light.Position.X);
            Assert.Equal(special.Position.Y, light.Position.Y);
        });

        // The special leaves the board. What still shines does not go with it.
        var place = special.Position;
        var stillLit = lights.FindAll(light => light.ActiveSelf);
        // Some lights may have burnt out during the fall. If all had, the last check would run
        // over an empty list and pass without testing anything.
        Assert.NotEmpty(stillLit);
        board.StartRoutine(board.SweetRecycler.Recycle(special, isAnimated: true));
        Stage.Run(0.3f);
        Assert.Equal(SweetMaker.SparePosition, special.Position);
        Assert.All(stillLit, light =>
        {
            Assert.True(light.ActiveInTree);
            Assert.Equal(place.X, light.Position.X);
            Assert.Equal(place.Y, light.Position.Y);
        });
    }

    [Theory]
    [InlineData(PieceKind.GiftBox)]
    [InlineData(PieceKind.Key)]
    [InlineData(PieceKind.CandyBag)]
    public void Some_objects_stay_what_they_are(int kind)
    {
        var board = Build($"2:{kind} 1");
        // The same type turns a plain sweet into a wrapper, so here it is the kind of the object
        // that prevents the change.
        Make(board, "0,0", SpecialType.Wrapper);
        Assert.Equal(kind, At("0,0").Piece!.Kind());
    }

    [Fact]
    public void A_ghost_that_becomes_a_wrapper_is_one_of_the_colour_that_it_shows()
    {
        var board = Build("2 1 1 3 / 3 2 4 2\ncolours 4");
        board.GhostSweets.Make(At("0,0").Piece!);
        Make(board, "0,0", SpecialType.Wrapper);
        Stage.Step();

        // The wrapper has colour 1, like the sweets beside it.
        var wrapper = At("0,0").Piece!;
        var look = Assert.Single(wrapper.Children, part => part.ActiveSelf);
        Assert.False(wrapper.Require<SpriteView>().Enabled);
        Assert.Equal("Candy_1_Wrapper", look.Require("Power").Require<SpriteView>().Sprite);
        // The result leaves out the cell asked about. Had the wrapper kept colour 2, nothing would
        // match, as its neighbours are a 1 and a 3.
        Assert.Equal("0,1 0,2", Write(board.MatchFinder.FindMatches(At("0,0"))));
    }

    [Fact]
    public void A_special_that_becomes_another_one_keeps_no_part_of_its_old_look()
    {
        var board = Build("2:StripeUp 1");
        Make(board, "0,0", SpecialType.RocketSquare);
        // Follows with no frame in between, so the look of the rocket must go even though it has
        // only just been made.
        Make(board, "0,0", SpecialType.Wrapper);
        Stage.Step();
        Assert.Equal("Candy_2_Bomb", Assert.Single(At("0,0").Piece!.Children, part => part.ActiveSelf).Name);
    }

    [Theory]
    [InlineData(PieceKind.ExtraTime)]
    [InlineData(PieceKind.ExtraMoves)]
    public void A_special_does_not_keep_the_number_of_what_it_was(int kind)
    {
        var board = Build($"2:{kind} 1");
        var parts = At("0,0").Piece!.Children.Where(part => part.ActiveSelf).ToList();
        Make(board, "0,0", SpecialType.StripeUp);
        Stage.Step();
        Assert.NotEmpty(parts);
        // These references were taken before the change and are not null themselves. The
        // comparison holds because a destroyed object counts as equal to null, which Assert.Null
        // would not see.
        Assert.All(parts, part => Assert.True(part == null));
        Assert.Equal("Candy_2_V_Rocket", Assert.Single(At("0,0").Piece!.Children, part => part.ActiveSelf).Name);
    }

    [Theory]
    [InlineData(PieceKind.StripeUp, "Candy_4_Stripe_Up")]
    [InlineData(PieceKind.Wrapper, "Candy_4_Wrapper")]
    public void A_special_of_another_colour_looks_like_it(int kind, string picture)
    {
        var board = Build($"2:{kind} 1");
        var piece = At("0,0").Piece!;
        // Changes a special that already exists, and its picture must follow at once, as no frame
        // passes before the check.
        board.PieceLook.SetPieceColour(piece, 4);
        var look = Assert.Single(piece.Children, part => part.ActiveSelf);
        Assert.Equal(picture, look.Find("Power")!.Require<BoardSprite>().Sprite);
    }

    /// <summary>The blast begins at 2,2. It takes no cell with snow, and none behind it.</summary>
    [Theory]
    [InlineData(3, "", "1,1 1,2 1,3 2,1 2,2 2,3 3,1 3,2 3,3")]
    [InlineData(3, "1,2", "1,1 1,3 2,1 2,2 2,3 3,1 3,2 3,3")]
    [InlineData(3, "1,2 2,1", "1,3 2,2 2,3 3,1 3,2 3,3")]
    [InlineData(
        5,
        "1,2",
        "0,0 0,1 0,3 0,4 1,0 1,1 1,3 1,4 2,0 2,1 2,2 2,3 2,4 3,0 3,1 3,2 3,3 3,4 4,0 4,1 4,2 4,3 4,4"
    )]
    public void Snow_shields_what_lies_behind_it(int size, string snow, string taken)
    {
        var board = Build("1 2 3 4 5 / 3 4 5 1 2 / 5 1 2 3 4 / 2 3 4 5 1 / 4 5 1 2 3");
        // Without RemoveEmptyEntries, the case with no snow would yield one empty place, which
        // names no cell.
        foreach (var place in snow.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            At(place).Code = CellCode.Snow;
        // The result includes 2,2 though takesMiddle is false. Snow on 1,2 with size 5 also saves
        // 0,2 behind it. The corner 1,1 is still taken then, and is spared only when both 1,2 and
        // 2,1 have snow.
        var found = board.SquareBlast.Fire(At("2,2"), size, takesMiddle: false, isVisible: false);
        // Sorted as text, so the order in which the blast finds cells does not matter, but the
        // expected lists must be sorted too. This equals the order by row and column while both
        // have one digit.
        Assert.Equal(taken, string.Join(' ', found.Select(cell => cell.ToString()).Order()));
    }

    /// <param name="type">One of <see cref="SpecialType"/>.</param>
    private static void Make(Board board, string place, int type) =>
        board.StartRoutine(board.Specials.TurnIntoSpecial(At(place), type));
}
