namespace Pelloria.Game;

/// <summary>The store's own window for a review. While there is no store, nobody is asked.</summary>
public sealed class NativeReview_Manager : Singleton<NativeReview_Manager>
{
    /// <summary>The levels after which it may open; none is 0.</summary>
    public int FirstReviewLevel, SecondReviewLevel;

    /// <summary>The store has allowed it to be shown.</summary>
    public bool isRequestSuccess;

    public int Launched;

    public bool IsFirstReviewAvailable(int level) => level == FirstReviewLevel;

    public bool IsSecondRateUsFlow(int level) => level == SecondReviewLevel;

    public void LaunchReviewFlow() => Launched++;
}

/// <summary>The game's own question for a rating.</summary>
public static class RateUs_Manage
{
    public static bool IsRateUSFlowEnabled;
}
