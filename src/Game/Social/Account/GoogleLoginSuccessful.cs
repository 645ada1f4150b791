using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Greets a player who has logged in, and speaks of ten coins for it, which it does not pay. It slides in from above
/// and leaves by itself. Here only the developer panel opens it.
/// </summary>
public sealed class GoogleLoginSuccessful : Component
{
    private const float ShowDelay = 1,
        ShownTime = 5,
        LeavingTime = 1;

    /// <summary>The number in the text. What a first login really brings, <see cref="FirstLoginGift"/> says.</summary>
    private const string Reward = "10";

    /// <summary>Names in the template: the part that moves, and its movements.</summary>
    private const string Content = "MainContent",
        SlideIn = "Down",
        SlideOut = "Up";

    public TextView? TitleText;

    protected override void OnEnable() => CallLater(nameof(ShowRewardPopup), ShowDelay);

    public void ShowRewardPopup()
    {
        TitleText!.Text = LocaleManager.Instance.GetFormattedText(
            "txt_googleReward",
            new TextPlaceholder("###", Reward)
        );
        Tween.RestartAll(Object.Require(Content), SlideIn);
        StartRoutine(nameof(RemoveRewardPopup));
    }

    public IEnumerator<Wait> RemoveRewardPopup()
    {
        yield return Wait.Seconds(ShownTime);
        Tween.RestartAll(Object.Require(Content), SlideOut);
        yield return Wait.Seconds(LeavingTime);
        Object.SetActive(false);
    }
}
