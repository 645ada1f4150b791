namespace Pelloria.Game;

/// <summary>Adds to the history of attempts how the player has done, if the level is the newest one.</summary>
internal static class AttemptSummary
{
    internal static void Add(bool isWon)
    {
        var level = UserProfile.CurrentLevel;
        if (UserProfile.PlayedEventName.Length > 0 || level < UserProfile.LastUnlockedLevel)
            return;
        var (history, screen) = (AttemptHistory.Instance, LevelScreen.Instance!);
        var newest = LevelRecords.Find(UserProfile.LastUnlockedLevel, "");
        history.Add(
            new LevelAttempt
            {
                LevelNumber = level,
                TotalMoves = screen.TotalMoves,
                RemainingMoves = isWon ? screen.MovesLeft : 0,
                RescueCount = LevelController.Instance!.RescueCount,
                UsedPowerCount = newest?.TotalUsedInGamePower ?? 0,
                UsedBoostCount = newest?.TotalUsedBoostPower ?? 0,
                IsWon = isWon,
                CoinBalance = Wallet.Balance,
                RetryCount = history.GetRetryCount(level) + (isWon ? 0 : 1),
            }
        );
    }
}
