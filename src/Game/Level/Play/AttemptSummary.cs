namespace Pelloria.Game;

/// <summary>
/// Adds to the history of attempts how the player has done. The history keeps only attempts at the newest level of the
/// road.
/// </summary>
internal static class AttemptSummary
{
    internal static void AddIfNewest(bool isWon)
    {
        var level = UserProfile.CurrentLevel;
        var isNewest = UserProfile.PlayedEventName.Length == 0 && level >= UserProfile.LastUnlockedLevel;
        if (!isNewest)
            return;
        var (history, screen) = (AttemptHistory.Instance, LevelScreen.Instance!);
        var record = LevelRecords.Find(level);
        var lostTries = history.CountLost(level) + (isWon ? 0 : 1);
        history.Add(
            new LevelAttempt
            {
                LevelNumber = level,
                TotalMoves = screen.TotalMoves,
                RemainingMoves = isWon ? screen.MovesLeft : 0,
                RescueCount = LevelController.Instance!.RescueCount,
                UsedPowerCount = record?.BarPowersUsed ?? 0,
                UsedBoostCount = record?.BoostsUsed ?? 0,
                IsWon = isWon,
                CoinBalance = Wallet.Balance,
                RetryCount = lostTries,
            }
        );
    }
}
