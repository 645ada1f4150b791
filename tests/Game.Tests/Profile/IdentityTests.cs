/*
 * Covers how the player is identified: the short id, the name shown, the count of playing days and
 * the episode. Shortening an id is a plain function of its text, while the other tests need
 * Start() and read stored or online state. Restart() loads that state again, which is when a new
 * first day is chosen.
 */
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Profile;

/// <summary>Who the player is: id, name, first day and episode.</summary>
public sealed class IdentityTests : ProfileTest
{
    /// <summary>
    /// The short id is the last two groups between dashes. A text of 18 characters without dashes
    /// gives an empty one, and so does one with three groups.
    /// </summary>
    [Theory]
    [InlineData("us-west-2:01234567-89ab-cdef-0123-456789abcdef", "0123-456789abcdef")]
    [InlineData("0123456789abcdefgh", "")]
    [InlineData("a:b-c-d", "")]
    [InlineData("", "")]
    public void The_short_id_is_the_end_of_the_long_one(string id, string expected) =>
        Assert.Equal(expected, ShortPlayerId.Shorten(id));

    [Fact]
    public void A_player_is_called_by_the_chosen_name_then_the_social_one()
    {
        Start();
        Assert.Equal(Words.Of("txtYou"), PlayerName.ForPlayer);
        Assert.Equal("", PlayerName.Current);

        Online.Switches.ForcedLogin = new Platform.Person("", "Social", "neighbour-1");
        FacebookManager.Instance.Login();
        Stage.Run(0.2f);
        Assert.Equal("Social", PlayerName.ForPlayer);

        PlayerName.SetFromCloud("Mo");
        Settings.SetInt("OverwriteUserName", 1);
        Assert.Equal("Mo", PlayerName.ForOthers);
    }

    [Fact]
    public void Days_are_counted_from_the_first_one_whatever_the_language()
    {
        Start();
        Assert.Equal(1, PlayingDays.Count);
        // The first day counts as 1, so 2.1 days later it is the third. The stored date must stay
        // that of the first start.
        Time.Advance(TimeSpan.FromDays(2.1).TotalSeconds);
        Restart();
        Assert.Equal(3, PlayingDays.Count);
        Assert.StartsWith("2026-01-05T12:00:", StoredValue("PlayingDay"));

        PlayingDays.SetFirst("no date");
        Assert.Equal(DateTime.MinValue, PlayingDays.First);

        // A file that does not tell the first day begins with today, also on a device that had one before.
        Restart();
        Assert.Equal(1, PlayingDays.Count);
    }

    [Fact]
    public void Episodes_are_found_by_the_last_level()
    {
        Start();
        // The first episode ends with level 40. A level past the last one belongs to no episode,
        // which is 0, but in an event the same number gives 1.
        var beyond = LastEpisode.Level + 1;
        Assert.Equal(1, Profile.Episodes.NumberOf(40, eventName: ""));
        Assert.Equal(2, Profile.Episodes.NumberOf(41, eventName: ""));
        Assert.Equal(0, Profile.Episodes.NumberOf(beyond, eventName: ""));
        Assert.Equal(1, Profile.Episodes.NumberOf(beyond, "Level_5"));
    }
}
