using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A sign beside some of the buttons that lead to a login: the coins for the first login. After that login it never
/// shows again.
/// </summary>
public sealed class FirstLoginCoins : Component
{
    /// <summary>
    /// Hidden until the next login: a player has logged out of their account by e-mail, and would get no coins.
    /// </summary>
    private bool isHiddenByLogout;

    // Listens also while it is hidden: the player may log in and out in a window above the map, and then it may have to
    // come back.
    protected override void OnCreate() => ScreenEvents.OnScreenChanged += OnScreenChanged;

    protected override void OnDestroy() => ScreenEvents.OnScreenChanged -= OnScreenChanged;

    protected override void OnEnable()
    {
        FacebookManager.OnLoginCompleted += OnLoginCompleted;
        Object.Require("number").Require<TextView>().Text = FirstLoginGift.PromisedCoins;
        isHiddenByLogout = false;
        if (FirstLoginGift.IsOver)
            Object.SetActive(false);
        else if (MailAccount.IsLoggedOut)
            HideUntilLogin();
    }

    protected override void OnDisable() => FacebookManager.OnLoginCompleted -= OnLoginCompleted;

    private void OnScreenChanged(bool isSpawned, string name)
    {
        if (MailAccount.IsLoggedOut)
            HideUntilLogin();
        else if (isHiddenByLogout)
            ShowAgain();
    }

    private void HideUntilLogin()
    {
        isHiddenByLogout = true;
        Object.SetActive(false);
    }

    private void ShowAgain()
    {
        isHiddenByLogout = false;
        Object.SetActive(true);
    }

    private void OnLoginCompleted(bool isDone)
    {
        if (isDone)
            Object.SetActive(false);
    }
}
