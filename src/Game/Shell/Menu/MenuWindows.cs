using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Opens windows over the main menu: the exchange of sounds, for those who make levels. The others are for editions of
/// the game whose menu leads to them; here the developer panel does.
/// </summary>
public sealed class MenuWindows : Component
{
    private const float BonusDelay = 1,
        LanguageDelay = 0.3f;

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

    internal void OpenDailyBonus()
    {
        if (MayOpen)
            Stack.OpenScreen("DailyRewards");
    }

    /// <summary>Asks a new player for the language, in other editions of the game.</summary>
    /// <param name="code">The one that suits the player beside English, such as "DE".</param>
    public IEnumerator<Wait> AskForLanguage(string code)
    {
        yield return Wait.Seconds(LanguageDelay);
        if (MayOpen)
            LanguagePrompt.Open(code);
    }

    // ---- Buttons ----

    public void OpenOtherGames() => Stack.OpenScreen("TryOtherGameScreen");

    public void OpenLogin()
    {
        if (MayOpen)
            Stack.OpenScreen("FacebookLogin");
    }

    /// <summary>Greets a player who has just logged in.</summary>
    public void ShowLoginGreeting() => Object.Parent!.ShowPart("GoogleLoginSuccessful", isShown: true);

    public void OpenLeaguePrize()
    {
        if (!SettledLeagueTournament.IsPrizeTaken)
            Stack.OpenScreen("League_Winner_Rewards");
    }

    public void OpenTournamentStart() => OpenOverMenuOrMap("TournamentStartScreen");

    public void OpenTournamentEnd() => OpenOverMenuOrMap("TournamentClosedScreen");

    private void OpenOverMenuOrMap(string window)
    {
        if (Stack.PeekScreen() == Object || Stack.PeekScreenName() == ScreenNames.Map)
            Stack.OpenScreen(window);
    }

    public void OnSoundReplaceButtonPressed()
    {
        if (!InputController.IsInputEnabled)
            return;
        InputController.Instance.DisableInputFor(ButtonTaps.TapTime);
        Stack.OpenScreen("AudioReplacer");
    }
}
