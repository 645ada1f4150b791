using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Draws the eye to the <see cref="OtherGameButton"/> every nine seconds: it shines, and a label with the shown game's
/// name pops up.
/// </summary>
public sealed class GamesButtonShine : Component
{
    /// <summary>
    /// Seconds from the button's appearance to that of the label. It pops up at once: that was asked for a moment
    /// earlier.
    /// </summary>
    private const float LabelDelay = 1.05f;

    /// <summary>The nine seconds, part by part.</summary>
    private const float BeforeShine = 1,
        ShineTime = 2,
        LabelTimeAfterShine = 2,
        AfterLabel = 4;

    public SceneObject? Shine;

    /// <summary>Only shown while the game is in English.</summary>
    public SceneObject? Label;

    protected override void OnEnable()
    {
        LocaleManager.OnLocaleChanged += OnLocaleChanged;
        Label!.SetActive(false);
        CallLater(nameof(ShowLabel), LabelDelay);
        StartRoutine(ShineRepeatedly());
    }

    protected override void OnDisable()
    {
        LocaleManager.OnLocaleChanged -= OnLocaleChanged;
        CancelCalls();
    }

    /// <summary>The player can choose another language over the map.</summary>
    private void OnLocaleChanged(Locale locale) => ShowLabel();

    private void ShowLabel() => Label!.SetActive(LocaleManager.Instance.IsEnglish);

    private IEnumerator<Wait> ShineRepeatedly()
    {
        while (true)
        {
            yield return Wait.Seconds(BeforeShine);
            Shine!.SetActive(true);
            PlayLabel("circle_popup");
            yield return Wait.Seconds(ShineTime);
            Shine.SetActive(false);
            yield return Wait.Seconds(LabelTimeAfterShine);
            PlayLabel("Default");
            yield return Wait.Seconds(AfterLabel);
        }
    }

    /// <param name="state">As in the animations "gamesButton".</param>
    private void PlayLabel(string state) => Label!.Require<StateAnimator>().Play(state);
}
