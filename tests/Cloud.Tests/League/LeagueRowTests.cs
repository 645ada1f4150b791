using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>The makers change the rows of tournaments and prizes while players take part.</summary>
public sealed class LeagueRowTests : LeagueTournamentTest
{
    /// <param name="isOver">The game is started again after the end, not while the tournament still runs.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Another_row_in_its_place_ends_no_tournament(bool isOver)
    {
        Join();
        Blasts.AddScore(EnoughToLead);
        Stage.Run(0.5f);
        Empty("PL_Tournaments");
        Put(
            "PL_Tournaments",
            new Row
            {
                ["Id"] = "9",
                ["TournamentName"] = "Star",
                ["StartDate"] = WorldTime.Write(Monday),
                ["EndDate"] = WorldTime.Write(Monday.AddDays(9)),
                ["UserLimit"] = 99,
            }
        );

        if (!isOver)
        {
            StartAgain(2 * Hour);
            Assert.Equal((Phase.Running, EnoughToGetIn + EnoughToLead), State);
        }

        StartAgain(AfterTheEnd);

        Assert.True(Blasts.HasWonPrize);
        Assert.Equal(1, Blasts.PlayerRank);
        Assert.Equal(LeagueChange.Rises, StoredLeagueResult.Change);
    }

    /// <summary>Looked at 90 hours after the beginning: some have ended, some go on.</summary>
    /// <param name="typed">Hours that the tournament lasts when the player joins.</param>
    /// <param name="right">Hours that it lasts after the makers have mended its row.</param>
    /// <param name="isClosed">The game is not open meanwhile.</param>
    [Theory]
    // It would have run for 45 years.
    [InlineData(400_000, 76, true)]
    [InlineData(400_000, 76, false)]
    // It is prolonged by a day.
    [InlineData(76, 100, true)]
    [InlineData(76, 100, false)]
    public void An_end_that_is_put_right_holds_for_all_who_have_joined(int typed, int right, bool isClosed)
    {
        const int look = AfterTheEnd / Hour;
        Begin(Monday);
        WriteEnd(typed);
        Win(EnoughToGetIn);
        WriteEnd(right);
        if (isClosed)
        {
            StartAgain(look * Hour);
        }
        else
        {
            LookForEvents();
            Time.Advance(look * Hour);
            Stage.Run(2);
        }

        Assert.Equal(right > look ? Phase.Running : Phase.Over, State.Phase);

        static void WriteEnd(int hours) =>
            Put("PL_Tournaments", new Row(Tournament) { ["EndDate"] = WorldTime.Write(Monday.AddHours(hours)) });
    }

    [Fact]
    public void A_tournament_that_is_prolonged_after_its_end_runs_again_without_a_result()
    {
        Join();
        Blasts.AddScore(EnoughToLead);
        StartAgain(AfterTheEnd);
        Assert.True(Blasts.IsOver);
        Assert.True(Blasts.HasWonPrize);

        Put("PL_Tournaments", new Row(Tournament) { ["EndDate"] = WorldTime.Write(Monday.AddHours(100)) });
        LookForEvents();
        Assert.True(Blasts.IsRunning);
        Assert.False(Blasts.IsOver);
        Assert.False(Blasts.HasWonPrize);
    }

    /// <param name="typed">"Coin_100" was meant, 100 coins.</param>
    [Theory]
    [InlineData("Coins_100")]
    [InlineData("Rainbow_1,Coin_1OO")]
    public void A_mistyped_prize_comes_once_it_is_mended(string typed)
    {
        WinMistypedPrize(typed);

        // The coins can be read now. What only later versions know is left out.
        WriteFirstPrize("Coin_100,Snowball_1");
        StartAgain(Hour);
        Assert.True(Blasts.HasWonPrize);
        Assert.False(Blasts.HasEndedWithoutPrize);
        Assert.Equal(100, Blasts.Prizes.Sum(one => one.Amount));
    }

    [Fact]
    public void Without_a_prize_that_can_be_read_the_tournament_ends_after_a_day()
    {
        WinMistypedPrize("Coins_100");
        StartAgain(24 * Hour);
        Assert.False(Blasts.HasWonPrize);
        Assert.True(Blasts.HasEndedWithoutPrize);
        Assert.Equal(0, Blasts.Prizes.Sum(one => one.Amount));
    }

    /// <summary>
    /// The player is first when the tournament ends. At first neither the prize is shown, nor that there is none.
    /// </summary>
    private void WinMistypedPrize(string typed)
    {
        Join();
        Blasts.AddScore(EnoughToLead);
        WriteFirstPrize(typed);
        StartAgain(AfterTheEnd);
        Assert.True(Blasts.IsOver);
        Assert.False(Blasts.HasWonPrize);
        Assert.False(Blasts.HasEndedWithoutPrize);
    }

    private static void WriteFirstPrize(string prize) =>
        Put(
            "PL_BlastLeagueRewards",
            new Row
            {
                ["LeagueType"] = "Silver",
                ["Rank"] = 1,
                ["Rewards"] = prize,
            }
        );
}
