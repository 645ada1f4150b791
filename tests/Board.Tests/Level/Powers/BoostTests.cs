using System.Xml.Linq;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Level;

/// <summary>
/// Boosts that the player has chosen before the level stand on the board before the first move. What finds no place
/// stays in the stock.
/// </summary>
public sealed class BoostTests : PowerTest
{
    [Fact]
    public void Boosts_and_a_crown_stand_on_the_board_before_the_first_move()
    {
        List<BoostChoice> boosts =
        [
            .. new[]
            {
                PowerIds.ColourBomb,
                PowerIds.PlusThreeMoves,
                PowerIds.RocketPop,
                PowerIds.BombPlusStripe,
            }.Select(Chosen),
        ];
        // A clip has brought a second colour bomb, and a rocket. There is no boss for the rocket: it must not come
        // twice after the next clip.
        boosts[0].AddFree();
        boosts[2].AddFree();
        Play(JellyLevel, boosts, [new(GameRewardType.Bomb, 1), new(GameRewardType.FiveMove, 1)]);
        Assert.Equal(2, Count(PieceKind.ColourBomb));
        Assert.Equal(2, Count(PieceKind.Wrapper));
        Assert.Equal(1, Count(PieceKind.StripeUp));

        // Five more moves come from the crown.
        const int bought = BoostEffects.MovesOfBoost + 5;
        var level = XElement.Load(ContentFolder.At($"levels/Level-{JellyLevel}.xml"));
        Assert.Equal((int)level.Element("NoOfMoves")! + bought, Screen.MovesLeft);
        // Without a boss the rocket is kept.
        Assert.Equal([1, 1, 2, 1], boosts.Select(boost => OwnedPowers.CountOf(boost.PowerId)));
        Assert.DoesNotContain(boosts, boost => boost.IsWanted);
        var record = LevelRecords.Find(UserProfile.LastUnlockedLevel, "")!;
        Assert.Equal(4, record.BoostsUsed);
        Assert.Equal("1_2", record.RainbowPower);
    }

    [Fact]
    public void Each_boost_is_seen_before_the_next_one_leaves_the_stock()
    {
        Play(JellyLevel);
        int[] ids = [PowerIds.ColourBomb, PowerIds.PlusThreeMoves];
        LevelController.Instance!.OfferedBoosts.AddRange(ids.Select(Chosen));
        var stock = OwnedPowers.CountOf(PowerIds.PlusThreeMoves);
        Board.StartRoutine(Board.Boosts.PlaceBoosts());
        for (var wait = 0; wait < 300 && Count(PieceKind.ColourBomb) == 0; wait++)
            Stage.Step();
        Stage.Run(0.4f);
        Assert.Equal(1, Count(PieceKind.ColourBomb));
        Assert.Equal(stock, OwnedPowers.CountOf(PowerIds.PlusThreeMoves));
        Stage.Run(0.3f);
        Assert.Equal(stock - 1, OwnedPowers.CountOf(PowerIds.PlusThreeMoves));
    }

    /// <summary>These levels have sticks, each of which keeps two neighbours from being swapped.</summary>
    [Theory]
    [InlineData(712)]
    [InlineData(2087)]
    public void Bomb_and_stripe_can_be_swapped_or_stay_in_the_stock(int level)
    {
        List<BoostChoice> boosts = [Chosen(PowerIds.BombPlusStripe)];
        Play(level, boosts);
        var (bomb, stripe) = (Only(PieceKind.Wrapper), Only(PieceKind.StripeUp));
        Assert.Contains(stripe, bomb.Neighbours);
        Assert.Null(Board.Sticks.FindStick(bomb, stripe));
        Assert.Equal(1, OwnedPowers.CountOf(PowerIds.BombPlusStripe));

        // Only the two at a stick are left: the boost waits for others.
        var stick = Board.Sticks.All[0];
        foreach (var cell in Board.Grid.GetPlainSweetCells().Where(cell => cell != stick.First && cell != stick.Second))
            cell.Piece!.SetKind(PieceKind.Licorice);
        foreach (var cell in (Cell[])[stick.First, stick.Second])
            cell.Piece!.SetKind(PieceKind.Sweet);
        boosts[0].Select();
        Board.StartRoutine(Board.Boosts.PlaceBoosts());
        Stage.Run(3);
        Assert.Equal(1, OwnedPowers.CountOf(PowerIds.BombPlusStripe));
        Assert.True(boosts[0].IsSelected);
        Assert.True(Board.Boosts.HasPendingBoosts);
        Assert.True(Screen.AcceptsTouches);

        static Cell Only(int kind) => Board.Grid.Single(cell => Board.HoldsKind(cell, kind));
    }

    [Fact]
    public void Colours_that_hurt_the_boss_swell_also_where_boosts_come_first()
    {
        var boost = Chosen(PowerIds.ColourBomb);
        boost.AddFree();
        Play("boss.xml", [boost]);
        var rows = Screen.BossObjectiveContainer!.Children.Where(row => row.ActiveSelf).ToList();
        var largest = 0f;
        for (var end = Stage.Time + 12; Stage.Time < end; Stage.Step())
            largest = Math.Max(largest, rows.Max(row => row.LocalScale.X));
        Assert.True(largest > 1.2f);
    }

    [Fact]
    public void Colours_that_hurt_the_boss_can_wait_until_he_has_come()
    {
        Play("boss.xml", []);
        var colours = Screen.BossObjectiveContainer!;
        Screen.StartRoutine(BossArrival.HideColours(Screen));
        Stage.Run(0.9f);
        Assert.False(colours.ActiveInTree);
        Stage.Run(0.2f);
        Assert.True(colours.ActiveInTree);
    }

    /// <summary>A boost that the player has chosen before the level.</summary>
    private static BoostChoice Chosen(int boost)
    {
        var choice = new BoostChoice(boost);
        choice.Select();
        return choice;
    }

    private static int Count(int kind) => Board.Grid.Count(cell => Board.HoldsKind(cell, kind));
}
