using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A sign beside each button that logs in: "+15" coins for the first login. After that login it never shows again.
/// </summary>
public sealed class FirstLoginCoins : Component
{
    private const int TextMovesToMiddle = 0;

    /// <summary>In these windows the text beside the sign makes room for it.</summary>
    private static readonly string[] Windows =
    [
        "EpisodeScreen",
        "LevelFail",
        "LevelComplete",
        "BoostScreen",
        "FacebookLogin",
    ];

    /// <summary>
    /// <see cref="TextMovesToMiddle"/> if the text beside the sign does so once the sign has gone. Any other number if
    /// it stays. The template sets this.
    /// </summary>
    public int Type;

    /// <summary>
    /// Hidden because whoever logs in next gets no coins: a player has logged out of their account by e-mail.
    /// </summary>
    private bool isHiddenByLogout;

    // Listens also while it is hidden: the player may log in and out in a window above the map, and then it may have to
    // come back.
    protected override void OnCreate() => ScreenNews.OnScreenChanged += OnScreenChanged;

    protected override void OnDestroy() => ScreenNews.OnScreenChanged -= OnScreenChanged;

    protected override void OnEnable()
    {
        FacebookManager.OnLoginCompleted += OnLoginCompleted;
        isHiddenByLogout = false;
        if (Settings.GetInt(SocialLoginEnd.GiftTakenKey) == 1)
            HideCoins();
        else
            UpdateForLogout();
    }

    protected override void OnDisable() => FacebookManager.OnLoginCompleted -= OnLoginCompleted;

    private void UpdateForLogout()
    {
        var isLoggedOut = MailAccount.IsLoggedOut;
        if (isLoggedOut == isHiddenByLogout)
            return;
        isHiddenByLogout = isLoggedOut;
        Object.SetActive(!isLoggedOut);
    }

    private void OnScreenChanged(bool isSpawned, string name) => UpdateForLogout();

    private void OnLoginCompleted(bool isDone)
    {
        if (isDone)
            HideCoins();
    }

    public void HideCoins()
    {
        if (Type == TextMovesToMiddle && Windows.Contains(ScreenStack.Instance.PeekScreenName()))
            MoveTextToMiddle();
        Object.SetActive(false);
    }

    private void MoveTextToMiddle()
    {
        if (Object.Parent!.Find("Text") is { } text)
            text.AnchoredPosition = text.AnchoredPosition with { X = 0 };
    }
}
