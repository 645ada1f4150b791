using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Terms, privacy and the choice about the player's data, before they agree. The map stores the choice with the consent.</summary>
public sealed class GDPR_TermsPrivacy : ConsentWindow
{
    public Toggle? btnYes, btnNo;

    /// <summary>The toggles show the record: a change of theirs is the player's.</summary>
    public bool isSetValue;

    protected override void OnStart() => SetValueAfterConfomtion();

    public void SetValueAfterConfomtion()
    {
        isSetValue = false;
        var isOn = GDPRController.UserGDPR_Data.ads_personalized_status;
        if (btnYes != null) btnYes.IsOn = isOn;
        if (btnNo != null) btnNo.IsOn = !isOn;
        isSetValue = true;
    }

    public void onYesToggleButtonClick(bool isOn)
    {
        if (Hears(isOn)) GDPRController.ChoosePersonalized(isOn: true, isAnswer: false);
        SetSoon();
    }

    public void onNoToggleButtonClick(bool isOn)
    {
        if (Hears(isOn))
        {
            GDPRController.UserGDPR_Data.ads_personalized_status = false;
            if (StackManager.instance.SpawnUIScreen("GDPR_TermsPrivacyConformation") is { } window)
                window.Require<GDPR_TermsPrivacyConformation>().GDPR_Term = Object;
        }

        SetSoon();
    }

    private bool Hears(bool isOn)
    {
        if (isSetValue) GameUIController.instance.PlayButtonTapSound(GameUIController.ButtonTypes.blue_button_type_1);
        return isSetValue && isOn;
    }

    /// <summary>One of the two is always on, also after a tap on that one.</summary>
    private void SetSoon()
    {
        if (isSetValue) CallLater(nameof(SetValueAfterConfomtion), 0.05f);
    }
}

/// <summary>Makes sure of a no on the window of the terms; closed in any other way it stays a yes.</summary>
public sealed class GDPR_TermsPrivacyConformation : ConsentWindow
{
    public SceneObject? GDPR_Term;
    public bool isAgree;

    public void OnYesButtonPressed() => Press(nameof(YesButton));

    public void OnNoButtonPressed() => Press(nameof(CloseButton));

    public void YesButton()
    {
        isAgree = true;
        GDPRController.ChoosePersonalized(isOn: false, isAnswer: true);
        CloseButton();
        if (GDPR_Term != null) StackManager.instance.Close(GDPR_Term);
    }

    protected override void OnDisable()
    {
        if (isAgree || GDPR_Term == null) return;
        GDPRController.UserGDPR_Data.ads_personalized_status = true;
        GDPR_Term.Require<GDPR_TermsPrivacy>().SetValueAfterConfomtion();
    }
}
