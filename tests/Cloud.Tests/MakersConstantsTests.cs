using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>
/// The table of the cloud in which the makers tune the running game: each row has a name and a value.
/// </summary>
public sealed class MakersConstantsTests : ProfileTest
{
    [Fact]
    public void Constants_change_the_running_game()
    {
        const int offers = 5;
        Start();
        Settings.SetInt(ServerConstants.SocialSwitch, 1);
        BeginSessionWith(
            Constant("OfferPopup_Count", $"{offers}"),
            // What is no number counts as 0.
            Constant("ThemeSale_Count", "x"),
            Constant(ServerConstants.SocialSwitch, "0"),
            Constant("Google_Update_Version", "1.10")
        );
        Assert.Equal(offers, OfferPopups.MaxPerSession);
        Assert.Equal(0, SalePopupLimit.MaxShown);
        Assert.False(FacebookManager.IsAvailable);
        Assert.True(GameUpdateScreen.IsPending);
    }

    /// <summary>Other editions of the game read them there.</summary>
    [Fact]
    public void Constants_of_other_editions_are_kept_as_settings()
    {
        const int days = 3,
            players = 7;
        Start();
        BeginSessionWith(
            Constant("LCLeaderBoardDays", $"{days}"),
            // Entered as a number, not as a text.
            new Row { ["ConstantName"] = "LCLeaderBoardUserCount", ["Value"] = players },
            // The game knows no such name in small letters.
            Constant("boost_video_count", "9"),
            // A newer game in another store than this one's.
            Constant("Amazon_Update_Version", "9")
        );
        Assert.False(GameUpdateScreen.IsPending);
        Assert.Equal(days, Settings.GetInt("LeaderBoard_Days"));
        Assert.Equal(players, Settings.GetInt("LeaderBoard_UserCount"));
        Assert.Equal(0, Settings.GetInt("boost_video_count"));

        // These rows come with the game.
        Assert.Equal(2, Settings.GetInt("Boost_Video_Count"));
        Assert.Equal(5, Settings.GetInt("LeaderboardRequestTime"));
    }

    [Fact]
    public void The_table_begins_with_the_games_own_tries_for_special_levels()
    {
        Start();
        BeginSessionWith();
        var game = new RemoteConfig();
        var isEqual =
            Settings.GetText(RetriesWriteBack.LevelRetries) == game.EasierFormRetriesByLevel
            && Settings.GetInt(RetriesWriteBack.DefaultRetries) == game.EasierFormRetries;
        Assert.True(isEqual, "RemoteConfig and PL_ConstantsData.json differ. content/levels/README.md has them, too.");
    }

    /// <summary>
    /// After how many lost tries a level gets an easier form: that is tuned elsewhere, and the table has it as well.
    /// </summary>
    [Fact]
    public void Other_tries_for_special_levels_are_written_back_once_a_day()
    {
        const string first = "1-9=4",
            second = "1-9=5";
        const int day = 24 * 3600;
        Start();
        FirebaseController.Instance.Config.EasierFormRetriesByLevel = first;
        FetchConstants();
        Assert.Equal(first, Written());

        FirebaseController.Instance.Config.EasierFormRetriesByLevel = second;
        FetchConstants();
        Assert.Equal(first, Written());

        Time.Advance(day + 2);
        FetchConstants();
        Assert.Equal(second, Written());

        void FetchConstants()
        {
            ServerConstants.Fetch();
            Stage.Run(0.2f);
        }

        string Written()
        {
            Row? row = null;
            var key = new Row { ["ConstantName"] = "spl_level_retries" };
            Online.Send(
                "look",
                services => services.Tables.Load("PL_ConstantsData", key),
                answer => row = answer.Value
            );
            Stage.Step();
            return row!.Text("Value");
        }
    }

    /// <summary>By these the game finds out whether a store has a newer one.</summary>
    [Theory]
    [InlineData("1.9", "1.10", true)]
    [InlineData("1.10", "1.9", false)]
    [InlineData("1.8.8", "1.9", true)]
    [InlineData("1.9.9", "2", true)]
    [InlineData("2", "2.0", false)]
    [InlineData("1.8.8", "soon", false)]
    [InlineData("1.8.8", "", false)]
    public void Versions_are_compared_part_by_part(string own, string store, bool isOlder) =>
        Assert.Equal(isOlder, GameVersion.IsOlder(own, store));

    /// <summary>The makers write these rows, and a session begins. The table has several pages.</summary>
    private void BeginSessionWith(params Row[] constants)
    {
        Online.Send("set up", services => services.Tables.ReplaceRows("PL_ConstantsData", constants));
        Stage.Step();
        Online.Switches.PageSize = 10;
        CloudGateway.Instance.BeginSession();
        Stage.Run(0.5f);
    }

    private static Row Constant(string name, string value) => new() { ["ConstantName"] = name, ["Value"] = value };
}
