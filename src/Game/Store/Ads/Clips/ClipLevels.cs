using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Knows which levels may be followed by an advertising clip. The makers can change most of these rules;
/// <see cref="ClipFrequency"/> says how often a clip comes.
/// </summary>
internal static class ClipLevels
{
    private static RemoteConfig Remote => FirebaseController.Instance.Config;

    /// <summary>The makers write "false" to switch them off.</summary>
    private static bool HasAdsInFirstSession => Remote.AdsInFirstSessionSwitch != "false";

    /// <summary>Whether a clip may be loaded before the current level, to be shown after it.</summary>
    internal static bool CanLoadNow() =>
        AllowsClip(isFarEnough: UserProfile.LastUnlockedLevel > Remote.LastLevelBeforeAds);

    /// <summary>
    /// Whether a clip that is loaded may be shown after the current level. This begins one level earlier than
    /// <see cref="CanLoadNow"/>.
    /// </summary>
    internal static bool CanShowNow() =>
        !AdRemoval.IsOwned && AllowsClip(isFarEnough: UserProfile.LastUnlockedLevel >= Remote.LastLevelBeforeAds);

    private static bool AllowsClip(bool isFarEnough)
    {
        var level = UserProfile.CurrentLevel;
        if (IsShortlyBeforeReview(level))
            return false;
        // Until players are asked for a review of the game, a few chosen levels have a clip, and no others.
        if (level < Remote.FirstReviewLevel)
            return Remote.AdLevelsBeforeReview.Contains(level);
        var isFirstSession = SessionManager.Instance.SessionCount <= 1;
        if (isFirstSession && !HasAdsInFirstSession)
            return false;
        return isFarEnough || Remote.FixedAdLevels.Contains(level);
    }

    /// <summary>The player will soon be asked for a second review of the game, and is not to be annoyed now.</summary>
    private static bool IsShortlyBeforeReview(int level)
    {
        var sessionOfReview = Settings.GetInt(StoreReviewManager.LastSessionKey) + Remote.SessionsBetweenReviews;
        if (SessionManager.Instance.SessionCount < sessionOfReview)
            return false;
        var lastLevelWithoutAds = Remote.SecondReviewLevel;
        var firstLevelWithoutAds = lastLevelWithoutAds - Remote.LevelsWithoutAdsBeforeReview;
        return level >= firstLevelWithoutAds && level <= lastLevelWithoutAds;
    }
}
