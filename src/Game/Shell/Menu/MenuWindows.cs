using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Opens windows over the main menu: a daily bonus, the start and end of a tournament, a choice of languages.
/// </summary>
public sealed class MenuWindows : Component
{
    private const float BonusDelay = 1,
        LanguageDelay = 0.3f,
        TapPause = 0.5f;

    private static ScreenStack Stack => ScreenStack.Instance;

    private bool IsMenuOnTop => Stack.PeekScreen() == Object;

    /// <summary>Nothing else has opened meanwhile, and the player doesn't leave the menu.</summary>
    private bool MayOpen => IsMenuOnTop && !Object.Require<MenuPlay>().IsLeaving;

    protected override void OnDisable() => DailyCard.OnDue -= OnDailyCardDue;

    // ---- Windows that open by themselves ----

    internal void WaitForDailyBonus() => DailyCard.OnDue += OnDailyCardDue;

    private void OnDailyCardDue() => OpenBonusOrInput(isBonusWaiting: true);

    /// <summary>Opens the bonus. If none is due, opens the input, which has been shut while the menu came in.</summary>
    internal void OpenBonusOrInput(bool isBonusWaiting)
    {
        if (isBonusWaiting && IsMenuOnTop)
            CallLater(nameof(OpenDailyBonus), BonusDelay);
        else if (!MenuPlay.HasBeenPressed)
            InputController.Instance.EnableInput();
    }

    public void OpenDailyBonus() => OpenAndEnableInput("DailyRewards");

    public void OpenFacebookLogin() => OpenAndEnableInput("FacebookLogin");

    private void OpenAndEnableInput(string window)
    {
        if (MayOpen)
            Stack.OpenScreen(window);
        InputController.Instance.EnableInput();
    }

    /// <summary>Asks a new player for the language.</summary>
    /// <param name="code">The one that suits the player beside English, such as "DE".</param>
    public IEnumerator<Wait> AskForLanguage(string code)
    {
        yield return Wait.Seconds(LanguageDelay);
        if (MayOpen)
            LanguageOffer.Open(code);
    }

    // ---- Tournaments ----

    public void ShowTournamentStartScreen() => OpenOverMenuOrMap("TournamentStartScreen");

    public void ShowTournamentCloseScreen() => OpenOverMenuOrMap("TournamentClosedScreen");

    private static void OpenOverMenuOrMap(string window)
    {
        if (Stack.PeekScreenName() is "MainMenu" or ScreenNames.Map)
            Stack.OpenScreen(window);
    }

    public void ShowTournamentCompleteScreen()
    {
        if (!SettledLeagueTournament.IsPrizeTaken)
            Stack.OpenScreen("League_Winner_Rewards");
    }

    // ---- Buttons ----

    public void OpenDailyRewards() => Stack.OpenScreen("DailyRewards");

    public void OpenOtherGames() => Stack.OpenScreen("TryOtherGameScreen");

    public void OnSoundReplaceButtonPressed()
    {
        if (!InputController.IsInputEnabled)
            return;
        InputController.Instance.DisableInputFor(TapPause);
        Stack.OpenScreen("AudioReplacer");
    }

    /// <summary>
    /// Switches whether a tap on a special sweet sets it off, and writes the new state on the button.
    /// </summary>
    public void OnTapPowerButtonPressed(TextView text)
    {
        var isOn = Settings.GetInt(PieceTaps.TapToFireKey) == 0;
        Settings.SetInt(PieceTaps.TapToFireKey, isOn ? 1 : 0);
        text.Text = isOn ? "True" : "False";
    }
}
