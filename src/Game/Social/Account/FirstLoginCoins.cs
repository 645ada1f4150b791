using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A sign beside each button that logs in: "+15" coins for the first login. After that login it never shows again.
/// </summary>
public sealed class FirstLoginCoins : Component
{
    /// <summary>In these windows the text beside the sign makes room for it.</summary>
    private static readonly string[] WindowsWithText =
    [
        "EpisodeScreen",
        "LevelFail",
        "LevelComplete",
        "BoostScreen",
        "FacebookLogin",
    ];

    /// <summary>The <see cref="Type"/> of signs whose text moves to the middle once the sign has gone.</summary>
    private const int TextMoves = 0;

    /// <summary>Set by the template: <see cref="TextMoves"/>, or 1 where the text stays.</summary>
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

    /// <summary>Hides the sign after a logout by e-mail, and shows it again after the next login.</summary>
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
        var movesText = Type == TextMoves && WindowsWithText.Contains(ScreenStack.Instance.PeekScreenName());
        if (movesText)
            MoveTextToMiddle();
        Object.SetActive(false);
    }

    private void MoveTextToMiddle()
    {
        if (Object.Parent!.Find("Text") is { } text)
            text.AnchoredPosition = text.AnchoredPosition with { X = 0 };
    }
}
