using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows a page with a banner for each of the maker's other games in <see cref="LocalGameList.Games"/>. A tap on a page
/// opens that game's page in the store. There are two kinds: <see cref="ScrolledGamesScreen"/> on the map, and
/// <see cref="WonLevelGamesScreen"/> for won levels, which only the scene "HouseAds" opens at present.
/// </summary>
public abstract class TryOtherGameScreen : Component
{
    /// <summary>Seconds between two looks for pictures that are still being read.</summary>
    private const float RetryDelay = 0.3f;

    private const int MaxRetries = 10;

    private const float InputPause = 0.5f,
        TapDelay = 0.5f;

    /// <summary>The hidden page that is copied for each game.</summary>
    public SceneObject? PageTemplate;

    /// <summary>The parent of the pages.</summary>
    public SceneObject? GamePanel;

    /// <summary>The names that reports have for this window, and for a tap on a game in it.</summary>
    protected abstract string ReportedWindow { get; }

    protected abstract string ReportedTap { get; }

    /// <summary>The part of a page that shows the banner.</summary>
    protected abstract SceneObject BannerOf(SceneObject page);

    protected override void OnEnable()
    {
        RemovePages();
        StartRoutine(MakePages());
        Analytics.Instance.LogScreen(ReportedWindow);
    }

    // ---- Pages ----

    /// <summary>
    /// If pictures are still being read it waits for them, but only a while: then it shows what there is.
    /// </summary>
    private IEnumerator<Wait> MakePages()
    {
        for (var retries = 0; !GamePictureManager.Instance.HasAllPictures && retries < MaxRetries; retries++)
        {
            GamePictureManager.Instance.LoadPictures();
            yield return Wait.Seconds(RetryDelay);
        }

        LocalGameList.Games.ForEach(AddPage);
    }

    protected virtual void RemovePages() => RemoveChildren(GamePanel!);

    protected virtual void AddPage(LocalGameEntry game)
    {
        var page = Copy(PageTemplate!, GamePanel!);
        page.Name = game.GameName;
        if (GamePictureManager.Instance.BannerOf(game.GameName) is not { } banner)
        {
            page.SetActive(false);
            return;
        }

        BannerOf(page).Require<ImageView>().Sprite = banner;
        var button = page.Require("btn-download");
        if (IsInstalled(game))
            button.Require("Text").Require<TextView>().Text = LocaleManager.Instance.GetText("txtPlayNow1");
        page.Require<Button>().Clicked += _ => OnGameTapped(game, page);
        button.Require<Button>().Clicked += _ => OnGameTapped(game, page);
    }

    protected static SceneObject Copy(SceneObject template, SceneObject parent)
    {
        var made = template.Copy(parent);
        made.SetActive(true);
        return made;
    }

    protected static void RemoveChildren(SceneObject parent)
    {
        foreach (var child in parent.Children.ToList())
            Destroy(child);
    }

    private static bool IsInstalled(LocalGameEntry game) => InstalledGames.IsOnThisDevice(game.PackageName);

    // ---- Taps ----

    private void OnGameTapped(LocalGameEntry game, SceneObject page)
    {
        // What is named here goes into the report of a crash. For a page that is its first part.
        if (TryTap(tapped: page.Children[0]))
            StartRoutine(OpenStorePage(game));
    }

    private IEnumerator<Wait> OpenStorePage(LocalGameEntry game)
    {
        yield return Wait.Seconds(TapDelay);
        // The map's round button goes on to its next game, too.
        LocalGameRotation.Instance.MoveToNextGame();
        if (!IsInstalled(game))
            Analytics.Instance.LogEvent(ReportedTap);
        OnClose();
        StorePage.OpenInBrowser(game.PackageName);
    }

    public void OnClosePressed(SceneObject clickedButton)
    {
        if (TryTap(clickedButton))
            CallLater(nameof(OnClose), TapDelay);
    }

    /// <summary>Answers a tap with its sound, and names what was tapped in the report of a crash.</summary>
    private static bool TryTap(SceneObject tapped)
    {
        if (!InputController.IsInputEnabled)
            return false;
        InputController.Instance.DisableInputFor(InputPause);
        GameUIController.Instance.PlayTapSound(tapped);
        return true;
    }

    /// <summary>Closes the window. This component may lie on a part of it.</summary>
    public void OnClose()
    {
        var window = Object;
        while (window != null && !ScreenStack.Instance.OpenScreens.Contains(window))
            window = window.Parent;
        if (window != null)
            ScreenStack.Instance.Close(window);
    }
}
