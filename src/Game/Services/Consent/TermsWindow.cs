using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Terms, privacy and the choice about the player's data, before they agree. The map stores the choice with the consent.</summary>
public sealed class TermsWindow : ConsentWindow
{
    public Toggle? YesToggle, NoToggle;

    /// <summary>The toggles show the record: a change of theirs is the player's.</summary>
    private bool areTogglesSet;

    protected override void OnStart() => SetToggles();

    public void SetToggles()
    {
        areTogglesSet = false;
        var isOn = ConsentController.Consent.ads_personalized_status;
        if (YesToggle != null) YesToggle.IsOn = isOn;
        if (NoToggle != null) NoToggle.IsOn = !isOn;
        areTogglesSet = true;
    }

    public void OnYesToggled(bool isOn)
    {
        if (Hears(isOn)) ConsentController.ChoosePersonalized(isOn: true, isAnswer: false);
        SetSoon();
    }

    public void OnNoToggled(bool isOn)
    {
        if (Hears(isOn))
        {
            ConsentController.TryPersonalized(isOn: false);
            TermsRefusalWindow.Ask(Object);
        }

        SetSoon();
    }

    private bool Hears(bool isOn)
    {
        if (areTogglesSet) GameUIController.Instance.PlayButtonTapSound(GameUIController.ButtonType.Blue);
        return areTogglesSet && isOn;
    }

    /// <summary>One of the two is always on, also after a tap on that one.</summary>
    private void SetSoon()
    {
        if (areTogglesSet) CallLater(nameof(SetToggles), 0.05f);
    }
}

/// <summary>Makes sure of a no on the window of the terms; closed in any other way it stays a yes.</summary>
public sealed class TermsRefusalWindow : ConsentWindow
{
    private SceneObject? opener;
    private bool isConfirmed;

    /// <param name="terms">The window with the switch; it goes with a yes to this one.</param>
    internal static void Ask(SceneObject terms)
    {
        if (ScreenStack.Instance.OpenScreen("GDPR_TermsPrivacyConformation") is { } window) window.Require<TermsRefusalWindow>().opener = terms;
    }

    public void OnYesButtonPressed() => Press(nameof(OnYes));

    public void OnNoButtonPressed() => Press(nameof(OnClose));

    public void OnYes()
    {
        isConfirmed = true;
        ConsentController.ChoosePersonalized(isOn: false, isAnswer: true);
        OnClose();
        if (opener != null) ScreenStack.Instance.Close(opener);
    }

    protected override void OnDisable()
    {
        if (isConfirmed || opener == null) return;
        ConsentController.TryPersonalized(isOn: true);
        opener.Require<TermsWindow>().SetToggles();
    }
}
