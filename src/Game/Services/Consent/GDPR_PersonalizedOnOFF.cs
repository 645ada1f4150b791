/*
 * A yes is stored at once, while a no only opens a second window, which stores it and then closes
 * both. The legal window gives way to the one for erasure requests.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Changes the answer about the player's data: offers the opposite of what holds.</summary>
public sealed class GDPR_PersonalizedOnOFF : ConsentWindow
{
    public SceneObject? btn_On, btn_Off;

    /// <summary>
    /// Set once is enough: a yes closes this window, and backing out of the confirmation leaves the
    /// answer as it was.
    /// </summary>
    protected override void OnStart()
    {
        if (btn_On != null) btn_On.SetActive(!GDPRController.AllowsAnalytics);
        if (btn_Off != null) btn_Off.SetActive(GDPRController.AllowsAnalytics);
    }

    public void OnOnButtonPressed() => Press(nameof(OnButton));

    public void OnOffButtonPressed() => Press(nameof(OffButton));

    public void OnButton()
    {
        GDPRController.ChangePersonalized(true);
        if (SettingsScreen.Instance != null) SettingsScreen.Instance.ShowSwitches();
        CloseButton();
    }

    public void OffButton()
    {
        if (StackManager.instance.SpawnUIScreen("GDPR_PersonalizedConformation") is not { } window) return;
        // IsFirstAnswer starts as true, which would run the steps of the first start instead of
        // changing the answer.
        var question = window.Require<GDPR_PersonalizedConformation>();
        (question.Opener, question.IsFirstAnswer) = (Object, false);
    }
}

/// <summary>What the player may read and ask for at any time.</summary>
public sealed class LegalScreen : ConsentWindow
{
    /// <summary>
    /// Reacts after 0.3 seconds, sooner than the default 0.4.
    /// </summary>
    public void OnDeleteRequestButtonPressed() => Press(nameof(OnDeleteRequestButton), 0.3f);

    public void OnDeleteRequestButton()
    {
        CloseButton();
        StackManager.instance.SpawnUIScreen("ErasureDataRequest");
    }
}
