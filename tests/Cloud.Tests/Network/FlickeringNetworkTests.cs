using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>Every fourth request to the cloud's tables is lost, for as long as somebody plays.</summary>
public sealed class FlickeringNetworkTests : WindowPlayTest
{
    private const int Hour = 3600,
        FirstLevel = 21,
        OfferId = 14;

    /// <summary>Seconds that a player spends on the map after each level.</summary>
    private const float LevelPause = 180;

    [Fact]
    public void Whoever_plays_on_is_offered_no_more_than_with_a_good_network_and_loses_nothing()
    {
        var (good, bad) = (PlayForAnHour(isFlickering: false), PlayForAnHour(isFlickering: true));
        Assert.Equal(good.StarterPacks, bad.StarterPacks);
        Assert.Equal(good.Announcements, bad.Announcements);
        Assert.Equal("", bad.MissingLevels);
        Assert.InRange(bad.SlowestResult, 0, LevelPause);
    }

    /// <summary>What an hour of levels has brought.</summary>
    /// <param name="StarterPacks">How often the starter pack opened.</param>
    /// <param name="Announcements">How often the player's own offer was announced.</param>
    /// <param name="SlowestResult">Seconds in which the slowest result of a level came to the account.</param>
    /// <param name="MissingLevels">Those whose results have never arrived there.</param>
    private sealed record PlayedHour(int StarterPacks, int Announcements, float SlowestResult, string MissingLevels);

    private PlayedHour PlayForAnHour(bool isFlickering)
    {
        Player = $"{isFlickering}";
        OpenMap(FirstLevel);
        Stage.Run(5);
        BeginEvenSession();
        GiveOwnOffer();
        ToMap();

        var (packsBefore, announcements, slowest) = (StarterPackRotation.ShowCount, 0, 0f);
        OfferController.OnPhaseChanged += () => announcements += OfferController.Instance.IsOfferAnnounced ? 1 : 0;
        // Looks past the requests that get lost.
        var tables = Online.Current.Services.Tables;
        if (isFlickering)
            LoseSomeRequests();

        var end = Stage.RealTime + Hour;
        while (Stage.RealTime < end)
        {
            var level = UserProfile.LastUnlockedLevel;
            UserProfile.SetCurrentLevel(level);
            StartLevel();
            Win(stars: 3, score: 1000);

            var won = Stage.RealTime;
            TryWait(() => HasArrived(level), 300);
            slowest = Math.Max(slowest, (float)(Stage.RealTime - won));

            ToMap();
            Stage.Run(LevelPause);
            ToMap();
        }

        var played = Enumerable.Range(FirstLevel, UserProfile.LastUnlockedLevel - FirstLevel);
        return new PlayedHour(
            StarterPackRotation.ShowCount - packsBefore,
            announcements,
            slowest,
            string.Join(' ', played.Where(level => !HasArrived(level)))
        );

        bool HasArrived(int level)
        {
            var key = new Row { ["Unique_Id"] = UserProfile.PlayerId, ["LevelNo"] = level };
            return tables.Load("PL_LevelData", key).Result?.Number("LevelStar") == 3;
        }
    }

    /// <summary>Both players begin alike: the starter pack comes in every second session.</summary>
    private static void BeginEvenSession()
    {
        if (SessionManager.Instance.SessionCount % 2 == 1)
            SessionManager.Instance.StartNextSession();
    }

    private static void GiveOwnOffer()
    {
        var offer = new Row
        {
            ["OfferId"] = OfferId,
            ["Type"] = "Both",
            ["Sku"] = "a,b",
            ["Title"] = "Sweet",
            ["DynamoDBName"] = "Jar",
            ["Hours"] = 24,
            ["CountdownHours"] = 20,
        };
        Online.Current.Services.Tables.ReplaceRows("PL_DynamicOffers", [offer]).Wait();
        CloudOffer.Grant(OfferId);
    }

    private static void LoseSomeRequests()
    {
        var random = new Random(7);
        InterceptedTables.Begin(request =>
        {
            lock (random)
                if (random.Next(4) == 0)
                    throw new RequestFailedException(Outcome.Unreachable, "lost");
            return request.PassOn();
        });
    }

    /// <summary>Levels come in pages. One that is lost must not cost the others.</summary>
    [Fact]
    public void Far_players_are_synchronised_as_well()
    {
        const int level = 1500;
        Player = "far";
        OpenMap(level);
        LevelBatches.Upload([.. Enumerable.Range(1, level)], LevelRecords.Road);
        Stage.Run(5);
        StartAgain(() =>
        {
            Online.Switches.PageSize = 100;
            LoseSomeRequests();
        });
        // Fails if it is not done in a minute.
        Until(() => SyncState.HasCompleted, 60);
    }
}
