/*
 * Plays an hour of levels twice, once over a good network and once while requests to the tables
 * get lost, and compares what the player was offered and what reached the account. Loss takes the
 * place of the game's table service, throws for about a quarter of the calls and passes the rest
 * on. PlayForAnHour keeps hold of the direct tables before it installs Loss, so its own checks
 * cannot fail at random. The second test reads many levels in small pages through the same proxy.
 */
using System.Reflection;
using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>Every fourth request to the cloud's tables is lost, for as long as somebody plays.</summary>
public sealed class FlickeringNetworkTests : WindowPlayTest
{
    /// <summary>
    /// Seconds between two levels, and also the longest that a result may take to arrive.
    /// </summary>
    private const float LevelPause = 180;

    /// <summary>Sits between the game and the tables.</summary>
    public class Loss : DispatchProxy
    {
        /// <summary>
        /// The fixed seed repeats the same draws in each run. Losses are one in four on average,
        /// not strictly each fourth.
        /// </summary>
        private readonly Random random = new(7);
        private ITables tables = null!;

        /// <summary>
        /// Wraps whichever tables are installed at the moment. A second call would wrap the first
        /// proxy, and 7 of 16 requests would be lost instead of 4.
        /// </summary>
        internal static void Begin()
        {
            // The created object both derives from Loss and implements the interface, hence the
            // casts in both directions.
            var made = (Loss)Create<ITables, Loss>();
            made.tables = Online.Current.Services.Tables;
            Online.Current.Services.Tables = (ITables)(object)made;
        }

        protected override object? Invoke(MethodInfo? method, object?[]? args)
        {
            // Random does not bear use by several threads at once. Only the draw is locked, so
            // requests do not wait for one another.
            lock (random)
                if (random.Next(4) == 0)
                    throw new NotDoneException(Outcome.Unreachable, "lost");
            // Reached only by requests that are not lost: a lost write has changed nothing in the
            // tables.
            return method!.Invoke(tables, args);
        }
    }

    /// <summary>An hour of levels, from the 21st on.</summary>
    /// <returns>How often the starter pack opened and the player's own offer was announced; the slowest result on its
    /// way to the account, and what is not there after all.</returns>
    private (int Packs, int Announcements, float Slowest, string Missing) PlayForAnHour(bool isFlickering)
    {
        Player = $"{isFlickering}";
        OpenMap(21);
        Stage.Run(5);
        if (SessionManager.Instance.SessionCount % 2 == 1)
            SessionManager.Instance.BeginNextSession();
        Online
            .Current.Services.Tables.Put(
                "PL_DynamicOffers",
                [
                    new Row
                    {
                        ["OfferId"] = 14,
                        ["Type"] = "Both",
                        ["Sku"] = "a,b",
                        ["Title"] = "Sweet",
                        ["DynamoDBName"] = "Jar",
                        ["Hours"] = 24,
                        ["CountdownHours"] = 20,
                    },
                ]
            )
            .Wait();
        CloudGateway.Instance.GiveOffer(14);
        ToMap();
        var (packs, announcements, slowest) = (StarterPackController.GetShowCount(), 0, 0f);
        OfferController.OnOfferCountdownStarted += () => announcements++;
        // Taken before the proxy goes in, so Has sees what is really stored.
        var tables = Online.Current.Services.Tables;
        if (isFlickering)
            Loss.Begin();
        for (var end = Stage.RealTime + 3600; Stage.RealTime < end;)
        {
            var level = UserProfile.LastUnlockedLevel;
            UserProfile.SetCurrentLevel(level);
            StartLevel();
            Win(3, 1000);
            var won = Stage.RealTime;
            // Waits beyond LevelPause, so that a late result is measured and then fails the test
            // by its time.
            TryWait(() => Has(level), 300);
            slowest = Math.Max(slowest, (float)(Stage.RealTime - won));
            ToMap();
            Stage.Run(LevelPause);
            ToMap();
        }

        // Leaves out the last unlocked level, which is not won yet: with 30 unlocked, 21 to 29 are
        // checked.
        var missing = Enumerable.Range(21, UserProfile.LastUnlockedLevel - 21).Where(level => !Has(level));
        return (StarterPackController.GetShowCount() - packs, announcements, slowest, string.Join(' ', missing));

        bool Has(int level) =>
            tables
                .Load("PL_LevelData", new Row { ["Unique_Id"] = UserProfile.PlayerId, ["LevelNo"] = level })
                .Result?.Number("LevelStar") == 3;
    }

    [Fact]
    public void Whoever_plays_on_is_offered_no_more_than_with_a_good_one_and_loses_nothing()
    {
        var (good, bad) = (PlayForAnHour(false), PlayForAnHour(true));
        // The counts must be equal, not merely no higher: an offer that the bad network swallows
        // fails as well.
        Assert.Equal((good.Packs, good.Announcements, ""), (bad.Packs, bad.Announcements, bad.Missing));
        Assert.InRange(bad.Slowest, 0, LevelPause);
    }

    /// <summary>Levels come in pages. One that is lost must not cost the others.</summary>
    [Fact]
    public void Far_players_are_synchronised_as_well()
    {
        Player = "far";
        OpenMap(1500);
        CloudGateway.Instance.UploadLevels([.. Enumerable.Range(1, 1500)], UserProfile.LevelRecords);
        Stage.Run(5);
        StartAgain(() =>
        {
            // At 100 rows a page, 1500 levels need at least 15 requests, so some loss is nearly
            // certain.
            Online.Switches.PageSize = 100;
            Loss.Begin();
        });
        Until(() => CloudGateway.Instance.IsFirstSyncDone, 60);
    }
}
