/*
 * Checks the content in the online folder against what the game's code can handle, so that a
 * reward it cannot pay or a level it does not have fails here. The tests of league prizes read the
 * same JSON rows through ReadLeaguePrizes, which names every row with PlaceOf; expected places are
 * named by the same method, so both sides compare as plain text. Faults are gathered first and
 * asserted at the end, so one run lists them together. The number of levels is asked of the online
 * tables through a request, not read from a file.
 */
using System.Text.Json;
using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>
/// What the game brings along for its invented world fits the game: rewards, and the number of levels.
/// </summary>
public sealed class OnlineContentTests : StageTest
{
    /// <summary>
    /// A prize also has to be of use to every player: trays and the boss come in late levels, so no event may bring the
    /// powers against them.
    /// </summary>
    [Fact]
    public void The_rewards_of_all_events_can_be_paid()
    {
        // Built from the enum, so a new kind of reward counts as payable as soon as RewardGiver
        // can give it.
        HashSet<string> paid =
        [
            .. Enum.GetValues<GameRewardType>()
                .Where(kind =>
                    RewardGiver.CanGive(kind)
                    && kind is not (GameRewardType.FillTray or GameRewardType.RocketPower or GameRewardType.Rocket)
                )
                .Select(kind => kind.ToString()),
        ];
        // Wins in a row bring powers that lie on the next board, and more moves there.
        HashSet<string> helpInNextLevel =
        [
            "Stripe",
            "Bomb",
            "RocketBoxPower",
            "Rainbow",
            "OneMove",
            "ThreeMove",
            "FiveMove",
        ];
        // A reward must split into exactly a kind and a whole number: "Coin_5" passes, while
        // "Coin" and "Coin_5_1" are faults. The table decides which set of kinds applies.
        List<string> faults =
        [
            .. SeasonPlans.Check(ContentFolder.At("online"), (table, reward) =>
                reward.Split('_') is [var kind, var count]
                && (table == TrophyTournamentSearch.Table ? helpInNextLevel : paid).Contains(kind)
                && int.TryParse(count, out _)
            ),
        ];
        foreach (var prize in ReadLeaguePrizes())
        {
            // One row may hold several rewards, as in "Coin_100,Bomb_1"; each is looked up by the
            // part before its underscore.
            var unknown = prize.Rewards.Split(',').Where(reward => !paid.Contains(reward.Split('_')[0]));
            faults.AddRange(unknown.Select(reward => $"{prize.Place}: there is no reward \"{reward}\""));
        }

        Assert.True(faults.Count == 0, string.Join("\n", faults));
    }

    [Fact]
    public void The_leagues_have_prizes_for_the_places_that_win_and_for_no_others()
    {
        // Every file, league and rank from 1 to the last prize rank makes one expected place.
        // Raising Standings.LastPrizeRank therefore demands new rows in both files.
        var winners =
            from file in LeaguePrizeFiles
            from league in Enum.GetNames<LeagueType>()
            from rank in Enumerable.Range(1, Standings.LastPrizeRank)
            select PlaceOf(file, league, rank);
        var places = ReadLeaguePrizes().Select(prize => prize.Place).ToList();
        List<string> faults =
        [
            .. winners.Except(places).Select(place => $"{place} is missing"),
            .. places.Except(winners).Select(place => $"{place} wins nothing"),
        ];
        Assert.True(faults.Count == 0, string.Join("\n", faults));
    }

    [Fact]
    public void A_place_brings_as_many_coins_in_both_leagues()
    {
        // Cutting off the file name turns "file: Gold, place 1" into "Gold, place 1", so the rows
        // of both files fall into one group. The first reward of each row is compared as text, so
        // the coins have to stand first.
        var different = ReadLeaguePrizes()
            .Select(prize => (Place: prize.Place.Split(": ")[1], Coins: prize.Rewards.Split(',')[0]))
            .GroupBy(one => one.Place, one => one.Coins)
            .Where(coins => coins.Distinct().Count() > 1)
            .Select(coins => $"{coins.Key}: {string.Join(" or ", coins)}")
            .ToList();
        Assert.True(different.Count == 0, string.Join("\n", different));
    }

    private static readonly string[] LeaguePrizeFiles = ["PL_BlastLeagueRewards.json", "PL_StarLeagueRewards.json"];

    private static IEnumerable<(string Place, string Rewards)> ReadLeaguePrizes()
    {
        foreach (var file in LeaguePrizeFiles)
        {
            using var rows = JsonDocument.Parse(File.ReadAllText(ContentFolder.At($"online/tables/{file}")));
            // A row without one of these properties throws and fails the test that reads it. The
            // document stays open until the rows of its file have been passed on.
            foreach (var row in rows.RootElement.EnumerateArray())
                yield return (
                    PlaceOf(file, row.GetProperty("LeagueType").GetString()!, row.GetProperty("Rank").GetInt32()),
                    row.GetProperty("Rewards").GetString()!
                );
        }
    }

    /// <summary>
    /// The ": " after the file name is also where the comparison of coins splits the text, so the
    /// two must change together.
    /// </summary>
    private static string PlaceOf(string file, string league, int rank) => $"{file}: {league}, place {rank}";

    /// <summary>Otherwise the map would offer an episode that nobody can download.</summary>
    [Fact]
    public void The_world_promises_this_build_as_many_levels_as_there_are()
    {
        var build = GameData
            .Load<BuildValues>("VerificationData")!
            .All.ToDictionary(value => value.Name, value => value.Value);
        var key = new Row { ["AppVersion"] = build["Version"], ["Platform"] = build["PlatForm"] };
        Row? row = null;
        // The answer comes through a callback, so row is still null until the stage has made a
        // step.
        Online.Send("levels", services => services.Tables.Load("PL_EpisodeUpdate", key), answer => row = answer.Value);
        Stage.Step();
        // Without a row for this version and platform the comparison is false, and the message
        // says which row is needed.
        Assert.True(
            row?.Number("TotalLevels") == LastEpisode.Level,
            $"PL_EpisodeUpdate.json: version {build["Version"]} needs a row with {LastEpisode.Level} levels"
        );
    }
}
