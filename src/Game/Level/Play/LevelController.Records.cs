using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Writes down how a level went: in the player's record, in the cloud, and in the history of attempts.
/// </summary>
public partial class LevelController
{
    /// <summary>Writes down how the player was doing at the first win of a level.</summary>
    private void FillRecord(LevelRecord record, LevelScreen screen)
    {
        record.CoinBalance = Wallet.Balance;
        record.CompTime = DateText.Write(Clock.Utc);
        record.RemainingMoves = screen.MovesLeft;
        record.EndSession = SessionManager.Instance.SessionCount;
        record.LevelType = screen.LevelForm;
        record.PlayerId = UserProfile.PlayerId;
        record.SocialId = FacebookManager.Instance.MyId;
        if (RescueCount < 2)
            return;
        record.MultipleRescues++;
        record.MaxRescueCount = Math.Max(record.MaxRescueCount, RescueCount);
    }

    /// <summary>
    /// The cloud hears from paying players how often they visit the shop during a level, and buy there. Both are
    /// counted anew with each new level.
    /// </summary>
    private static void RestartShopCounts()
    {
        if (ShopCounts.Purchases < 1)
            return;
        Settings.SetInt(ShopCounts.LevelVisitsKey, 0);
        Settings.SetInt(ShopCounts.LevelPurchasesKey, 0);
    }

    public void UploadRecord(LevelRecord record)
    {
        if (Constants.IsCloudEnabled && UserProfile.PlayedEventName.Length == 0)
            LevelUpload.Update(record);
    }

    /// <summary>Adds this play to the history of attempts, if the level is the player's newest one.</summary>
    public void NoteAttempt(bool isComplete)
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
                RemainingMoves = isComplete ? screen.MovesLeft : 0,
                RescueCount = RescueCount,
                UsedPowerCount = newest is null ? 0 : newest.TotalUsedInGamePower,
                UsedBoostCount = newest is null ? 0 : newest.TotalUsedBoostPower,
                IsWon = isComplete,
                CoinBalance = Wallet.Balance,
                RetryCount = history.GetRetryCount(level) + (isComplete ? 0 : 1),
            }
        );
    }
}
