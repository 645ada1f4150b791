using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Asks the cloud what a place in a tournament of the leagues wins.</summary>
internal static class LeaguePrizes
{
    internal const string BlastRewardTable = "PL_BlastLeagueRewards",
        StarRewardTable = "PL_StarLeagueRewards";

    internal static void FetchForBlasts(int rank, LeagueType league) =>
        Fetch(BlastRewardTable, rank, league, BlastTournamentController.Instance);

    internal static void FetchForStars(int rank, LeagueType league) =>
        Fetch(StarRewardTable, rank, league, StarTournamentController.Instance);

    private static void Fetch(string table, int rank, LeagueType league, ISlotTournament tournament)
    {
        if (!CloudAccess.IsAvailable)
            return;
        var key = new Row { ["LeagueType"] = league.ToString(), ["Rank"] = rank };
        Online.Ask(
            "reward for a place",
            services => services.Tables.Load(table, key),
            DeviceHandover.IfSamePlayer<Answer<Row?>>(answer =>
            {
                if (answer.IsDone)
                    TakePrize(answer.Value?.Text("Rewards"));
                else
                    CloudLog.WriteFailure(table, answer.Outcome);
            })
        );

        void TakePrize(string? rewards)
        {
            var isMistyped = rewards is not null && !RewardTexts.CanBeRead(rewards);
            if (isMistyped && !tournament.IsLongOver)
            {
                // The makers have a day to put it right. Until then it is asked for again and again, and the map keeps
                // quiet about it.
                Log.Warn($"{table}: the prize for place {rank} in {league} cannot be read: \"{rewards}\"");
                tournament.HoldResult();
                return;
            }

            // A prize of which nothing can be read counts as none: its window would wait for ever.
            var hasPrize = rewards is not null && RewardTexts.Read(rewards).Count > 0;
            tournament.SetPrize(hasPrize ? rewards : null);
        }
    }
}
