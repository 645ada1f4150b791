using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A sign beside each button that logs in: "+15" coins for the first login. After that login it never shows again.
/// </summary>
public sealed class FirstLoginCoins : Component
{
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
    /// 0 if the text beside the sign moves to the middle once the sign has gone; any other number if not.
    /// </summary>
    public int Type;

    /// <summary>
    /// Hidden because whoever logs in next gets no coins: a player has logged out of their account by e-mail.
    /// </summary>
    private bool isKeptBack;

    // Listens also while it is hidden: the player may log in and out in a window above the map, and then it may have to
    // come back.
    protected override void OnCreate() => ScreenStack.OnScreenChanged += OnScreenChanged;

    protected override void OnDestroy() => ScreenStack.OnScreenChanged -= OnScreenChanged;

    protected override void OnEnable()
    {
        FacebookManager.OnLoginCompleted += OnLoginCompleted;
        isKeptBack = false;
        if (Settings.GetInt(CloudGateway.GiftTakenKey) == 1)
            HideCoins();
        else
            ShowOrKeepBack();
    }

    protected override void OnDisable() => FacebookManager.OnLoginCompleted -= OnLoginCompleted;

    private void ShowOrKeepBack()
    {
        var hasLeft = CloudGateway.IsLoggedOutOfMailAccount;
        if (hasLeft == isKeptBack)
            return;
        isKeptBack = hasLeft;
        Object.SetActive(!hasLeft);
    }

    private void OnScreenChanged(bool isSpawned, string name) => ShowOrKeepBack();

    private void OnLoginCompleted(bool isDone)
    {
        if (isDone)
            HideCoins();
    }

    public void HideCoins()
    {
        if (Type == 0 && Windows.Contains(ScreenStack.Instance.PeekScreenName()))
            MoveTextToMiddle();
        Object.SetActive(false);
    }

    private void MoveTextToMiddle()
    {
        if (Object.Parent!.Find("Text") is { } text)
            text.AnchoredPosition = text.AnchoredPosition with { X = 0 };
    }
}
