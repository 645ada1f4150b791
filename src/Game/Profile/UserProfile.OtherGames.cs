using Pelloria.Engine;

namespace Pelloria.Game;

public sealed partial class UserProfile
{
    /// <summary>Shows the maker's other games on the map, when all their pictures are there.</summary>
    public void CallOtherGamePopup(string screenName)
    {
        var others = CrossPromotionBannerManager.Instance;
        if (others.IsBannerDownloaded && others.CheckForBannerCount() && isInternetAvailable())
            EpisodeScreenManager.AddDetailsInPopupList(new PopupQueue("MoreGames", true, PopupPriority.DailyRewards));
    }
}
