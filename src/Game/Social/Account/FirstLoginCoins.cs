using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The coins beside a button that logs in: they go for good with the first login.</summary>
public sealed class FirstLoginCoins : Component
{
    /// <summary>In these windows the button's text makes room for the coins.</summary>
    private static readonly string[] Windows = ["EpisodeScreen", "LevelFail", "LevelComplete", "BoostScreen", "FacebookLogin"];

    /// <summary>0: the text beside it goes to the middle once there is room.</summary>
    public int Type;

    private bool isKeptBack;

    // The map stands below the windows in which accounts are left and entered.
    protected override void OnCreate() => ScreenStack.OnScreenChanged += OnScreenChanged;

    protected override void OnDestroy() => ScreenStack.OnScreenChanged -= OnScreenChanged;

    protected override void OnEnable()
    {
        FacebookManager.OnLoginCompleted += OnLoginCompleted;
        isKeptBack = false;
        if (Settings.GetInt(CloudGateway.GiftTakenKey) == 1) HideCoins();
        else KeepBack();
    }

    protected override void OnDisable() => FacebookManager.OnLoginCompleted -= OnLoginCompleted;

    private void KeepBack()
    {
        var hasLeft = CloudGateway.HasLeftMailAccount;
        if (hasLeft == isKeptBack) return;
        isKeptBack = hasLeft;
        Object.SetActive(!hasLeft);
    }

    private void OnScreenChanged(bool isSpawned, string name) => KeepBack();

    private void OnLoginCompleted(bool isDone)
    {
        if (isDone) HideCoins();
    }

    public void HideCoins()
    {
        if (Type == 0 && Windows.Contains(ScreenStack.Instance.PeekScreenName()) && Object.Parent!.Find("Text") is { } text) text.AnchoredPosition = text.AnchoredPosition with { X = 0 };
        Object.SetActive(false);
    }
}
