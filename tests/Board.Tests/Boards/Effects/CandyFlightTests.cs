using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>
/// What the level asks for flies from the board to its picture among the goals; sweets also fly at the boss, and to the
/// special that a match makes of them.
/// </summary>
/// <remarks>
/// On the boards a number is a sweet of that colour, "2:Key" a key of colour 2 and "2:Key:5" one with a 5 on it.
/// "1,2" is a cell: row 1, column 2, both from 0.
/// </remarks>
public sealed class CandyFlightTests : BoardTest
{
    [Fact]
    public void The_number_of_an_order_follows_when_the_sweet_lands()
    {
        var board = Build("3 2 / 3 4\norders Sweet3=10");
        var text = Order.All[OrderId.Sweet3].TallyOn(board).Text!;
        text.Text = "10";
        board.Unsettled.AddToClear(At("0,0"));
        board.StartRoutine(board.Clearing.Run());
        Stage.Run(FlightTimes.OfSweets - 0.1f);

        // It is counted already, but still flies.
        Assert.Equal(1, board.Counted(OrderId.Sweet3));
        Assert.Equal("10", text.Text);

        // Meanwhile the cleared sweet has another colour and is needed elsewhere.
        board.SpareSweets.All[^1].Name = "Candy_1";
        Stage.Run(0.4f);
        Assert.Equal("9", text.Text);
    }

    /// <summary>Else each of them would keep its cell, and the rest of the row, for a tenth of a second.</summary>
    [Fact]
    public void Wanted_sweets_leave_as_a_rocket_passes()
    {
        // The stripe sends a rocket along the first row.
        var board = Build("5:StripeSide 3 4 3 4 3 4 3 4 / 1 2 1 2 1 2 1 2 1\norders Sweet3=10 Sweet4=10");
        var (third, fourth) = (Order.All[OrderId.Sweet3], Order.All[OrderId.Sweet4]);
        board.Unsettled.AddToClear(At("0,0"));
        board.StartRoutine(board.Clearing.Run());

        // It has not reached the end of the row yet.
        Stage.Run(0.22f);
        Assert.True(At("0,8").Piece!.ActiveSelf);

        // Soon after, all four sweets of each colour have left.
        Stage.Run(0.3f);
        Assert.Equal(4, third.TallyOn(board).Count);
        Assert.Equal(4, fourth.TallyOn(board).Count);
        Assert.DoesNotContain(board.Grid, cell => cell.Row == 0 && cell.Piece != null);

        // When they have landed, six of ten are left.
        Stage.Run(FlightTimes.OfSweets + 0.2f);
        Assert.Equal("6", third.TallyOn(board).Text!.Text);
        Assert.Equal("6", fourth.TallyOn(board).Text!.Text);
    }

    [Fact]
    public void A_sweet_that_was_gathered_flies_on_from_the_special()
    {
        var board = Build("3 3 3 3 / 1 2 4 1\norders Sweet3=10");
        var sweet = At("0,3").Piece!;
        board.GatheredSweets.GatherInCell([At("0,0"), At("0,1"), At("0,3")], At("0,1"));
        Stage.Run(0.6f);

        // It has gone into the special on 0,1, so its copy sets out from there.
        var copy = board.SweetCopies.ReplaceWithTrail(sweet)!;
        Assert.Equal(At("0,1").Tile.Position.X, copy.Position.X);
        Assert.False(sweet.Require<SpriteView>().Enabled);
    }

    [Fact]
    public void A_copy_is_clean_when_it_flies_again()
    {
        var board = Build("3 2 / 3 4\norders Sweet3=10");
        board.SweetFlights.Send(At("0,0"));
        Stage.Run(1);

        // The pool gives the copy that has just landed.
        var copy = ParticleSpawner.ParticlePool.Spawn("Candy_1")!;
        Assert.Equal(1f, copy.LocalScale.X);
        Assert.Equal(0f, copy.LocalAngle);
        Assert.Empty(copy.Children);

        // Nothing of its first flight shrinks or hides it later.
        Stage.Run(5);
        Assert.True(copy.ActiveSelf);
        Assert.Equal(1f, copy.LocalScale.X);
    }

    /// <summary>
    /// The new special appears with a ring, before the last sweet has quite arrived. By then the sweets have shrunk
    /// away.
    /// </summary>
    [Fact]
    public void What_is_gathered_does_not_hide_the_special_that_it_makes()
    {
        var board = Build("3 3 3 / 1 2 4");
        board.GhostSweets.Make(At("0,0").Piece!);
        board.GatheredSweets.GatherInCell([At("0,0"), At("0,1"), At("0,2")], At("0,1"));
        EffectPool[] pools = [GhostParticleSpawner.ParticlePool, ParticleSpawner.ParticlePool];
        // One of them is a ghost, and those fly from a pool of their own.
        var flying = pools.Select(pool => Assert.Single(pool.Object.Children, copy => copy.ActiveSelf)).ToList();
        Assert.All(flying, copy => Assert.Equal(1, copy.LocalScale.X));
        Stage.Run(0.32f);
        Assert.All(flying, copy => Assert.Equal(0, copy.LocalScale.X));
    }

    [Fact]
    public void A_copy_that_lands_after_its_board_has_gone_leaves_its_smoke_behind()
    {
        var board = Build("3 2 / 3 4\norders Sweet3=10");
        board.SweetFlights.Send(At("0,0"));
        EngineObject.Destroy(board);
        Stage.Run(1);
        Assert.Empty(ParticleSpawner.ParticlePool.Spawn("Candy_1")!.Children);
    }

    [Fact]
    public void What_is_left_of_a_bag_covers_the_old_one_and_flies_to_its_icon()
    {
        var board = Build("1 2 1 / 3 5:CandyBag:1 4 / 2 1 3\norders CandyBag=3");
        var bag = At("1,1").Piece!;
        board.StartRoutine(board.CandyBags.Hit(At("1,1"), bag));
        Stage.Run(0.8f);

        // The torn bag first stays where the whole one was.
        var place = bag.Position;
        var tornBag = LevelController.Instance!.PieceRoot!.Require("candy-bag-shock5(Clone)/bag");
        for (var end = Stage.Time + 0.55f; Stage.Time < end; Stage.Step())
        {
            Assert.Equal(place.X, tornBag.Position.X);
            Assert.Equal(place.Y, tornBag.Position.Y);
        }

        // Then it flies to the picture of its order.
        var row = board.GoalPanel.Root!.Require(ObjectiveRow.OfOrder(OrderId.CandyBag));
        var icon = row.Require(ObjectiveRow.Icon).Position;
        Stage.Run(1);
        Assert.Equal(icon.X, tornBag.Position.X);
        Assert.Equal(icon.Y, tornBag.Position.Y);
    }

    [Fact]
    public void A_full_pretzel_jar_flies_also_when_there_are_enough()
    {
        // Pretzel jars are the collector jars without a colour (0). This one still takes a pretzel.
        var board = Build("1 2 1 / 3 0:CollectorJar:1 4 / 2 1 3\norders PretzelJar=1");
        // The level asks for no more jars.
        board.Set("orderIds", "");
        board.PretzelJars.MarkFull(At("1,1").Piece!);
        board.StartRoutine(board.ResolveCascadeStep(finishMove: false));
        Stage.Run(0.7f);
        Assert.Contains(board.Object.Children, flying =>
            flying.Name.StartsWith("jarCollect", StringComparison.Ordinal)
        );
    }

    /// <summary>
    /// A plain candy hits twice as hard as a unit on the badge of a doughnut, which does not count itself. The boss is
    /// hurt by colour 3 only.
    /// </summary>
    [Theory]
    [InlineData("3", "+0", 5, 20f)]
    [InlineData("3:Doughnut", "+4", 20, 40f)]
    [InlineData("2", "+0", 0, 0f)]
    public void Sweets_of_the_right_colour_fly_at_the_boss(string sweet, string badge, int score, float damage)
    {
        var board = Build($"{sweet} 2 / 5 4");
        var boss = RevealBoss(board, hurtBy: 3);
        var piece = At("0,0").Piece!;
        var count = piece.Find("candyCount") ?? new SceneObject("candyCount", piece);
        count.GetOrAdd<TextView>().Text = badge;
        board.SweetFlights.Send(At("0,0"));
        Assert.Equal(score, board.Score.Points);
        Assert.Equal(damage, board.BossStun.DamageInMove);

        // The flight ends also if the boss has gone meanwhile.
        boss.SetActive(false);
        Stage.Run(2);
        Assert.DoesNotContain(ParticleSpawner.ParticlePoolRoot.Children, flying =>
            flying.Name == "Candy_1" && flying.ActiveSelf
        );
    }

    [Fact]
    public void Each_ingredient_is_counted_when_it_lands()
    {
        var board = Build("1 2 / 3 4\nset IngredientsLeft 2");
        var icon = new SceneObject("icon", new SceneObject("row"));
        for (var left = 1; left >= 0; left--)
        {
            var flying = new SceneObject("ingredient");
            board.StartRoutine(board.IngredientFlights.Land(new FlightArrival(flying, icon)));
            Assert.True(flying == null);
            Assert.Equal(left, board.Ingredients.IngredientsLeft);
        }
    }

    /// <summary>To beat the boss is the only goal of the level.</summary>
    /// <param name="hurtBy">The colour of the sweets that hurt it.</param>
    private static SceneObject RevealBoss(Board board, int hurtBy)
    {
        board.Set("IsRevealed", true);
        board.Set("objectives", new bool[Objective.Count]);
        board.Goals.Open(Objective.BossHealth);
        board.Set("bossColours", (int[])[hurtBy]);
        board.Set("hitsToBeat", 10);
        var boss = LevelScreen.Instance!.BossCharacter = new SceneObject("boss");
        board.BossFigure.SetCharacter(boss);
        return boss;
    }
}
