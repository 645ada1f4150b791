using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The games of the player's own file: which one the round button shows next, and which are installed.</summary>
public sealed class SpotAdsManager : Singleton<SpotAdsManager>
{
    private const string NextKey = "SpotAdButtonIndex";

    /// <summary>One of them as it is shown. The list has the order of <see cref="UserProfile.SpotAdPriorityList"/>.</summary>
    public sealed record SpotAdsClass(string ApplicationName, string PackageName, string IOSAppId, string ButtonText)
    {
        public bool isApplicationInstall { get; init; }

        public bool isDisplayApplication => !isApplicationInstall;
    }

    /// <summary>Place in the list of the game that the button shows; -1 before there is a list.</summary>
    public int DisplaySpotAdIndex { get; private set; } = -1;

    public List<SpotAdsClass> lstSpotAdsDisplay { get; private set; } = [];

    /// <summary>Pictures can be shown.</summary>
    public bool IsBannerDownloaded { get; internal set; }

    public static event Action? OnSpotAdsUpdate;

    protected override void OnStart()
    {
        if (IsBannerDownloaded) FillSpotAdListData();
    }

    public void FillSpotAdListData()
    {
        lstSpotAdsDisplay =
        [
            .. UserProfile.SpotAdPriorityList.Select(game => new SpotAdsClass(game.GameName, game.PackageName, game.IosAppId, game.ButtonText)
            {
                isApplicationInstall = UserProfile.instance.CheckForAppInstalled(game.PackageName),
            }),
        ];
        DisplaySpotAdIndex = -1;
        DisplayIndexinScreen(true);
    }

    /// <summary>One game on, through all of them and over restarts.</summary>
    public void DisplayIndexinScreen(bool isResponse)
    {
        DisplaySpotAdIndex = 0;
        if (lstSpotAdsDisplay.Count > 0)
        {
            var next = Settings.GetInt(NextKey);
            if (next > 0 && next < lstSpotAdsDisplay.Count) DisplaySpotAdIndex = next;
            Settings.SetInt(NextKey, DisplaySpotAdIndex + 1);
        }

        if (isResponse) Listeners.Call(OnSpotAdsUpdate);
    }

    public void init()
    {
        Settings.SetInt("ShowSpotAdBanner", 0);
        Settings.SetInt("ShowSpotAdBannerLifeController", 0);
    }
}
