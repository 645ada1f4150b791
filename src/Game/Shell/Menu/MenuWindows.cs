using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Opens windows over the main menu: by themselves the daily bonus and a choice of languages, others by a button.
/// </summary>
public sealed class MenuWindows : Component
{
    private const float BonusDelay = 1,
        LanguageDelay = 0.3f,
        TapPause = 0.5f;

    private static ScreenStack Stack => ScreenStack.Instance;

    /// <summary>Nothing else has opened meanwhile, and the player doesn't leave the menu.</summary>
    private bool MayOpen => Stack.PeekScreen() == Object && !Object.Require<MenuPlay>().IsLeaving;

    protected override void OnDisable() => DailyCard.OnDue -= OpenBonusSoon;

    // ---- Windows that open by themselves ----

    /// <summary>
    /// Opens the daily bonus as soon as it is due, if the player is still in the menu. In this edition they have left
    /// it by then.
    /// </summary>
    internal void WaitForDailyBonus()
    {
        DailyCard.OnDue += OpenBonusSoon;
        if (DailyCard.Instance.IsWaiting)
            OpenBonusSoon();
    }

    private void OpenBonusSoon() => CallLater(nameof(OpenDailyBonus), BonusDelay);

    private void OpenDailyBonus()
    {
        if (MayOpen)
            Stack.OpenScreen("DailyRewards");
    }

    /// <summary>Asks a new player for the language. For other editions: nothing calls it here.</summary>
    /// <param name="code">The one that suits the player beside English, such as "DE".</param>
    public IEnumerator<Wait> AskForLanguage(string code)
    {
        yield return Wait.Seconds(LanguageDelay);
        if (MayOpen)
            LanguagePrompt.Open(code);
    }

    // ---- Buttons ----

    /// <summary>For other editions, whose menu has such a button.</summary>
    public void OpenOtherGames() => Stack.OpenScreen("TryOtherGameScreen");

    public void OnSoundReplaceButtonPressed()
    {
        if (!InputController.IsInputEnabled)
            return;
        InputController.Instance.DisableInputFor(TapPause);
        Stack.OpenScreen("AudioReplacer");
    }
}
