using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>
/// How the players of a league's tournament are ranked and named, and how many of them rise and fall.
/// </summary>
public sealed class LeagueRulesTests : StageTest
{
    /// <summary>
    /// Unless the row says otherwise, 10 % of the players rise and 50 % fall. With fewer than 15 players the places are
    /// always the same.
    /// </summary>
    /// <param name="up">How many percent of the players rise: "Silver_15" for those of the league Silver.</param>
    /// <param name="down">How many percent fall.</param>
    /// <param name="lastUp">The last place that rises.</param>
    /// <param name="firstDown">The first place that falls: if half of 20 players fall, place 10.</param>
    [Theory]
    // The row says who rises, and nothing readable about who falls.
    [InlineData(LeagueType.Gold, "Silver_15;Gold_12", "Gold_x", 100, 12, 50)]
    // It says nothing about this league.
    [InlineData(LeagueType.Ruby, "Silver_15;Gold_12", "", 20, 2, 10)]
    // Just too few players for percents, and just enough.
    [InlineData(LeagueType.Silver, "", "", 14, 7, 8)]
    [InlineData(LeagueType.Silver, "", "", 15, 1, 7)]
    // 5 % of them are less than one player: the first one rises all the same.
    [InlineData(LeagueType.Gold, "Gold_5", "", 16, 1, 8)]
    public void How_many_rise_and_fall(
        LeagueType league,
        string up,
        string down,
        int players,
        int lastUp,
        int firstDown
    )
    {
        LeagueManager.Instance.PlayerLeague.MoveTo(league);
        var rules = LeagueManager.Instance.Rules;
        rules.SetPercents(up, down);
        Assert.Equal(lastUp, rules.GetLastPromotedRank(players));
        Assert.Equal(firstDown, rules.GetFirstDemotedRank(players));
    }

    [Fact]
    public void Equal_scores_share_a_place()
    {
        var players = Standings.Sort(new[] { 70, 50, 90, 70 }.Select(score => new TournamentPlayer("", "", score)));
        Assert.Equal([1, 2, 2, 4], Standings.WithRanks(players).Select(one => one.Rank));
    }

    [Fact]
    public void A_name_is_one_plain_short_line()
    {
        Assert.Equal("Ann color=red Lee", Standings.Readable("Ann\n<color=red> Lee"));
        Assert.Equal(24, Standings.Readable(new string('x', 500)).Length);

        // A letter may have two accents; a pile of them would cover the name above.
        const char accent = '\u0301';
        const string fourAccents = "\u0301\u0301\u0301\u0301",
            withInvisibleLettersBetween = "\u0301\u200b\u0301\u200b\u0301";
        foreach (var pile in (string[])[fourAccents, withInvisibleLettersBetween])
        {
            Assert.Equal(2, Standings.Readable($"A{pile}nn").Count(letter => letter == accent));
            Assert.Equal(2, PersonName.Clean($"A{pile}nn")!.Count(letter => letter == accent));
        }
    }
}
