using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Terms, privacy and the choice about the player's data, before they agree. The map stores the choice with the consent.</summary>
public sealed class TermsWindow : ConsentWindow
{
    public Toggle? YesToggle, NoToggle;

    /// <summary>The toggles show the record: a change of theirs is the player's.</summary>
    public bool AreTogglesSet;

    protected override void OnStart() => SetToggles();

    public void SetToggles()
    {
        AreTogglesSet = false;
        var isOn = ConsentController.Consent.ads_personalized_status;
        if (YesToggle != null) YesToggle.IsOn = isOn;
        if (NoToggle != null) NoToggle.IsOn = !isOn;
        AreTogglesSet = true;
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
            ConsentController.Consent.ads_personalized_status = false;
            if (ScreenStack.Instance.OpenScreen("GDPR_TermsPrivacyConformation") is { } window)
                window.Require<TermsRefusalWindow>().Opener = Object;
        }

        SetSoon();
    }

    private bool Hears(bool isOn)
    {
        if (AreTogglesSet) GameUIController.Instance.PlayButtonTapSound(GameUIController.ButtonType.Blue);
        return AreTogglesSet && isOn;
    }

    /// <summary>One of the two is always on, also after a tap on that one.</summary>
    private void SetSoon()
    {
        if (AreTogglesSet) CallLater(nameof(SetToggles), 0.05f);
    }
}

/// <summary>Makes sure of a no on the window of the terms; closed in any other way it stays a yes.</summary>
public sealed class TermsRefusalWindow : ConsentWindow
{
    public SceneObject? Opener;
    public bool IsConfirmed;

    public void OnYesButtonPressed() => Press(nameof(OnYes));

    public void OnNoButtonPressed() => Press(nameof(OnClose));

    public void OnYes()
    {
        IsConfirmed = true;
        ConsentController.ChoosePersonalized(isOn: false, isAnswer: true);
        OnClose();
        if (Opener != null) ScreenStack.Instance.Close(Opener);
    }

    protected override void OnDisable()
    {
        if (IsConfirmed || Opener == null) return;
        ConsentController.Consent.ads_personalized_status = true;
        Opener.Require<TermsWindow>().SetToggles();
    }
}
