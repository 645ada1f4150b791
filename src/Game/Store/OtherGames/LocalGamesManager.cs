using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The games of the player's own file: which one the round button shows next, and which are installed.</summary>
public sealed class LocalGamesManager : Singleton<LocalGamesManager>
{
    private const string NextKey = "SpotAdButtonIndex";

    /// <summary>One of them as it is shown. The list has the order of <see cref="UserProfile.LocalGames"/>.</summary>
    public sealed record LocalGame(string GameName, string PackageName, string ButtonText)
    {
        public bool IsInstalled { get; init; }

        public bool IsNotInstalled => !IsInstalled;
    }

    /// <summary>Place in the list of the game that the button shows; -1 before there is a list.</summary>
    public int GameIndex { get; private set; } = -1;

    public List<LocalGame> Games { get; private set; } = [];

    public static event Action? OnGameChanged;

    protected override void OnStart()
    {
        if (GamePictureManager.Instance.HasPictures) FillGames();
    }

    public void FillGames()
    {
        Games =
        [
            .. UserProfile.LocalGames.Select(game => new LocalGame(game.GameName, game.PackageName, game.ButtonText)
            {
                IsInstalled = UserProfile.Instance.IsAppInstalled(game.PackageName),
            }),
        ];
        GameIndex = -1;
        MoveToNextGame(true);
    }

    /// <summary>One game on, through all of them and over restarts.</summary>
    public void MoveToNextGame(bool tellsListeners)
    {
        GameIndex = 0;
        if (Games.Count > 0)
        {
            var next = Settings.GetInt(NextKey);
            if (next > 0 && next < Games.Count) GameIndex = next;
            Settings.SetInt(NextKey, GameIndex + 1);
        }

        if (tellsListeners) Listeners.Call(OnGameChanged);
    }

    public void Initialize()
    {
        Settings.SetInt("ShowSpotAdBanner", 0);
        Settings.SetInt("ShowSpotAdBannerLifeController", 0);
    }
}
