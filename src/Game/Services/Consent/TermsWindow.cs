using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Leads to the terms of service and the privacy policy before a new player agrees to them, and asks whether the game
/// may use their data. That answer is kept in memory. The map stores it if they press "Accept all"; "Agree" stands for
/// a no.
/// </summary>
public sealed class TermsWindow : ConsentWindow
{
    private const float ShowDelay = 0.05f;

    /// <summary>One of the two is always on.</summary>
    public Toggle? YesToggle,
        NoToggle;

    /// <summary>
    /// The window is turning the toggles itself. They report that like a tap, but the player has answered nothing.
    /// </summary>
    private bool isShowingAnswer;

    protected override void OnStart() => ShowAnswer();

    public void ShowAnswer()
    {
        isShowingAnswer = true;
        // While the player is asked whether they are sure of a "no", it is shown, but does not count yet.
        var isAllowed = ConsentController.Consent.AllowsPersonalData && !TermsRefusalWindow.IsOpen;
        if (YesToggle != null)
            YesToggle.IsOn = isAllowed;
        if (NoToggle != null)
            NoToggle.IsOn = !isAllowed;
        isShowingAnswer = false;
    }

    public void OnYesToggled(bool isOn)
    {
        if (isShowingAnswer)
            return;
        PlayTapSound();
        if (isOn)
            ConsentController.Consent.SetPersonalDataAnswer(isAllowed: true, isFinal: false);
        ShowAnswerSoon();
    }

    public void OnNoToggled(bool isOn)
    {
        if (isShowingAnswer)
            return;
        PlayTapSound();
        if (isOn)
            TermsRefusalWindow.Ask(this);
        ShowAnswerSoon();
    }

    /// <summary>
    /// Turns the other toggle off, or this one on again: a tap on the one that is on has turned it off.
    /// </summary>
    private void ShowAnswerSoon() => CallLater(nameof(ShowAnswer), ShowDelay);
}
