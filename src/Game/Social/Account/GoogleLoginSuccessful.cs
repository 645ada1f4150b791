using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Slides in from above, greets a player who has logged in, and leaves by itself. It only says what others give.</summary>
public sealed class GoogleLoginSuccessful : Component
{
    private const float ShowDelay = 1, ShownTime = 5, LeavingTime = 1;
    private const string UsualReward = "10", Content = "MainContent", In = "Down", Out = "Up";

    [Names(NameOf.Nothing)]
    public string RewardValue = UsualReward;

    public TextView? TitleText;

    protected override void OnEnable() => CallLater(nameof(ShowRewardPopup), ShowDelay);

    public void ShowRewardPopup()
    {
        TitleText!.Text = LocaleManager.Instance.GetFormattedText("txt_googleReward", new TextPlaceholder("###", RewardValue));
        Tween.RestartAll(Object.Require(Content), In);
        StartRoutine(nameof(RemoveRewardPopup));
    }

    public IEnumerator<Wait> RemoveRewardPopup()
    {
        yield return Wait.Seconds(ShownTime);
        Tween.RestartAll(Object.Require(Content), Out);
        yield return Wait.Seconds(LeavingTime);
        RewardValue = UsualReward;
        Object.SetActive(false);
    }
}
