namespace Pelloria.Game;

/// <summary>One attempt at a level.</summary>
public sealed class AnalyticalLevelData
{
    public int levelNo;

    /// <summary>The level was won.</summary>
    public bool Status;

    public int totalMove, remainingMove, retryCount, totalRescueCount, usedPowerCount, usedBoostPowerCount, CoinBalance;
}

/// <summary>The history of attempts at new levels.</summary>
public sealed class AnalyticalDataController : Singleton<AnalyticalDataController>
{
    private readonly List<AnalyticalLevelData> attempts = [];

    public AnalyticalLevelData? CurrentLevelData;

    public int GetLevelRetryCount(int level) => attempts.Count(attempt => attempt.levelNo == level && !attempt.Status);

    public void SaveData(bool isComplete)
    {
        if (CurrentLevelData is not null) attempts.Add(CurrentLevelData);
    }
}
