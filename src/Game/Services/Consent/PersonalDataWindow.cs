using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Asks a new player whether the game may use their data to measure play and to choose adverts. Only those see it whose
/// country demands a question of its own for that, and the game begins only after an answer.
/// </summary>
public sealed class PersonalDataWindow : ConsentWindow
{
    /// <summary>The explanation stands in four texts, "txtRewardsAdsDesc_1" to "txtRewardsAdsDesc_4".</summary>
    private const int Paragraphs = 4;

    public TextView? MiddleText;

    protected override void OnEnable()
    {
        if (MiddleText != null)
            MiddleText.Text = string.Join(
                '\n',
                Enumerable
                    .Range(1, Paragraphs)
                    .Select(number => LocaleExtensions.GetText($"txtRewardsAdsDesc_{number}"))
            );
    }

    public void OnAcceptButtonPressed() => Press(nameof(AllowPersonalData), QuickDelay);

    public void OnNoThanksButtonPressed() => Press(nameof(AskBeforeRefusal));

    public void AllowPersonalData()
    {
        ConsentController.Consent.SetPersonalDataAnswer(isAllowed: true, isFinal: true);
        ConsentController.NotifyConsentCompleted();
        OnClose();
    }

    public void AskBeforeRefusal() => PersonalDataRefusalWindow.Ask(Object, isFirstAnswer: true);
}
