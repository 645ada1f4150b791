using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Opens windows over the menu: a daily bonus, the start and end of a tournament, a choice of languages.
/// </summary>
public sealed partial class MainMenu
{
    private const float BonusDelay = 1,
        LanguageDelay = 0.3f;

    public void OfferMegaBonus()
    {
        if (!GameEditor.IsMakingLevels)
            OnDailyBonusDue(MegaBonusManager.Instance.IsDailyCardWaiting);
    }

    private void OnDailyCardDue() => OnDailyBonusDue(isBonusWaiting: true);

    /// <summary>Opens the bonus, or opens the input, which has been shut while the menu came in.</summary>
    public void OnDailyBonusDue(bool isBonusWaiting)
    {
        if (isBonusWaiting && IsOnTop)
            CallLater(nameof(OpenDailyBonus), BonusDelay);
        else if (!isPlayButtonPressed)
            InputController.Instance.EnableInput();
    }

    public void OpenDailyBonus() => OpenIfStillInMenu("DailyRewards");

    public void OpenFacebookLogin() => OpenIfStillInMenu("FacebookLogin");

    /// <summary>Not if something else has opened meanwhile, or the player leaves the menu.</summary>
    private void OpenIfStillInMenu(string window)
    {
        if (IsOnTop && !isLeaving)
            Stack.OpenScreen(window);
        InputController.Instance.EnableInput();
    }

    public void OpenDailyRewards() => Stack.OpenScreen("DailyRewards");

    public void OpenOtherGames() => Stack.OpenScreen("TryOtherGameScreen");

    public void ShowTournamentStartScreen() => OpenAtHome("TournamentStartScreen");

    public void ShowTournamentCloseScreen() => OpenAtHome("TournamentClosedScreen");

    /// <summary>Only while the menu or the map is on top.</summary>
    private static void OpenAtHome(string window)
    {
        if (Stack.PeekScreenName() is "MainMenu" or ScreenNames.Map)
            Stack.OpenScreen(window);
    }

    public void ShowTournamentCompleteScreen()
    {
        if (!StoredLeagueResult.IsPrizeTaken)
            Stack.OpenScreen("League_Winner_Rewards");
    }

    public void OnSoundReplaceButtonPressed()
    {
        if (!InputController.IsInputEnabled)
            return;
        InputController.Instance.DisableInputFor(PressPause);
        Stack.OpenScreen("AudioReplacer");
    }

    /// <summary>Asks a new player for the language.</summary>
    /// <param name="code">The one that suits the player beside English, such as "DE".</param>
    public IEnumerator<Wait> AskForLanguage(string code)
    {
        yield return Wait.Seconds(LanguageDelay);
        if (IsOnTop && !isLeaving)
            OfferLanguage(code);
    }

    internal static void OfferLanguage(string code)
    {
        if (Stack.OpenScreen("languageSelection_new") is not { } window)
            return;
        window.Require<LanguageOffer>().Offer(defaultCode: "EN", suggestedCode: code);
    }
}
