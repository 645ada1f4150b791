using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Asks the cloud what a rank in a tournament of the leagues wins.</summary>
internal static class LeaguePrizes
{
    internal const string BlastRewardTable = "PL_BlastLeagueRewards",
        StarRewardTable = "PL_StarLeagueRewards";

    internal static void Fetch(LeagueTournamentType kind, int rank, LeagueType league)
    {
        if (!CloudAccess.IsAvailable)
            return;
        var table = kind == LeagueTournamentType.Star ? StarRewardTable : BlastRewardTable;
        var key = new Row { ["LeagueType"] = league.ToString(), ["Rank"] = rank };
        Online.Send(
            "reward for a place",
            services => services.Tables.Load(table, key),
            DeviceHandover.OnlyForSamePlayer<Answer<Row?>>(answer =>
            {
                if (answer.IsDone)
                    ApplyPrize(answer.Value?.Text("Rewards") ?? "", $"place {rank} in {league}, {table}", kind);
                else
                    CloudLog.WriteFailure(table, answer.Outcome);
            })
        );
    }

    /// <param name="rewards">Such as "Coin_50,HammerPower_1"; empty if the rank wins nothing.</param>
    /// <param name="winner">Who wins them, for the log.</param>
    private static void ApplyPrize(string rewards, string winner, LeagueTournamentType kind)
    {
        var tournament = LeagueTournaments.Require(kind);
        var isMistyped = rewards.Length > 0 && !RewardTexts.IsValid(rewards);
        // For a while after the end, a mistyped prize is asked for again with each new list.
        var mayBeMended = isMistyped && !tournament.IsLongOver;
        if (mayBeMended)
        {
            Log.Warn($"The prize for {winner} cannot be read: \"{rewards}\"");
            tournament.HoldResult();
            return;
        }

        // A prize of which nothing can be read counts as none: its window would wait for ever.
        var hasPrize = RewardTexts.Read(rewards).Count > 0;
        tournament.SetPrize(hasPrize ? rewards : null);
    }
}
