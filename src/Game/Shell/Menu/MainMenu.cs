using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The main menu, for an edition of the game that begins with it and not on the map (scene "MenuFirst"). Players only
/// pass by: once they have agreed to the terms and the game is loaded, they go on to the first level or the map. Those
/// who make levels stay until they press Play.
/// </summary>
/// <remarks>The parts of the menu have components of their own, most of them on the same object.</remarks>
public sealed class MainMenu : Component, ICloseHandler
{
    private MenuConsent Consent => Object.Require<MenuConsent>();

    protected override void OnStart() => StartRoutine(Open());

    private IEnumerator<Wait> Open()
    {
        if (!GameEditor.IsMakingLevels)
        {
            UseDeviceLanguage();
            Consent.AskIfNeeded();
            while (Consent.IsAsking)
                yield return Wait.Frame;
        }

        var play = Object.Require<MenuPlay>();
        play.ShowLoading(true);
        yield return StartRoutine(Object.Require<MainMenuLoader>().LoadGame());
        ScreenStack.Instance.PushScreen(Object);
        OrientationDetector.Instance.UnlockOrientation(isForced: true);
        Object.Require<MenuParticles>().ShowInSeason();
        if (GameEditor.IsMakingLevels)
            StayInMenu(play);
        else
            ContinueToGame(play);
    }

    private void StayInMenu(MenuPlay play)
    {
        play.ShowLoading(false);
        // With these, makers try out other sounds, and specials that a tap fires.
        Object.ShowPart("SoundReplace", isShown: true);
        Object.ShowPart("TapToFire", isShown: true);
    }

    private void ContinueToGame(MenuPlay play)
    {
        Object.Require<MenuConnectButton>().FollowAccount();
        Object.Require<MenuWindows>().WaitForDailyBonus();
        play.Leave();
    }

    /// <summary>Until the player has chosen a language, the game takes that of the device, if it has it.</summary>
    private static void UseDeviceLanguage()
    {
        if (LocaleManager.Instance.Languages.DeviceLocale is { } locale)
            LocaleManager.Instance.ChangeLocale(locale);
    }

    /// <summary>Nothing lies below the menu: the back key leaves it as it is.</summary>
    public bool OnCloseRequested() => false;
}
